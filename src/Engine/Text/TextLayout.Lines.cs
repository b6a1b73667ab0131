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

    /// <summary>Words are divided only where they would be too small to be read otherwise.</summary>
    void ChooseSize(Vector2 room)
    {
        dividesWords = false;
        Fits = Shrink(room);
        if (Fits || !format.WordWrap)
            return;
        dividesWords = true;
        Fits = Shrink(room);
    }

    /// <summary>Takes the largest size at which all fits, or the smallest one and false where it fits at none.</summary>
    bool Shrink(Vector2 room)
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

        bool Try(float tried)
        {
            size = tried;
            return Break(room.X) && Height() <= room.Y * Tolerance;
        }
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
            if (dividesWords && Divide(first, at, limit) is { } line)
            {
                lines.Add(line);
                (first, pen) = (line.End, 0);
                for (var moved = first; moved < at; moved++)
                    pen += Advance(moved);
            }
            else
            {
                allFit = false;
                lines.Add(new Line(first, at, pen, EndsParagraph: false));
                (first, pen) = (at, 0);
            }
            breakAt = -1;
        }
    }

    /// <summary>The line that ends with a hyphen within the word that begins it, if a syllable ends early enough.</summary>
    Line? Divide(int first, int end, float limit)
    {
        // Before it may stand a mark, or the part of it that ended the last line.
        var word = markup.Characters.FindIndex(clusters[first].Start, char.IsLetter);
        if (word < 0)
            return null;
        while (word > 0 && char.IsLetter(markup.Characters[word - 1]))
            word--;
        var letters = markup.Characters.Skip(word).TakeWhile(char.IsLetter);
        var syllables = SyllablesOf(string.Concat(letters)).ToHashSet();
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

        var dots = format.Overflow == TextOverflow.Ellipsis ? format.Font.Join("…").Advance * size : 0;
        var (end, width) = (last.First, 0f);
        while (end < last.End && width + Advance(end) + dots <= room.X)
            width += Advance(end++);
        // Dots after a blank look lost.
        while (dots > 0 && end > last.First && char.IsWhiteSpace(markup.Characters[clusters[end - 1].Start]))
            width -= Advance(--end);
        IsCut |= end < last.End;
        var showsDots = dots > 0 && end < clusters.Count;
        lines[^1] = last with { End = showsDots ? end + 1 : end, Width = width + dots, HasHyphen = false };
        return showsDots ? end : -1;
    }

    Cluster WithHyphen(int letter) =>
        InPlaceOf(letter, string.Concat(markup.Characters.Skip(clusters[letter].Start).Take(clusters[letter].Length)) + "-");

    /// <summary>Other signs that are shown where a cluster stands, as one.</summary>
    Cluster InPlaceOf(int cluster, string signs)
    {
        var (start, length, _, _) = clusters[cluster];
        return markup.Styles[start].Font.Join(signs) with { Start = start, Length = length };
    }

    /// <summary>Clusters from the first up to, not including, the end.</summary>
    readonly record struct Line(int First, int End, float Width, bool EndsParagraph, bool HasHyphen = false);
}
