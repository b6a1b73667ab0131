using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>
/// An effect that only has the options of its base class: bold, italic, and the speed of fading in. Currently unused.
/// </summary>
public sealed class SimpleTextMeshEffect : TextMeshEffect
{
    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex) { }
}
