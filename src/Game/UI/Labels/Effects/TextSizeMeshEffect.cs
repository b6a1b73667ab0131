using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>
/// Characters that stand out larger. Their places move away from the label's middle by the same factor.
/// Idle: no text that ships asks for it.
/// </summary>
public sealed class TextSizeMeshEffect : TextMeshEffect
{
    public float TextScale { get; init; } = 1;

    public Color TextColour { get; init; } = new Color32(58, 63, 87);

    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex)
    {
        foreach (ref readonly var character in Range(_textInfo, _startCharacterIndex, _endCharacterIndex))
        {
            if (!character.IsVisible)
                continue;
            Place(_textInfo, character, TextScale * TextScale, Centre(character) * (TextScale - 1));
            Tint(_textInfo, character, TextColour);
        }
    }
}
