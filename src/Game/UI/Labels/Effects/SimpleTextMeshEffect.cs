using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>Has only the settings of <see cref="TextMeshEffect"/>, such as bold type. Currently unused.</summary>
public sealed class SimpleTextMeshEffect : TextMeshEffect
{
    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex) { }
}
