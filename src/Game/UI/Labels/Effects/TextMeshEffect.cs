using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels.Effects;

/// <summary>
/// What a part of a text does: it moves, shines or grows. The effect writes the vertices of its characters anew in each frame,
/// always from where the layout has put them.
/// </summary>
public abstract class TextMeshEffect
{
    Regex? rangePattern, tagPattern;

    /// <summary>The name between the braces of its tags.</summary>
    public string Code { get; init; } = "";

    public bool Bold { get; init; }

    public bool Italic { get; init; }

    /// <summary>Whether the text appears at <see cref="FadeInSpeeed"/> while the fade runs through these characters.</summary>
    public bool OverrideFadeInSpeed { get; init; }

    public FadeInSpeeds FadeInSpeeed { get; init; }

    internal Regex RangePattern =>
        rangePattern ??= new Regex($@"({{ ?{Code} ?}})((.|\n)*?)({{ ?\/ ?{Code} ?}})", RegexOptions.IgnoreCase);

    internal Regex TagPattern => tagPattern ??= new Regex($"({{ ?{Code} ?}})");

    /// <summary>Changes the characters from one index up to another.</summary>
    public abstract void ApplyEffect(TextLayout _textInfo, int _startCharacterIndex, int _endCharacterIndex);

    /// <summary>What a lone opening tag stands for; nothing by default.</summary>
    public virtual string ReplacementString() => "";

    /// <summary>Recolours a character and leaves its opacity to a fade.</summary>
    protected static void Tint(TextLayout text, in TextCharacter character, Color32 colour)
    {
        foreach (ref var vertex in text.Meshes[character.MaterialIndex].Colors.AsSpan(character.FirstVertex, 4))
            vertex = colour with { A = vertex.A };
    }

    /// <summary>Moves the corners of a character: away from its middle by a factor, and then all by an offset.</summary>
    protected static void Place(TextLayout text, in TextCharacter character, float scale, Vector3 offset)
    {
        var corners = text.Meshes[character.MaterialIndex].Positions.AsSpan(character.FirstVertex, 4);
        var centre = Centre(character);
        corners[0] = centre + (character.BottomLeft - centre) * scale + offset;
        corners[1] = centre + (character.TopLeft - centre) * scale + offset;
        corners[2] = centre + (character.TopRight - centre) * scale + offset;
        corners[3] = centre + (character.BottomRight - centre) * scale + offset;
    }

    /// <summary>Where the layout has put the middle of a character.</summary>
    protected static Vector3 Centre(in TextCharacter character) =>
        (character.BottomLeft + character.TopLeft + character.TopRight + character.BottomRight) / 4;

    /// <summary>The characters of a range that are there.</summary>
    protected static Span<TextCharacter> Range(TextLayout text, int start, int end)
    {
        start = Math.Clamp(start, 0, text.CharacterCount);
        return text.Characters[start..Math.Clamp(end, start, text.CharacterCount)];
    }
}
