using System.Globalization;
using System.Runtime.InteropServices;

namespace Korvu.Engine.Text;

/// <summary>
/// A text broken into lines and placed in a rectangle, open to effects that move and colour its characters.
/// Shaping, the costly part, does not depend on the size and is done once for each text.
/// </summary>
public sealed class TextLayout
{
    const float Slant = 0.2f;

    /// <summary>A text that was measured fits the size that it got, whatever rounding says.</summary>
    const float Tolerance = 1.001f;

    readonly Markup markup = new();
    readonly List<Cluster> clusters = [];
    readonly List<Line> lines = [];
    readonly List<TextVertices> meshes = [];
    TextCharacter[] characters = [];
    TextFormat format;
    float size;

    /// <summary>How many characters are laid out, tags not counted, blanks and line ends included.</summary>
    public int CharacterCount { get; private set; }

    public Span<TextCharacter> Characters => characters.AsSpan(0, CharacterCount);

    public IReadOnlyList<TextVertices> Meshes => meshes;

    public int LineCount => lines.Count;

    /// <summary>The type size in use, which may be less than the wanted one.</summary>
    public float Size => size;

    /// <summary>The width of the longest line and the height of all lines.</summary>
    public Vector2 TextSize { get; private set; }

    /// <summary>Whether some of the text is hidden for want of room.</summary>
    public bool IsCut { get; private set; }

    internal void Shape(string text, in TextFormat newFormat)
    {
        format = newFormat;
        markup.Read(text, format.Font, format.HasTags);
        clusters.Clear();
        CharacterCount = markup.Characters.Count;
        var span = CollectionsMarshal.AsSpan(markup.Characters);
        var styles = CollectionsMarshal.AsSpan(markup.Styles);
        for (int start = 0, end; start < span.Length; start = end)
        {
            var (font, script) = (styles[start].Font.Covering(span[start..]), ScriptOf(span[start]));
            for (end = start + 1; end < span.Length && styles[end].Font == styles[start].Font; end++)
            {
                if (!JoinsLast(span[end]) && styles[end].Font.Covering(span[end..]) != font)
                    break;
                if (ScriptOf(span[end]) is var next && next != script && next != WritingSystem.Any)
                {
                    if (script != WritingSystem.Any)
                        break;
                    script = next;
                }
            }
            font.Shape(span, start, end - start, format.RightToLeft, clusters);
        }
    }

    /// <summary>The room that the text wants when no line may be wider than this.</summary>
    internal Vector2 Measure(in TextFormat newFormat, float width)
    {
        (format, size) = (newFormat, newFormat.Size);
        Break(width);
        return Extent();
    }

    /// <summary>Breaks and places the shaped text; resets what effects have done to the vertices.</summary>
    internal void Arrange(in TextFormat newFormat, Vector2 min, Vector2 max, Color32 color)
    {
        format = newFormat;
        var room = max - min;
        ChooseSize(room);
        TextSize = Extent();
        Place(min, max, color, Cut(room));
    }

    void ChooseSize(Vector2 room)
    {
        size = format.Size;
        if (Fits() || format.SmallestSize is not { } smallest || smallest >= size)
            return;
        var (fitting, tooLarge) = (smallest, size);
        while (tooLarge - fitting > format.Size / 100)
        {
            size = (fitting + tooLarge) / 2;
            if (Fits())
                fitting = size;
            else
                tooLarge = size;
        }
        size = fitting;
        Break(room.X);

        bool Fits() => Break(room.X) && Height() <= room.Y * Tolerance;
    }

    /// <summary>Fills the lines; false where a word had to be torn or a line is too long.</summary>
    bool Break(float width)
    {
        lines.Clear();
        var allFit = true;
        var limit = width * Tolerance;
        // Start of the line, where it may end, and how wide it is here, there, and without the blanks at its end.
        int first = 0, breakAt = -1;
        float pen = 0, inked = 0, inkedAtBreak = 0, penAtBreak = 0;
        for (var i = 0; i < clusters.Count; i++)
        {
            var character = markup.Characters[clusters[i].Start];
            if (character == '\n')
            {
                lines.Add(new Line(first, i, inked, EndsParagraph: true));
                (first, breakAt, pen, inked) = (i + 1, -1, 0, 0);
                continue;
            }
            var blank = char.IsWhiteSpace(character);
            var advance = Advance(i);
            if (!blank && pen + advance > limit && i > first)
            {
                if (!format.WordWrap)
                    allFit = false;
                else if (breakAt > first)
                {
                    lines.Add(new Line(first, breakAt, inkedAtBreak, EndsParagraph: false));
                    (first, pen, breakAt) = (breakAt, pen - penAtBreak, -1);
                    // The rest of the word may be too long for a line of its own.
                    if (pen + advance > limit && i > first)
                        Tear(i);
                }
                else
                    Tear(i);
            }
            else if (!blank && advance > limit)
                allFit = false;
            pen += advance;
            if (!blank)
                inked = pen;
            // A hyphen joins words, but a minus belongs to its number.
            if (character is ' ' or '\t' or '\u200B' || (character == '-' && i > first && char.IsLetter(markup.Characters[clusters[i].Start - 1])))
                (breakAt, inkedAtBreak, penAtBreak) = (i + 1, inked, pen);
        }
        lines.Add(new Line(first, clusters.Count, inked, EndsParagraph: true));
        return allFit;

        void Tear(int at)
        {
            allFit = false;
            lines.Add(new Line(first, at, pen, EndsParagraph: false));
            (first, pen, breakAt) = (at, 0, -1);
        }
    }

    float Advance(int cluster)
    {
        var (start, _, advance, _) = clusters[cluster];
        var spacing = format.CharacterSpacing + (markup.Characters[start] == ' ' ? format.WordSpacing : 0);
        return (advance + spacing / 100) * size;
    }

    float LineHeight => (format.Font.LineHeight + format.LineSpacing / 100) * size;

    Vector2 Extent()
    {
        var width = 0f;
        foreach (var line in lines)
            width = MathF.Max(width, line.Width);
        return new Vector2(width, Height());
    }

    float Height()
    {
        var paragraphs = 0;
        for (var i = 0; i < lines.Count - 1; i++)
            paragraphs += lines[i].EndsParagraph ? 1 : 0;
        return format.Font.LineHeight * size + (lines.Count - 1) * LineHeight + paragraphs * format.ParagraphSpacing / 100 * size;
    }

    /// <summary>Shortens the lines to the room, and tells which cluster gives way to the dots.</summary>
    int Cut(Vector2 room)
    {
        IsCut = false;
        if (format.Overflow == TextOverflow.Overflow)
            return -1;
        while (lines.Count > 1 && Height() > room.Y * Tolerance)
        {
            lines.RemoveAt(lines.Count - 1);
            IsCut = true;
        }
        var last = lines[^1];
        if (!IsCut && last.Width <= room.X * Tolerance)
            return -1;

        var dots = format.Overflow == TextOverflow.Ellipsis ? Dots().Advance * size : 0;
        var (end, width) = (last.First, 0f);
        while (end < last.End && width + Advance(end) + dots <= room.X)
            width += Advance(end++);
        // Dots after a blank look lost.
        while (dots > 0 && end > last.First && char.IsWhiteSpace(markup.Characters[clusters[end - 1].Start]))
            width -= Advance(--end);
        IsCut |= end < last.End;
        var showsDots = dots > 0 && end < clusters.Count;
        lines[^1] = last with { End = showsDots ? end + 1 : end, Width = width + dots };
        return showsDots ? end : -1;
    }

    Cluster Dots()
    {
        var dots = new List<Cluster>(1);
        format.Font.Shape("…", 0, 1, rightToLeft: false, dots);
        return dots[0];
    }

    void Place(Vector2 min, Vector2 max, Color32 color, int dotsAt)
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
            1 => (min.Y + max.Y + Height()) / 2,
            _ => min.Y + Height(),
        };
        // Capital letters stand in the middle of their line, so that a label looks centred on its button.
        var baseline = top - (font.LineHeight + font.CapHeight) / 2 * size;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var pen = ((int)format.Alignment % 3) switch
            {
                0 => min.X,
                1 => (min.X + max.X - line.Width) / 2,
                _ => max.X - line.Width,
            };
            if (format.RightToLeft)
                pen += line.Width;
            for (var at = line.First; at < line.End; at++)
            {
                var cluster = at == dotsAt ? Dots() with { Start = clusters[at].Start, Length = clusters[at].Length } : clusters[at];
                var advance = at == dotsAt ? cluster.Advance * size : Advance(at);
                if (format.RightToLeft)
                    pen -= advance;
                Place(cluster, i, pen, advance, baseline, color);
                if (!format.RightToLeft)
                    pen += advance;
            }
            baseline -= LineHeight + (line.EndsParagraph ? format.ParagraphSpacing / 100 * size : 0);
        }
    }

    void Place(in Cluster cluster, int line, float pen, float advance, float baseline, Color32 color)
    {
        var style = markup.Styles[cluster.Start];
        // A caret may stand inside a sign of several characters: they share its width.
        for (var i = 0; i < cluster.Length; i++)
        {
            ref var part = ref characters[cluster.Start + i];
            part.Character = markup.Characters[cluster.Start + i];
            part.Line = line;
            part.Baseline = baseline;
            part.Left = pen + advance * i / cluster.Length;
            part.Right = pen + advance * (i + 1) / cluster.Length;
        }
        if (cluster.Glyph is not { } glyph)
            return;

        ref var character = ref characters[cluster.Start];
        character.IsVisible = true;
        character.Glyph = glyph;
        character.Bold = style.Bold;
        var (low, high) = (glyph.Min * size, glyph.Max * size);
        var slant = style.Italic ? Slant : 0;
        character.BottomLeft = new Vector3(pen + low.X + low.Y * slant, baseline + low.Y, 0);
        character.TopLeft = new Vector3(pen + low.X + high.Y * slant, baseline + high.Y, 0);
        character.TopRight = new Vector3(pen + high.X + high.Y * slant, baseline + high.Y, 0);
        character.BottomRight = new Vector3(pen + high.X + low.Y * slant, baseline + low.Y, 0);
        character.MaterialIndex = MeshOf(style.Font);
        character.FirstVertex = meshes[character.MaterialIndex]
            .Add(character, style.Color is { } own ? own with { A = (byte)(own.A * color.A / 255) } : color);
    }

    int MeshOf(Font font)
    {
        for (var i = 0; i < meshes.Count; i++)
            if (meshes[i].Font == font)
                return i;
        meshes.Add(new TextVertices(font));
        return meshes.Count - 1;
    }

    /// <summary>Whether a character is a part of the one before it, and so in the same font.</summary>
    static bool JoinsLast(char character) => char.IsLowSurrogate(character) || char.GetUnicodeCategory(character)
        is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;

    static WritingSystem ScriptOf(char character) => character switch
    {
        >= '\u0900' and <= '\u097F' => WritingSystem.Devanagari,
        _ when char.IsLetter(character) => WritingSystem.Other,
        _ => WritingSystem.Any,
    };

    enum WritingSystem
    {
        Any,
        Other,
        Devanagari,
    }

    /// <summary>Clusters from the first up to, not including, the end.</summary>
    readonly record struct Line(int First, int End, float Width, bool EndsParagraph);
}
