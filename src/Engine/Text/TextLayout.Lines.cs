/*
 * Breaks the shaped text into lines, finds a font size at which they fit, and cuts off what does
 * not fit. FitInto tries the sizes, for which TryFontSize calls BreakLines and then GetTextHeight,
 * and Truncate shortens the result afterwards. The methods share format, fontSize,
 * allowsHyphenation and lines, so an attempt overwrites the lines of the one before. The clusters
 * must come from an earlier call of Shape. The bounds of a line are indices of clusters, not of
 * characters.
 */
namespace Korvu.Engine.Text;

public sealed partial class TextLayout
{
    const char ZeroWidthSpace = '\u200B';

    internal float FindFittingFontSize(in TextFormat newFormat, Vector2 availableSize)
    {
        format = newFormat;
        FitInto(availableSize);
        return fontSize;
    }

    void FitInto(Vector2 availableSize)
    {
        // A smaller font is preferred to a hyphen: the second pass starts again at the full size,
        // but only after the first has failed at the allowed sizes.
        allowsHyphenation = false;
        Fits = TryShrinkToFit(availableSize);
        if (Fits || !format.WordWrap)
            return;
        allowsHyphenation = true;
        Fits = TryShrinkToFit(availableSize);
    }

    bool TryShrinkToFit(Vector2 availableSize)
    {
        if (TryFontSize(format.FontSize))
            return true;
        if (format.SmallestFontSize is not { } smallestSize || smallestSize >= format.FontSize
            || !TryFontSize(smallestSize))
            return false;
        // Halves the range between a size that fits and one that does not, until it is at most 1%
        // of the requested size. From 36 and 18, it tries 27, then 31.5 if 27 fits.
        var fittingSize = smallestSize;
        for (var tooLargeSize = format.FontSize; tooLargeSize - fittingSize > format.FontSize / 100;)
            if ((fittingSize + tooLargeSize) / 2 is var middleSize && TryFontSize(middleSize))
                fittingSize = middleSize;
            else
                tooLargeSize = middleSize;
        // The last attempt may have been too large, so the lines are broken again at the size that
        // fits.
        return TryFontSize(fittingSize);

        bool TryFontSize(float newFontSize)
        {
            fontSize = newFontSize;
            return BreakLines(availableSize.X) && GetTextHeight() <= availableSize.Y * RoundingToleranceFactor;
        }
    }

    /// <summary>Returns false if a line is too long or a word is broken without a hyphen.</summary>
    bool BreakLines(float availableWidth)
    {
        lines.Clear();
        var succeeded = true;
        var maxWidth = availableWidth * RoundingToleranceFactor;
        // possibleBreak is the cluster at which the next line could start, or -1.
        int lineStart = 0, possibleBreak = -1;
        // Visible widths exclude the spaces at the end of a line.
        float lineWidth = 0, visibleWidth = 0, visibleWidthAtPossibleBreak = 0, lineWidthAtPossibleBreak = 0;
        for (var i = 0; i < clusters.Count; i++)
        {
            var character = markup.Characters[clusters[i].Start];
            if (character == '\n')
            {
                lines.Add(new Line(lineStart, i, visibleWidth, EndsParagraph: true));
                (lineStart, possibleBreak, lineWidth, visibleWidth) = (i + 1, -1, 0, 0);
                continue;
            }
            var isSpace = char.IsWhiteSpace(character);
            var advance = GetAdvance(i);
            // Spaces may run past the edge, and a cluster that is too wide still gets a line if it
            // is the first there.
            if (!isSpace && lineWidth + advance > maxWidth && i > lineStart)
            {
                if (!format.WordWrap)
                    succeeded = false;
                else if (possibleBreak > lineStart)
                {
                    // The clusters after the break move to the new line with their width: if 130
                    // are used and 100 lie before the break, the new line starts with 30.
                    lines.Add(new Line(lineStart, possibleBreak, visibleWidthAtPossibleBreak, EndsParagraph: false));
                    (lineStart, lineWidth, possibleBreak) = (possibleBreak, lineWidth - lineWidthAtPossibleBreak, -1);
                    if (lineWidth + advance > maxWidth && i > lineStart)
                        BreakWord(i);
                }
                else
                    BreakWord(i);
            }
            else if (!isSpace && advance > maxWidth)
                succeeded = false;
            lineWidth += advance;
            if (!isSpace)
                visibleWidth = lineWidth;
            // A line can break after a hyphen that follows a letter, as in "well-known", but not
            // after the minus sign in "-5".
            var isHyphen =
                character == '-' && i > lineStart && char.IsLetter(markup.Characters[clusters[i].Start - 1]);
            if (character is ' ' or '\t' or ZeroWidthSpace || isHyphen)
                (possibleBreak, visibleWidthAtPossibleBreak, lineWidthAtPossibleBreak) =
                    (i + 1, visibleWidth, lineWidth);
        }
        // Added even for an empty text, so lines has at least one element, which Truncate relies
        // on.
        lines.Add(new Line(lineStart, clusters.Count, visibleWidth, EndsParagraph: true));
        return succeeded;

        void BreakWord(int endCluster)
        {
            if (allowsHyphenation && CreateHyphenatedLine(lineStart, endCluster, maxWidth) is { } line)
            {
                lines.Add(line);
                (lineStart, lineWidth) = (line.EndCluster, 0);
                // The clusters between the hyphen and endCluster start the next line, so their
                // width is counted again.
                for (var i = lineStart; i < endCluster; i++)
                    lineWidth += GetAdvance(i);
            }
            else
            {
                succeeded = false;
                lines.Add(new Line(lineStart, endCluster, lineWidth, EndsParagraph: false));
                (lineStart, lineWidth) = (endCluster, 0);
            }
            possibleBreak = -1;
        }
    }

    /// <summary>
    /// Finds the longest start of the line that ends at a hyphen position and fits together with
    /// its hyphen, or returns null.
    /// </summary>
    Line? CreateHyphenatedLine(int firstCluster, int endCluster, float maxWidth)
    {
        // The line can start with a punctuation mark, or with the rest of a word from the previous line.
        var wordStart = markup.Characters.FindIndex(clusters[firstCluster].Start, char.IsLetter);
        if (wordStart < 0)
            return null;
        // Hyphen positions count from the start of the word, even if that is on the previous line.
        while (wordStart > 0 && char.IsLetter(markup.Characters[wordStart - 1]))
            wordStart--;
        var letters = markup.Characters.Skip(wordStart).TakeWhile(char.IsLetter);
        var hyphenPositions = FindHyphenPositions(string.Concat(letters)).ToHashSet();
        var (width, longestLine) = (0f, default(Line?));
        for (var i = firstCluster; i < endCluster; i++)
        {
            // With a position of 6, the line can end after the cluster whose end is 6 characters
            // after wordStart. A cluster that spans the position does not match.
            if (hyphenPositions.Contains(clusters[i].Start + clusters[i].Length - wordStart)
                && width + GetAdvance(CreateClusterWithHyphen(i)) is var widthWithHyphen
                && widthWithHyphen <= maxWidth)
                longestLine = new Line(firstCluster, i + 1, widthWithHyphen, EndsParagraph: false, AddsHyphen: true);
            width += GetAdvance(i);
        }
        return longestLine;
    }

    float GetAdvance(int clusterIndex) => GetAdvance(clusters[clusterIndex]);

    float GetAdvance(in Cluster cluster)
    {
        // Advances are in units of the font size: 0.5 with a character spacing of 10 at size 40
        // gives (0.5 + 0.1) * 40 = 24.
        var spacingPercent =
            format.CharacterSpacing + (markup.Characters[cluster.Start] == ' ' ? format.WordSpacing : 0);
        return (cluster.Advance + spacingPercent / 100) * fontSize;
    }

    /// <summary>
    /// Ignores negative line spacing for Devanagari, because marks above and below its letters would overlap.
    /// </summary>
    float BaselineDistance =>
        (format.Font.LineHeightInEm + (hasDevanagari ? MathF.Max(format.LineSpacing, 0) : format.LineSpacing) / 100)
        * fontSize;

    Vector2 GetTextDimensions()
    {
        var width = 0f;
        foreach (var line in lines)
            width = MathF.Max(width, line.Width);
        return new Vector2(width, GetTextHeight());
    }

    /// <summary>
    /// The first line takes the full line height and later ones the baseline distance. At size 10,
    /// with a line height of 1.2, no line spacing and a paragraph spacing of 50, two paragraphs of
    /// one line take 12 + 12 + 5 = 29.
    /// </summary>
    float GetTextHeight()
    {
        var paragraphBreakCount = 0;
        for (var i = 0; i < lines.Count - 1; i++)
            paragraphBreakCount += lines[i].EndsParagraph ? 1 : 0;
        return format.Font.LineHeightInEm * fontSize + (lines.Count - 1) * BaselineDistance
            + paragraphBreakCount * format.ParagraphSpacing / 100 * fontSize;
    }

    /// <summary>Returns the index of the cluster that an ellipsis replaces, or -1.</summary>
    int Truncate(Vector2 availableSize)
    {
        IsTruncated = false;
        if (format.Overflow == TextOverflow.Visible)
            return -1;
        // At least one line stays, even if it is too tall.
        while (lines.Count > 1 && GetTextHeight() > availableSize.Y * RoundingToleranceFactor)
        {
            lines.RemoveAt(lines.Count - 1);
            IsTruncated = true;
        }
        var lastLine = lines[^1];
        if (!IsTruncated && lastLine.Width <= availableSize.X * RoundingToleranceFactor)
            return -1;

        var ellipsisWidth =
            format.Overflow == TextOverflow.Ellipsis ? format.Font.CreateCluster("…").Advance * fontSize : 0;
        var (endCluster, width) = (lastLine.FirstCluster, 0f);
        while (endCluster < lastLine.EndCluster
            && width + GetAdvance(endCluster) + ellipsisWidth <= availableSize.X)
            width += GetAdvance(endCluster++);
        while (ellipsisWidth > 0 && endCluster > lastLine.FirstCluster
            && char.IsWhiteSpace(markup.Characters[clusters[endCluster - 1].Start]))
            width -= GetAdvance(--endCluster);
        IsTruncated |= endCluster < lastLine.EndCluster;
        // The ellipsis takes the place of a cluster, which can be a line break or the start of a
        // removed line. If 3 clusters stay from index 0, it replaces index 3 and EndCluster
        // becomes 4.
        var showsEllipsis = ellipsisWidth > 0 && endCluster < clusters.Count;
        lines[^1] = lastLine with
        {
            EndCluster = showsEllipsis ? endCluster + 1 : endCluster,
            Width = width + ellipsisWidth,
            AddsHyphen = false,
        };
        return showsEllipsis ? endCluster : -1;
    }

    Cluster CreateClusterWithHyphen(int clusterIndex)
    {
        var (start, length, _, _) = clusters[clusterIndex];
        return CreateReplacement(clusterIndex, string.Concat(markup.Characters.Skip(start).Take(length)) + "-");
    }

    Cluster CreateReplacement(int clusterIndex, string newCharacters)
    {
        var (start, length, _, _) = clusters[clusterIndex];
        // Keeps the start and length of the replaced cluster, so that its characters still map to
        // the text.
        return markup.Styles[start].Font.CreateCluster(newCharacters) with { Start = start, Length = length };
    }

    /// <summary>
    /// EndCluster is exclusive, and Width includes an added hyphen or ellipsis.
    /// </summary>
    readonly record struct Line(
        int FirstCluster, int EndCluster, float Width, bool EndsParagraph, bool AddsHyphen = false);
}
