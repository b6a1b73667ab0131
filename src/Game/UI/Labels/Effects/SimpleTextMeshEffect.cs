/*
 * Leaves the mesh unchanged, for tags that matter only through their other settings, such as the
 * fade-in speed.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>Currently unused.</summary>
public sealed class SimpleTextMeshEffect : TextMeshEffect
{
    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex) { }
}
