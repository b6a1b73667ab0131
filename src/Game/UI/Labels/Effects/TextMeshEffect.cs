using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>
/// An effect on a part of a text, such as movement or colour. It is applied again in every frame, always to the
/// original positions of the characters.
/// </summary>
public abstract class TextMeshEffect
{
    Regex? rangePattern, openingTagPattern;

    /// <summary>The name in the effect's tags, <c>{Code}</c> and <c>{/Code}</c>.</summary>
    public string Code { get; init; } = "";

    public bool Bold { get; init; }

    public bool Italic { get; init; }

    /// <summary>Whether the effect's characters appear at <see cref="FadeInSpeeed"/> when the text fades in.</summary>
    public bool OverrideFadeInSpeed { get; init; }

    public FadeInSpeeds FadeInSpeeed { get; init; }

    internal Regex RangePattern =>
        rangePattern ??= new Regex($@"({{ ?{Code} ?}})((.|\n)*?)({{ ?\/ ?{Code} ?}})", RegexOptions.IgnoreCase);

    internal Regex OpeningTagPattern => openingTagPattern ??= new Regex($"({{ ?{Code} ?}})");

    /// <summary>Changes the characters from the start index up to, but not including, the end index.</summary>
    public abstract void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex);

    /// <summary>The text that replaces an opening tag without a closing tag. If it is empty, the tag stays.</summary>
    public virtual string ReplacementString() => "";

    /// <summary>Changes the colour of a character, but not its opacity.</summary>
    protected static void Tint(TextLayout text, in TextCharacter character, Color32 colour)
    {
        foreach (ref var vertex in text.Meshes[character.MeshIndex].Colors.AsSpan(character.FirstVertex, 4))
            vertex = colour with { A = vertex.A };
    }

    /// <summary>Scales a character around its centre and then moves it.</summary>
    protected static void ScaleAndMove(TextLayout text, in TextCharacter character, float scale, Vector3 offset)
    {
        var corners = text.Meshes[character.MeshIndex].Positions.AsSpan(character.FirstVertex, 4);
        var centre = GetCentre(character);
        corners[0] = centre + (character.BottomLeft - centre) * scale + offset;
        corners[1] = centre + (character.TopLeft - centre) * scale + offset;
        corners[2] = centre + (character.TopRight - centre) * scale + offset;
        corners[3] = centre + (character.BottomRight - centre) * scale + offset;
    }

    /// <summary>The centre of a character before effects move it.</summary>
    protected static Vector3 GetCentre(in TextCharacter character) =>
        (character.BottomLeft + character.TopLeft + character.TopRight + character.BottomRight) / 4;

    /// <summary>The characters of a range. Indices outside the text are ignored.</summary>
    protected static Span<TextCharacter> GetCharacters(TextLayout text, int start, int end)
    {
        start = Math.Clamp(start, 0, text.CharacterCount);
        return text.Characters[start..Math.Clamp(end, start, text.CharacterCount)];
    }
}
