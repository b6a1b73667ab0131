using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>Makes a text bold or italic, or changes how fast it fades in. Currently unused.</summary>
public sealed class SimpleTextMeshEffect : TextMeshEffect
{
    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex) { }
}
