using System.Globalization;

namespace Korvu.Engine.Text;

/// <summary>
/// Determines the visual order of characters in texts that contain Hebrew or Arabic, for example in players' names.
/// These scripts run from right to left, but numbers in them from left to right. Control characters for nested
/// directions are not supported.
/// </summary>
sealed class ReadingOrder
{
    const int Unknown = -1;

    readonly List<int> levels = [];
    readonly List<int> order = [];
    int baseLevel;

    /// <summary>Odd levels run from right to left. Each level is nested in the one below it.</summary>
    public bool IsRightToLeft(int character) => levels[character] % 2 == 1;

    public void Read(ReadOnlySpan<char> text, bool isRightToLeft)
    {
        levels.Clear();
        baseLevel = isRightToLeft ? 1 : 0;
        // In a line from right to left, Latin letters are ordered like numbers.
        var (latin, last) = (baseLevel * 2, baseLevel);
        for (var i = 0; i < text.Length; i++)
        {
            if (IsHebrewOrArabic(text[i]))
                last = 1;
            else if (char.IsLetter(text[i]))
                last = latin;
            levels.Add(char.IsLetter(text[i]) ? last
                : char.IsDigit(text[i]) || IsWithinNumber(text, i) ? last == 1 ? 2 : latin
                : i > 0 && IsMark(text[i]) ? levels[i - 1]
                : Unknown);
        }
        for (int start = 0, end; start < levels.Count; start = end)
        {
            for (end = start + 1; levels[start] == Unknown && end < levels.Count && levels[end] == Unknown;)
                end++;
            if (levels[start] != Unknown)
                continue;
            // Characters between two letters of the same direction have that direction too.
            var (before, after) = (DirectionOf(start - 1), DirectionOf(end));
            for (var i = start; i < end; i++)
                levels[i] = before == after ? before : baseLevel;
        }
    }

    /// <summary>The clusters of a line from left to right. Spaces at the end of the line stay at its end.</summary>
    public List<int> Sort(List<Cluster> clusters, int first, int end, ReadOnlySpan<char> text)
    {
        order.Clear();
        for (var i = first; i < end; i++)
            order.Add(i);
        while (end > first && char.IsWhiteSpace(text[clusters[end - 1].Start]))
            end--;
        for (var level = 2; level > 0; level--)
            for (int from = 0, to; from < end - first; from = to)
            {
                for (to = from; to < end - first && levels[clusters[order[to]].Start] >= level;)
                    to++;
                order.Reverse(from, to - from);
                to = Math.Max(to, from + 1);
            }
        return order;
    }

    /// <summary>
    /// The direction of a neighbouring character. Numbers have the direction of the letters around them.
    /// </summary>
    int DirectionOf(int character) =>
        character < 0 || character >= levels.Count ? baseLevel
        : levels[character] == 2 && baseLevel == 0 ? 1 : levels[character];

    static bool IsWithinNumber(ReadOnlySpan<char> text, int at) =>
        text[at] is '.' or ',' or ':' && at > 0 && at < text.Length - 1 && char.IsDigit(text[at - 1])
        && char.IsDigit(text[at + 1]);

    static bool IsMark(char character) =>
        char.GetUnicodeCategory(character) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format;

    static bool IsHebrewOrArabic(char character) =>
        character is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC'
        && char.IsLetter(character);
}
