using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>
/// Only makes its characters bold or slanted, or lets them appear at another speed.
/// Idle: no text that ships asks for it.
/// </summary>
public sealed class SimpleTextMeshEffect : TextMeshEffect
{
    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex) { }
}
