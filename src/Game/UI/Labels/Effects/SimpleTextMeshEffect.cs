using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>
/// Makes characters bold or italic, or changes the speed at which they appear. Currently unused, because no text of the
/// game has its tag.
/// </summary>
public sealed class SimpleTextMeshEffect : TextMeshEffect
{
    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex) { }
}
