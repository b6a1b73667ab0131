using System.Globalization;
using System.Runtime.InteropServices;

namespace Korvu.Engine.Text;

/// <summary>
/// The positions of all characters of a text in a rectangle. Text effects, such as shaking letters, can change the
/// vertices afterwards.
/// </summary>
public sealed partial class TextLayout
{
    const float ItalicSlant = 0.2f;

    /// <summary>A text still fits if rounding errors make it slightly too large.</summary>
    const float Tolerance = 1.001f;

    readonly Markup markup = new();
    readonly ReadingOrder readingOrder = new();
    readonly List<Cluster> clusters = [];
    readonly List<Line> lines = [];
    readonly List<TextVertices> meshes = [];
    TextCharacter[] characters = [];
    TextFormat format;
    float size;
    bool hasTallLetters, allowsHyphens;

    /// <summary>Returns the positions at which a word can be hyphenated in the player's language.</summary>
    public static Func<string, IEnumerable<int>> FindHyphenPositions { get; set; } = static _ => [];

    /// <summary>The number of characters, including spaces and line breaks, but not tags.</summary>
    public int CharacterCount { get; private set; }

    public Span<TextCharacter> Characters => characters.AsSpan(0, CharacterCount);

    public IReadOnlyList<TextVertices> Meshes => meshes;

    public int LineCount => lines.Count;

    /// <summary>The current font size, which can be smaller than the requested one.</summary>
    public float Size => size;

    /// <summary>The width of the longest line, and the height of all lines together.</summary>
    public Vector2 TextDimensions { get; private set; }

    /// <summary>Whether the text fits its rectangle, and no word is broken without a hyphen.</summary>
    public bool Fits { get; private set; }

    /// <summary>Whether the end of the text is cut off.</summary>
    public bool IsTruncated { get; private set; }

    /// <summary>Finds the glyphs. This is slow, but is not needed again for another font size.</summary>
    internal void Shape(string text, in TextFormat newFormat)
    {
        format = newFormat;
        markup.Read(text, format.Font, format.IsRichText);
        clusters.Clear();
        CharacterCount = markup.Characters.Count;
        hasTallLetters = false;
        var span = CollectionsMarshal.AsSpan(markup.Characters);
        var styles = CollectionsMarshal.AsSpan(markup.Styles);
        readingOrder.CalculateDirections(span, format.RightToLeft);
        // Characters with the same font, direction and script are processed together.
        for (int start = 0, end; start < span.Length; start = end)
        {
            var (font, script) = (styles[start].Font.FontFor(span[start..]), ScriptOf(span[start]));
            for (end = start + 1; end < span.Length && styles[end].Font == styles[start].Font
                && readingOrder.IsRightToLeft(end) == readingOrder.IsRightToLeft(start); end++)
            {
                if (!JoinsPrevious(span[end]) && styles[end].Font.FontFor(span[end..]) != font)
                    break;
                if (ScriptOf(span[end]) is var nextScript && nextScript != script && nextScript != Script.Common)
                {
                    if (script != Script.Common)
                        break;
                    script = nextScript;
                }
            }
            hasTallLetters |= script == Script.Devanagari;
            font.Shape(span, start, end - start, readingOrder.IsRightToLeft(start), clusters);
        }
    }

    /// <summary>The size of the text with this maximum line width.</summary>
    internal Vector2 Measure(in TextFormat newFormat, float width)
    {
        (format, size, allowsHyphens) = (newFormat, newFormat.Size, true);
        BreakLines(width);
        return MeasureText();
    }

    /// <summary>Divides the text into lines and calculates the positions of the characters.</summary>
    internal void Arrange(in TextFormat newFormat, Vector2 min, Vector2 max, Color32 color)
    {
        format = newFormat;
        var space = max - min;
        FitInto(space);
        TextDimensions = MeasureText();
        PlaceLines(min, max, color, Shorten(space));
    }

    void PlaceLines(Vector2 min, Vector2 max, Color32 color, int dotsIndex)
    {
        if (characters.Length < CharacterCount)
            characters = new TextCharacter[Math.Max(CharacterCount, characters.Length * 2)];
        Array.Clear(characters, 0, CharacterCount);
        foreach (var mesh in meshes)
            mesh.Count = 0;

        var font = format.Font;
        var top = ((int)format.Alignment / 3) switch
        {
            0 => max.Y,
            1 => (min.Y + max.Y + MeasureHeight()) / 2,
            _ => min.Y + MeasureHeight(),
        };
        // Centres the capital letters in the line, so that texts on buttons look centred.
        var baseline = top - (font.LineHeight + font.CapHeight) / 2 * size;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var left = ((int)format.Alignment % 3) switch
            {
                0 => min.X,
                1 => (min.X + max.X - line.Width) / 2,
                _ => max.X - line.Width,
            };
            foreach (var clusterIndex in readingOrder.GetVisualOrder(clusters, line.First, line.End,
                CollectionsMarshal.AsSpan(markup.Characters)))
            {
                var cluster = clusterIndex == dotsIndex ? CreateReplacement(clusterIndex, "…")
                    : line.HasHyphen && clusterIndex == line.End - 1 ? WithHyphen(clusterIndex)
                    : clusters[clusterIndex];
                var advance = GetAdvance(cluster);
                PlaceCluster(cluster, i, left, advance, baseline, color);
                left += advance;
            }
            baseline -= LineHeight + (line.EndsParagraph ? format.ParagraphSpacing / 100 * size : 0);
        }
    }

    void PlaceCluster(in Cluster cluster, int lineIndex, float left, float advance, float baseline, Color32 color)
    {
        var style = markup.Styles[cluster.Start];
        // If several characters form one glyph, they share its width, so that a caret can be placed between them.
        for (var i = 0; i < cluster.Length; i++)
        {
            ref var part = ref characters[cluster.Start + i];
            part.Character = markup.Characters[cluster.Start + i];
            part.LineIndex = lineIndex;
            part.Baseline = baseline;
            part.Left = left + advance * i / cluster.Length;
            part.Right = left + advance * (i + 1) / cluster.Length;
            part.IsRightToLeft = readingOrder.IsRightToLeft(cluster.Start);
        }
        if (cluster.Glyph is not { } glyph)
            return;

        ref var character = ref characters[cluster.Start];
        character.IsVisible = true;
        character.Glyph = glyph;
        character.Bold = style.Bold;
        var (min, max) = (glyph.Min * size, glyph.Max * size);
        var slant = style.Italic ? ItalicSlant : 0;
        character.BottomLeft = new Vector3(left + min.X + min.Y * slant, baseline + min.Y, 0);
        character.TopLeft = new Vector3(left + min.X + max.Y * slant, baseline + max.Y, 0);
        character.TopRight = new Vector3(left + max.X + max.Y * slant, baseline + max.Y, 0);
        character.BottomRight = new Vector3(left + max.X + min.Y * slant, baseline + min.Y, 0);
        character.MeshIndex = GetMeshIndex(style.Font);
        character.FirstVertex = meshes[character.MeshIndex].Add(character,
            style.Color is { } tagColor ? tagColor with { A = (byte)(tagColor.A * color.A / 255) } : color);
    }

    int GetMeshIndex(Font font)
    {
        for (var i = 0; i < meshes.Count; i++)
            if (meshes[i].Font == font)
                return i;
        meshes.Add(new TextVertices(font));
        return meshes.Count - 1;
    }

    /// <summary>Whether a character, such as an accent, needs the same font as the previous one.</summary>
    static bool JoinsPrevious(char character) => char.IsLowSurrogate(character) || char.GetUnicodeCategory(character)
        is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark
            or UnicodeCategory.Format;

    static Script ScriptOf(char character) => character switch
    {
        >= '\u0900' and <= '\u097F' => Script.Devanagari,
        _ when char.IsLetter(character) => Script.Other,
        _ => Script.Common,
    };

    enum Script
    {
        /// <summary>Characters that all scripts use, such as spaces and digits.</summary>
        Common,

        Other,
        Devanagari,
    }
}
