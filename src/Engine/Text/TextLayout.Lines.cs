namespace Korvu.Engine.Text;

// Determines the line breaks and the font size.
public sealed partial class TextLayout
{
    /// <summary>
    /// Returns the largest allowed font size at which the text fits, or the smallest allowed one if it never fits.
    /// </summary>
    internal float FindFittingSize(in TextFormat newFormat, Vector2 space)
    {
        format = newFormat;
        FitInto(space);
        return size;
    }

    /// <summary>
    /// Selects the font size and divides the text into lines. Words are hyphenated only if the text would otherwise
    /// not fit.
    /// </summary>
    void FitInto(Vector2 space)
    {
        allowsHyphens = false;
        Fits = Shrink(space);
        if (Fits || !format.WordWrap)
            return;
        allowsHyphens = true;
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

    /// <summary>
    /// Divides the text into lines. Returns false if a word is broken without a hyphen or a line is too long.
    /// </summary>
    bool BreakLines(float width)
    {
        lines.Clear();
        var allFit = true;
        var maxWidth = width * Tolerance;
        int lineStart = 0, breakIndex = -1;
        // The visible widths do not include spaces at the end of a line.
        float lineWidth = 0, visibleWidth = 0, visibleWidthAtBreak = 0, lineWidthAtBreak = 0;
        for (var i = 0; i < clusters.Count; i++)
        {
            var character = markup.Characters[clusters[i].Start];
            if (character == '\n')
            {
                lines.Add(new Line(lineStart, i, visibleWidth, EndsParagraph: true));
                (lineStart, breakIndex, lineWidth, visibleWidth) = (i + 1, -1, 0, 0);
                continue;
            }
            var isSpace = char.IsWhiteSpace(character);
            var advance = GetAdvance(i);
            if (!isSpace && lineWidth + advance > maxWidth && i > lineStart)
            {
                if (!format.WordWrap)
                    allFit = false;
                else if (breakIndex > lineStart)
                {
                    lines.Add(new Line(lineStart, breakIndex, visibleWidthAtBreak, EndsParagraph: false));
                    (lineStart, lineWidth, breakIndex) = (breakIndex, lineWidth - lineWidthAtBreak, -1);
                    // The rest of the word may need more than one line.
                    if (lineWidth + advance > maxWidth && i > lineStart)
                        BreakWord(i);
                }
                else
                    BreakWord(i);
            }
            else if (!isSpace && advance > maxWidth)
                allFit = false;
            lineWidth += advance;
            if (!isSpace)
                visibleWidth = lineWidth;
            // A line can break after a hyphen, which follows a letter, but not after a minus sign.
            if (character is ' ' or '\t' or '\u200B'
                || (character == '-' && i > lineStart && char.IsLetter(markup.Characters[clusters[i].Start - 1])))
                (breakIndex, visibleWidthAtBreak, lineWidthAtBreak) = (i + 1, visibleWidth, lineWidth);
        }
        lines.Add(new Line(lineStart, clusters.Count, visibleWidth, EndsParagraph: true));
        return allFit;

        void BreakWord(int end)
        {
            if (allowsHyphens && Hyphenate(lineStart, end, maxWidth) is { } line)
            {
                lines.Add(line);
                (lineStart, lineWidth) = (line.End, 0);
                for (var i = lineStart; i < end; i++)
                    lineWidth += GetAdvance(i);
            }
            else
            {
                allFit = false;
                lines.Add(new Line(lineStart, end, lineWidth, EndsParagraph: false));
                (lineStart, lineWidth) = (end, 0);
            }
            breakIndex = -1;
        }
    }

    /// <summary>
    /// Returns a line that ends with a hyphen within its first word, or null if no part of the word fits.
    /// </summary>
    Line? Hyphenate(int first, int end, float maxWidth)
    {
        // The line can start with a punctuation mark, or with the rest of a word from the previous line.
        var wordStart = markup.Characters.FindIndex(clusters[first].Start, char.IsLetter);
        if (wordStart < 0)
            return null;
        while (wordStart > 0 && char.IsLetter(markup.Characters[wordStart - 1]))
            wordStart--;
        var letters = markup.Characters.Skip(wordStart).TakeWhile(char.IsLetter);
        var hyphenPositions = FindHyphenPositions(string.Concat(letters)).ToHashSet();
        var (width, longestLine) = (0f, default(Line?));
        for (var i = first; i < end; i++)
        {
            if (hyphenPositions.Contains(clusters[i].Start + clusters[i].Length - wordStart)
                && width + GetAdvance(WithHyphen(i)) is var widthWithHyphen && widthWithHyphen <= maxWidth)
                longestLine = new Line(first, i + 1, widthWithHyphen, EndsParagraph: false, HasHyphen: true);
            width += GetAdvance(i);
        }
        return longestLine;
    }

    float GetAdvance(int clusterIndex) => GetAdvance(clusters[clusterIndex]);

    float GetAdvance(in Cluster cluster)
    {
        var spacing = format.CharacterSpacing + (markup.Characters[cluster.Start] == ' ' ? format.WordSpacing : 0);
        return (cluster.Advance + spacing / 100) * size;
    }

    /// <summary>
    /// Hindi texts ignore a negative line spacing, because the marks above and below their letters would overlap.
    /// </summary>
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
        var paragraphBreaks = 0;
        for (var i = 0; i < lines.Count - 1; i++)
            paragraphBreaks += lines[i].EndsParagraph ? 1 : 0;
        return format.Font.LineHeight * size + (lines.Count - 1) * LineHeight
            + paragraphBreaks * format.ParagraphSpacing / 100 * size;
    }

    /// <summary>
    /// Shortens the text to the available space. Returns the index of the cluster that is replaced by dots, or -1.
    /// </summary>
    int Shorten(Vector2 space)
    {
        IsTruncated = false;
        if (format.Overflow == TextOverflow.Visible)
            return -1;
        while (lines.Count > 1 && MeasureHeight() > space.Y * Tolerance)
        {
            lines.RemoveAt(lines.Count - 1);
            IsTruncated = true;
        }
        var last = lines[^1];
        if (!IsTruncated && last.Width <= space.X * Tolerance)
            return -1;

        var dotsWidth = format.Overflow == TextOverflow.Ellipsis ? format.Font.CreateCluster("…").Advance * size : 0;
        var (end, width) = (last.First, 0f);
        while (end < last.End && width + GetAdvance(end) + dotsWidth <= space.X)
            width += GetAdvance(end++);
        // Removes spaces before the dots.
        while (dotsWidth > 0 && end > last.First && char.IsWhiteSpace(markup.Characters[clusters[end - 1].Start]))
            width -= GetAdvance(--end);
        IsTruncated |= end < last.End;
        var showsDots = dotsWidth > 0 && end < clusters.Count;
        lines[^1] = last with { End = showsDots ? end + 1 : end, Width = width + dotsWidth, HasHyphen = false };
        return showsDots ? end : -1;
    }

    Cluster WithHyphen(int clusterIndex)
    {
        var (start, length, _, _) = clusters[clusterIndex];
        return CreateReplacement(clusterIndex, string.Concat(markup.Characters.Skip(start).Take(length)) + "-");
    }

    /// <summary>Creates a cluster that is shown instead of an existing one.</summary>
    Cluster CreateReplacement(int clusterIndex, string characters)
    {
        var (start, length, _, _) = clusters[clusterIndex];
        return markup.Styles[start].Font.CreateCluster(characters) with { Start = start, Length = length };
    }

    /// <summary>The clusters in a line, from <c>First</c> up to <c>End</c>, which is not included.</summary>
    readonly record struct Line(int First, int End, float Width, bool EndsParagraph, bool HasHyphen = false);
}
