namespace Korvu.Engine.Text;

// Where lines end, and how large the type can be.
public sealed partial class TextLayout
{
    /// <summary>The size at which the shaped text fits, between the wanted and the smallest one.</summary>
    internal float Fit(in TextFormat newFormat, Vector2 room)
    {
        format = newFormat;
        ChooseSize(room);
        return size;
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

    /// <summary>Letters with marks above and below would run into each other on lines that are set close.</summary>
    float LineHeight => (format.Font.LineHeight + (hasTallLetters ? MathF.Max(format.LineSpacing, 0) : format.LineSpacing) / 100) * size;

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

    /// <summary>Clusters from the first up to, not including, the end.</summary>
    readonly record struct Line(int First, int End, float Width, bool EndsParagraph);
}
