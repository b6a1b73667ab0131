namespace Korvu.Engine.Text;

// Determines the line breaks and the font size.
public sealed partial class TextLayout
{
    /// <summary>The largest font size at which the text fits, between the requested and the smallest one.</summary>
    internal float FindFittingSize(in TextFormat newFormat, Vector2 space)
    {
        format = newFormat;
        ChooseSize(space);
        return size;
    }

    /// <summary>Selects the font size. Words are hyphenated only if the text would otherwise not fit.</summary>
    void ChooseSize(Vector2 space)
    {
        dividesWords = false;
        Fits = Shrink(space);
        if (Fits || !format.WordWrap)
            return;
        dividesWords = true;
        Fits = Shrink(space);
    }

    /// <summary>
    /// Selects the largest font size at which everything fits. If there is none, selects the smallest one and returns
    /// false.
    /// </summary>
    bool Shrink(Vector2 space)
    {
        if (Try(format.Size))
            return true;
        if (format.SmallestSize is not { } fitting || fitting >= format.Size || !Try(fitting))
            return false;
        for (var tooLarge = format.Size; tooLarge - fitting > format.Size / 100;)
            if ((fitting + tooLarge) / 2 is var middle && Try(middle))
                fitting = middle;
            else
                tooLarge = middle;
        return Try(fitting);

        bool Try(float candidate)
        {
            size = candidate;
            return BreakLines(space.X) && MeasureHeight() <= space.Y * Tolerance;
        }
    }

    /// <summary>Divides the text into lines. Returns false if a word had to be broken or a line is too long.</summary>
    bool BreakLines(float width)
    {
        lines.Clear();
        var allFit = true;
        var limit = width * Tolerance;
        // A line starts at "first" and can end at "breakAt". The visible widths do not include trailing spaces.
        int first = 0, breakAt = -1;
        float pen = 0, visibleWidth = 0, visibleWidthAtBreak = 0, penAtBreak = 0;
        for (var i = 0; i < clusters.Count; i++)
        {
            var character = markup.Characters[clusters[i].Start];
            if (character == '\n')
            {
                lines.Add(new Line(first, i, visibleWidth, EndsParagraph: true));
                (first, breakAt, pen, visibleWidth) = (i + 1, -1, 0, 0);
                continue;
            }
            var isSpace = char.IsWhiteSpace(character);
            var advance = Advance(i);
            if (!isSpace && pen + advance > limit && i > first)
            {
                if (!format.WordWrap)
                    allFit = false;
                else if (breakAt > first)
                {
                    lines.Add(new Line(first, breakAt, visibleWidthAtBreak, EndsParagraph: false));
                    (first, pen, breakAt) = (breakAt, pen - penAtBreak, -1);
                    // The rest of the word may need more than one line.
                    if (pen + advance > limit && i > first)
                        BreakWord(i);
                }
                else
                    BreakWord(i);
            }
            else if (!isSpace && advance > limit)
                allFit = false;
            pen += advance;
            if (!isSpace)
                visibleWidth = pen;
            // A line can break after a hyphen between letters, but not after a minus sign.
            if (character is ' ' or '\t' or '\u200B'
                || (character == '-' && i > first && char.IsLetter(markup.Characters[clusters[i].Start - 1])))
                (breakAt, visibleWidthAtBreak, penAtBreak) = (i + 1, visibleWidth, pen);
        }
        lines.Add(new Line(first, clusters.Count, visibleWidth, EndsParagraph: true));
        return allFit;

        void BreakWord(int end)
        {
            if (dividesWords && Hyphenate(first, end, limit) is { } line)
            {
                lines.Add(line);
                (first, pen) = (line.End, 0);
                for (var moved = first; moved < end; moved++)
                    pen += Advance(moved);
            }
            else
            {
                allFit = false;
                lines.Add(new Line(first, end, pen, EndsParagraph: false));
                (first, pen) = (end, 0);
            }
            breakAt = -1;
        }
    }

    /// <summary>Hyphenates the word at the start of a line. Returns null if that is not possible.</summary>
    Line? Hyphenate(int first, int end, float limit)
    {
        // The word can follow a punctuation mark, or the part that is already on the previous line.
        var word = markup.Characters.FindIndex(clusters[first].Start, char.IsLetter);
        if (word < 0)
            return null;
        while (word > 0 && char.IsLetter(markup.Characters[word - 1]))
            word--;
        var letters = markup.Characters.Skip(word).TakeWhile(char.IsLetter);
        var syllables = FindSyllables(string.Concat(letters)).ToHashSet();
        var (width, longest) = (0f, default(Line?));
        for (var i = first; i < end; i++)
        {
            if (syllables.Contains(clusters[i].Start + clusters[i].Length - word)
                && width + Advance(WithHyphen(i)) is var whole && whole <= limit)
                longest = new Line(first, i + 1, whole, EndsParagraph: false, HasHyphen: true);
            width += Advance(i);
        }
        return longest;
    }

    float Advance(int cluster) => Advance(clusters[cluster]);

    float Advance(in Cluster cluster)
    {
        var spacing = format.CharacterSpacing + (markup.Characters[cluster.Start] == ' ' ? format.WordSpacing : 0);
        return (cluster.Advance + spacing / 100) * size;
    }

    /// <summary>In Hindi, marks above and below the letters would overlap if the lines were closer together.</summary>
    float LineHeight =>
        (format.Font.LineHeight + (hasTallLetters ? MathF.Max(format.LineSpacing, 0) : format.LineSpacing) / 100)
        * size;

    Vector2 MeasureText()
    {
        var width = 0f;
        foreach (var line in lines)
            width = MathF.Max(width, line.Width);
        return new Vector2(width, MeasureHeight());
    }

    float MeasureHeight()
    {
        var paragraphs = 0;
        for (var i = 0; i < lines.Count - 1; i++)
            paragraphs += lines[i].EndsParagraph ? 1 : 0;
        return format.Font.LineHeight * size + (lines.Count - 1) * LineHeight
            + paragraphs * format.ParagraphSpacing / 100 * size;
    }

    /// <summary>
    /// Shortens the text to the available space. Returns the index of the cluster that is replaced by dots, or -1.
    /// </summary>
    int Shorten(Vector2 space)
    {
        IsTruncated = false;
        if (format.Overflow == TextOverflow.Overflow)
            return -1;
        while (lines.Count > 1 && MeasureHeight() > space.Y * Tolerance)
        {
            lines.RemoveAt(lines.Count - 1);
            IsTruncated = true;
        }
        var last = lines[^1];
        if (!IsTruncated && last.Width <= space.X * Tolerance)
            return -1;

        var dots = format.Overflow == TextOverflow.Ellipsis ? format.Font.CreateCluster("…").Advance * size : 0;
        var (end, width) = (last.First, 0f);
        while (end < last.End && width + Advance(end) + dots <= space.X)
            width += Advance(end++);
        // Removes spaces before the dots.
        while (dots > 0 && end > last.First && char.IsWhiteSpace(markup.Characters[clusters[end - 1].Start]))
            width -= Advance(--end);
        IsTruncated |= end < last.End;
        var showsDots = dots > 0 && end < clusters.Count;
        lines[^1] = last with { End = showsDots ? end + 1 : end, Width = width + dots, HasHyphen = false };
        return showsDots ? end : -1;
    }

    Cluster WithHyphen(int letter) =>
        Replacement(letter,
            string.Concat(markup.Characters.Skip(clusters[letter].Start).Take(clusters[letter].Length)) + "-");

    /// <summary>Replaces the characters of a cluster.</summary>
    Cluster Replacement(int cluster, string characters)
    {
        var (start, length, _, _) = clusters[cluster];
        return markup.Styles[start].Font.CreateCluster(characters) with { Start = start, Length = length };
    }

    /// <summary>The range of clusters in a line, without the end index.</summary>
    readonly record struct Line(int First, int End, float Width, bool EndsParagraph, bool HasHyphen = false);
}
