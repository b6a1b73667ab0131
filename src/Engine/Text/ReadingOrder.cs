using System.Globalization;

namespace Korvu.Engine.Text;

/// <summary>
/// Determines the visual order of characters in texts that contain Hebrew or Arabic, for example in players' names.
/// These scripts run from right to left, but the numbers in them run from left to right. Control characters for nested
/// directions are not supported.
/// </summary>
sealed class ReadingOrder
{
    const int Unknown = -1;

    /// <summary>
    /// The direction of each character: levels 0 and 2 run from left to right, and level 1 from right to left.
    /// </summary>
    readonly List<int> levels = [];
    readonly List<int> order = [];
    int baseLevel;

    public bool IsRightToLeft(int character) => levels[character] % 2 == 1;

    public void Read(ReadOnlySpan<char> text, bool isRightToLeft)
    {
        levels.Clear();
        baseLevel = isRightToLeft ? 1 : 0;
        // In a text that runs from right to left, Latin words are ordered like numbers.
        var (latinLevel, current) = (baseLevel * 2, baseLevel);
        for (var i = 0; i < text.Length; i++)
        {
            if (IsHebrewOrArabic(text[i]))
                current = 1;
            else if (char.IsLetter(text[i]))
                current = latinLevel;
            if (char.IsLetter(text[i]))
                levels.Add(current);
            else if (char.IsDigit(text[i]) || IsWithinNumber(text, i))
                levels.Add(current == 1 ? 2 : latinLevel);
            else
                levels.Add(i > 0 && IsMark(text[i]) ? levels[i - 1] : Unknown);
        }
        for (int start = 0, end; start < levels.Count; start = end)
        {
            for (end = start + 1; levels[start] == Unknown && end < levels.Count && levels[end] == Unknown;)
                end++;
            if (levels[start] != Unknown)
                continue;
            // Other characters, such as spaces, have the direction of the letters around them if these agree.
            var (before, after) = (DirectionOf(start - 1), DirectionOf(end));
            for (var i = start; i < end; i++)
                levels[i] = before == after ? before : baseLevel;
        }
    }

    /// <summary>
    /// Returns the clusters of a line from left to right. Spaces at the end of the line stay at its end.
    /// </summary>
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
    int DirectionOf(int character)
    {
        if (character < 0 || character >= levels.Count)
            return baseLevel;
        var isNumber = levels[character] == 2 && baseLevel == 0;
        return isNumber ? 1 : levels[character];
    }

    static bool IsWithinNumber(ReadOnlySpan<char> text, int index) =>
        text[index] is '.' or ',' or ':' && index > 0 && index < text.Length - 1 && char.IsDigit(text[index - 1])
        && char.IsDigit(text[index + 1]);

    static bool IsMark(char character) =>
        char.GetUnicodeCategory(character) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format;

    static bool IsHebrewOrArabic(char character) =>
        character is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC'
        && char.IsLetter(character);
}
