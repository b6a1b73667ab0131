/*
 * Describes an effect that a tag in a label's text can start, and gives subclasses the means to
 * change single glyphs. The label passes a range of character indices to ApplyEffect; subclasses
 * walk it with GetCharacters and write to the layout's meshes with Tint and ScaleAndMove.
 */
using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>An effect on a part of a text, such as movement or colour.</summary>
public abstract class TextMeshEffect
{
    Regex? taggedTextPattern, openingTagPattern;

    public string Code { get; init; } = "";

    public bool Bold { get; init; }

    public bool Italic { get; init; }

    public bool OverrideFadeInSpeed { get; init; }

    public FadeInSpeeds FadeInSpeeed { get; init; }

    /// <summary>
    /// Built from Code at first use. Code goes in as regex syntax, not as literal text. The lazy
    /// middle group stops at the first closing tag.
    /// </summary>
    internal Regex TaggedTextPattern =>
        taggedTextPattern ??= new Regex($@"({{ ?{Code} ?}})((.|\n)*?)({{ ?\/ ?{Code} ?}})", RegexOptions.IgnoreCase);

    internal Regex OpeningTagPattern => openingTagPattern ??= new Regex($"({{ ?{Code} ?}})");

    /// <summary>Called in every frame. The end index is exclusive.</summary>
    public abstract void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex);

    /// <summary>Replaces an opening tag without a closing tag. If it is empty, the tag stays.</summary>
    public virtual string ReplacementString() => "";

    protected static void Tint(TextLayout text, in TextCharacter character, Color32 colour)
    {
        // A glyph has four vertices. The label writes the fade-in as alpha before the effects run,
        // so the alpha must survive.
        foreach (ref var vertexColour in text.Meshes[character.MeshIndex].Colors.AsSpan(character.FirstVertexIndex, 4))
            vertexColour = colour with { A = vertexColour.A };
    }

    protected static void ScaleAndMove(TextLayout text, in TextCharacter character, float scale, Vector3 offset)
    {
        // Reads the corners from the character and writes to the mesh, so movement does not add up
        // from frame to frame.
        var corners = text.Meshes[character.MeshIndex].Positions.AsSpan(character.FirstVertexIndex, 4);
        var centre = GetCentre(character);
        corners[0] = centre + (character.BottomLeft - centre) * scale + offset;
        corners[1] = centre + (character.TopLeft - centre) * scale + offset;
        corners[2] = centre + (character.TopRight - centre) * scale + offset;
        corners[3] = centre + (character.BottomRight - centre) * scale + offset;
    }

    protected static Vector3 GetCentre(in TextCharacter character) =>
        (character.BottomLeft + character.TopLeft + character.TopRight + character.BottomRight) / 4;

    protected static Span<TextCharacter> GetCharacters(TextLayout text, int start, int end)
    {
        // Keeps the slice valid for ranges that do not fit the text: with 5 characters, 3 to 9
        // becomes 3 to 5, and an end before the start gives an empty span.
        start = Math.Clamp(start, 0, text.CharacterCount);
        return text.Characters[start..Math.Clamp(end, start, text.CharacterCount)];
    }
}
