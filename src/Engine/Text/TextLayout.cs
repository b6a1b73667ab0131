/*
 * Turns a text into clusters, lines and glyph vertices. Shape runs first and does the part that
 * does not depend on the font size; Measure, FindFittingFontSize and Arrange can then run
 * repeatedly on its clusters. Arrange picks a size, breaks and truncates the lines, and fills the
 * characters and the meshes. These calls share format, fontSize and lines, so one overwrites the
 * lines of another. Shape has to run again when the text, its fonts or its direction change.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Korvu.Engine.Text;

public sealed partial class TextLayout
{
    const float ItalicSlant = 0.2f;
    /// <summary>
    /// Lets a text be 0.1% too large, so that rounding errors do not make it wrap or shrink in an
    /// area of just its size.
    /// </summary>
    const float RoundingToleranceFactor = 1.001f;

    /// <summary>
    /// Its Characters and Styles are parallel: the Start of a cluster is an index in both.
    /// </summary>
    readonly MarkupParser markup = new();
    readonly VisualOrder visualOrder = new();
    readonly List<Cluster> clusters = [];
    readonly List<Line> lines = [];
    readonly List<TextVertices> meshes = [];
    TextCharacter[] characters = [];
    TextFormat format;
    float fontSize;
    bool hasDevanagari, allowsHyphenation;

    /// <summary>Returns the positions at which a word can be hyphenated in the player's language.</summary>
    public static Func<string, IEnumerable<int>> FindHyphenPositions { get; set; } = static _ => [];

    /// <summary>The number of characters, including spaces and line breaks, but not markup tags.</summary>
    public int CharacterCount { get; private set; }

    /// <summary>
    /// Read this after Arrange, because Shape changes the count while the buffer still belongs to
    /// the previous layout. The span points into the buffer, which the next Arrange overwrites or
    /// replaces.
    /// </summary>
    public Span<TextCharacter> Characters => characters.AsSpan(0, CharacterCount);

    public IReadOnlyList<TextVertices> Meshes => meshes;

    public int LineCount => lines.Count;

    /// <summary>Smaller than the requested font size if the text would not fit otherwise.</summary>
    public float FontSize => fontSize;

    /// <summary>
    /// Measured before Truncate, so it includes the lines that are cut off.
    /// </summary>
    public Vector2 TextDimensions { get; private set; }

    /// <summary>False if the text is too large, or if a word is broken without a hyphen.</summary>
    public bool Fits { get; private set; }

    public bool IsTruncated { get; private set; }

    /// <summary>Converts the text to glyphs. This is slow, but one call is enough for all font sizes.</summary>
    internal void Shape(string text, in TextFormat newFormat)
    {
        format = newFormat;
        markup.Parse(text, format.Font, format.IsRichText);
        clusters.Clear();
        CharacterCount = markup.Characters.Count;
        hasDevanagari = false;
        var plainText = CollectionsMarshal.AsSpan(markup.Characters);
        var styles = CollectionsMarshal.AsSpan(markup.Styles);
        visualOrder.CalculateDirections(plainText, format.RightToLeft);
        // A run is a series of characters with the same font, direction and script.
        for (int runStart = 0, runEnd; runStart < plainText.Length; runStart = runEnd)
        {
            var (font, script) =
                (styles[runStart].Font.FindFontForFirstCharacter(plainText[runStart..]),
                    GetScript(plainText[runStart]));
            for (runEnd = runStart + 1; runEnd < plainText.Length && styles[runEnd].Font == styles[runStart].Font
                && visualOrder.IsRightToLeft(runEnd) == visualOrder.IsRightToLeft(runStart); runEnd++)
            {
                // Marks and the second halves of surrogate pairs stay with the character before
                // them, even if a font lookup of their own would differ.
                if (!UsesFontOfPreviousCharacter(plainText[runEnd])
                    && styles[runEnd].Font.FindFontForFirstCharacter(plainText[runEnd..]) != font)
                    break;
                // Common characters join the run around them. In "12 abc", the run starts as
                // Common and takes the script Other at "a"; a Devanagari letter after that would
                // start a new run.
                if (GetScript(plainText[runEnd]) is var nextScript && nextScript != script
                    && nextScript != Script.Common)
                {
                    if (script != Script.Common)
                        break;
                    script = nextScript;
                }
            }
            hasDevanagari |= script == Script.Devanagari;
            font.AddClusters(plainText, runStart, runEnd - runStart, visualOrder.IsRightToLeft(runStart), clusters);
        }
    }

    /// <summary>
    /// Uses the requested size without shrinking, allows hyphens, and replaces the lines of the
    /// last layout.
    /// </summary>
    internal Vector2 Measure(in TextFormat newFormat, float maxWidth)
    {
        (format, fontSize, allowsHyphenation) = (newFormat, newFormat.FontSize, true);
        BreakLines(maxWidth);
        return GetTextDimensions();
    }

    internal void Arrange(in TextFormat newFormat, Vector2 areaMin, Vector2 areaMax, Color32 color)
    {
        format = newFormat;
        var availableSize = areaMax - areaMin;
        FitInto(availableSize);
        TextDimensions = GetTextDimensions();
        var ellipsisClusterIndex = Truncate(availableSize);
        PlaceLines(areaMin, areaMax, color, ellipsisClusterIndex);
    }

    void PlaceLines(Vector2 areaMin, Vector2 areaMax, Color32 color, int ellipsisClusterIndex)
    {
        if (characters.Length < CharacterCount)
            characters = new TextCharacter[Math.Max(CharacterCount, characters.Length * 2)];
        // Characters that get no place, such as line breaks and truncated ones, must not keep old
        // glyphs.
        Array.Clear(characters, 0, CharacterCount);
        foreach (var mesh in meshes)
            mesh.Count = 0;

        var font = format.Font;
        // BottomLeft is 6, so its row is 6 / 3 = 2 and its column 6 % 3 = 0.
        var (alignmentRow, alignmentColumn) = ((int)format.Alignment / 3, (int)format.Alignment % 3);
        // The y axis points up. For an area from 0 to 100 and a text height of 40, the middle row
        // gives (0 + 100 + 40) / 2 = 70 as the upper edge, which leaves 30 above and below.
        var top = alignmentRow switch
        {
            0 => areaMax.Y,
            1 => (areaMin.Y + areaMax.Y + GetTextHeight()) / 2,
            _ => areaMin.Y + GetTextHeight(),
        };
        // Centres the capital letters in the line, so that texts on buttons look centred.
        var baseline = top - (font.LineHeightInEm + font.CapHeightInEm) / 2 * fontSize;
        for (var lineIndex = 0; lineIndex < lines.Count; lineIndex++)
        {
            var line = lines[lineIndex];
            var left = alignmentColumn switch
            {
                0 => areaMin.X,
                1 => (areaMin.X + areaMax.X - line.Width) / 2,
                _ => areaMax.X - line.Width,
            };
            foreach (var clusterIndex in visualOrder.GetVisualOrder(clusters, line.FirstCluster, line.EndCluster,
                CollectionsMarshal.AsSpan(markup.Characters)))
            {
                // Replacements are made here and not stored, so the clusters stay valid for
                // further layouts of the same text.
                var cluster = clusterIndex == ellipsisClusterIndex ? CreateReplacement(clusterIndex, "…")
                    : line.AddsHyphen && clusterIndex == line.EndCluster - 1 ? CreateClusterWithHyphen(clusterIndex)
                    : clusters[clusterIndex];
                var advance = GetAdvance(cluster);
                PlaceCluster(cluster, lineIndex, left, advance, baseline, color);
                left += advance;
            }
            baseline -= BaselineDistance + (line.EndsParagraph ? format.ParagraphSpacing / 100 * fontSize : 0);
        }
    }

    void PlaceCluster(in Cluster cluster, int lineIndex, float left, float advance, float baseline, Color32 color)
    {
        var style = markup.Styles[cluster.Start];
        // If several characters form one glyph, they share its width, so that a caret can be placed between them.
        for (var i = 0; i < cluster.Length; i++)
        {
            ref var character = ref characters[cluster.Start + i];
            character.Character = markup.Characters[cluster.Start + i];
            character.LineIndex = lineIndex;
            character.Baseline = baseline;
            // For two characters in a cluster at 10 with an advance of 20, the edges are 10 to 20
            // and 20 to 30.
            character.Left = left + advance * i / cluster.Length;
            character.Right = left + advance * (i + 1) / cluster.Length;
            character.IsRightToLeft = visualOrder.IsRightToLeft(cluster.Start);
        }
        // A cluster without a glyph keeps its edges for the caret but gets no vertices.
        if (cluster.Glyph is not { } glyph)
            return;

        ref var firstCharacter = ref characters[cluster.Start];
        firstCharacter.HasGlyph = true;
        firstCharacter.Glyph = glyph;
        firstCharacter.Bold = style.Bold;
        var (glyphMin, glyphMax) = (glyph.Min * fontSize, glyph.Max * fontSize);
        // Shifts points sideways in proportion to their height: 30 units above the baseline moves
        // a point 6 to the right, and points below it move to the left.
        var slant = style.Italic ? ItalicSlant : 0;
        firstCharacter.BottomLeft = new Vector3(left + glyphMin.X + glyphMin.Y * slant, baseline + glyphMin.Y, 0);
        firstCharacter.TopLeft = new Vector3(left + glyphMin.X + glyphMax.Y * slant, baseline + glyphMax.Y, 0);
        firstCharacter.TopRight = new Vector3(left + glyphMax.X + glyphMax.Y * slant, baseline + glyphMax.Y, 0);
        firstCharacter.BottomRight = new Vector3(left + glyphMax.X + glyphMin.Y * slant, baseline + glyphMin.Y, 0);
        firstCharacter.MeshIndex = GetMeshIndex(style.Font);
        // The corners must be set by now, because Add receives the character. A tag's colour
        // replaces that of the text, but their alphas are multiplied: 128 and 128 give 64.
        firstCharacter.FirstVertexIndex = meshes[firstCharacter.MeshIndex].Add(firstCharacter,
            style.Color is { } tagColor ? tagColor with { A = (byte)(tagColor.A * color.A / 255) } : color);
    }

    /// <summary>
    /// Adds a mesh when the font is new. Meshes are not removed, so their indices stay valid.
    /// </summary>
    int GetMeshIndex(Font font)
    {
        for (var i = 0; i < meshes.Count; i++)
            if (meshes[i].Font == font)
                return i;
        meshes.Add(new TextVertices(font));
        return meshes.Count - 1;
    }

    static bool UsesFontOfPreviousCharacter(char character) =>
        char.IsLowSurrogate(character) || char.GetUnicodeCategory(character)
            is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark
                or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;

    /// <summary>
    /// The Devanagari range is checked first, because its vowel signs and digits are not letters.
    /// Letters of the remaining scripts count alike as Other.
    /// </summary>
    static Script GetScript(char character) => character switch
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
