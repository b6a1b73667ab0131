/*
 * Tints the glyphs of a range in one colour but keeps the alpha of their vertices, so that a
 * fade-in which the label has just written stays visible.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>Currently unused.</summary>
public class ColourTextMeshEffect : TextMeshEffect
{
    public Color Colour { get; init; } = Color.White;

    public override void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex)
    {
        foreach (ref readonly var character in GetCharacters(_textInfo, _startCharacterIndex, _endCharacterIndex))
            if (character.HasGlyph)
                Tint(_textInfo, character, Colour);
    }
}
