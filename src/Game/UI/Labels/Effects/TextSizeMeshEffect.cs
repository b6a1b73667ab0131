/*
 * Enlarges or shrinks the glyphs of a range together with their distance from the layout's origin,
 * and tints them.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>Currently unused.</summary>
public sealed class TextSizeMeshEffect : TextMeshEffect
{
    public float TextScale { get; init; } = 1;

    public Color TextColour { get; init; } = new Color32(58, 63, 87);

    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex)
    {
        foreach (ref readonly var character in GetCharacters(_textInfo, _startCharacterIndex, _endCharacterIndex))
        {
            if (!character.HasGlyph)
                continue;
            // The offset brings the centre to TextScale times its position, while the glyph grows
            // by the square: with 2, a centre at 10 moves to 20 and the glyph becomes 4 times as
            // wide.
            ScaleAndMove(_textInfo, character, TextScale * TextScale, GetCentre(character) * (TextScale - 1));
            Tint(_textInfo, character, TextColour);
        }
    }
}
