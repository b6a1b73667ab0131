using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>
/// Enlarges and colours characters, and moves them away from the centre of the label. Currently unused.
/// </summary>
public sealed class TextSizeMeshEffect : TextMeshEffect
{
    /// <summary>
    /// Scales the distance of each character from the centre of the label. Its size is scaled by the square of this.
    /// </summary>
    public float TextScale { get; init; } = 1;

    public Color TextColour { get; init; } = new Color32(58, 63, 87);

    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex)
    {
        foreach (ref readonly var character in GetCharacters(_textInfo, _startCharacterIndex, _endCharacterIndex))
        {
            if (!character.IsVisible)
                continue;
            ScaleAndMove(_textInfo, character, TextScale * TextScale, GetCentre(character) * (TextScale - 1));
            Tint(_textInfo, character, TextColour);
        }
    }
}
