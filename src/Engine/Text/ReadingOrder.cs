using System.Globalization;

namespace Korvu.Engine.Text;

/// <summary>
/// Determines the visual order of characters in texts that contain Hebrew or Arabic, such as players' names. These
/// scripts run from right to left, but the numbers in them run from left to right.
/// </summary>
sealed class ReadingOrder
{
    const int Unknown = -1;

    /// <summary>
    /// The direction of each character: 0 is from left to right, 1 is from right to left, and 2 is from left to right
    /// within a text from right to left.
    /// </summary>
    readonly List<int> levels = [];
    readonly List<int> visualOrder = [];
    int baseLevel;

    public bool IsRightToLeft(int index) => levels[index] % 2 == 1;

    public void CalculateDirections(ReadOnlySpan<char> text, bool isRightToLeft)
    {
        levels.Clear();
        baseLevel = isRightToLeft ? 1 : 0;
        // In a text that runs from right to left, Latin words are ordered like numbers.
        var (latinLevel, currentLevel) = (baseLevel * 2, baseLevel);
        for (var i = 0; i < text.Length; i++)
        {
            if (IsHebrewOrArabic(text[i]))
                currentLevel = 1;
            else if (char.IsLetter(text[i]))
                currentLevel = latinLevel;
            if (char.IsLetter(text[i]))
                levels.Add(currentLevel);
            else if (char.IsDigit(text[i]) || IsNumberSeparator(text, i))
                levels.Add(currentLevel == 1 ? 2 : latinLevel);
            else
                levels.Add(i > 0 && IsCombiningOrFormat(text[i]) ? levels[i - 1] : Unknown);
        }
        for (int start = 0, end; start < levels.Count; start = end)
        {
            for (end = start + 1; levels[start] == Unknown && end < levels.Count && levels[end] == Unknown;)
                end++;
            if (levels[start] != Unknown)
                continue;
            // Spaces and punctuation marks have the direction of their neighbours if it is the same on both sides.
            var (before, after) = (DirectionOf(start - 1), DirectionOf(end));
            for (var i = start; i < end; i++)
                levels[i] = before == after ? before : baseLevel;
        }
    }

    /// <summary>Returns the indices of a line's clusters as they appear from left to right.</summary>
    public List<int> GetVisualOrder(List<Cluster> clusters, int first, int end, ReadOnlySpan<char> text)
    {
        visualOrder.Clear();
        for (var i = first; i < end; i++)
            visualOrder.Add(i);
        // Spaces at the end of the line stay there.
        while (end > first && char.IsWhiteSpace(text[clusters[end - 1].Start]))
            end--;
        for (var level = 2; level > 0; level--)
            for (int from = 0, to; from < end - first; from = to)
            {
                for (to = from; to < end - first && levels[clusters[visualOrder[to]].Start] >= level;)
                    to++;
                visualOrder.Reverse(from, to - from);
                to = Math.Max(to, from + 1);
            }
        return visualOrder;
    }

    /// <summary>
    /// The direction that a character gives to spaces beside it. If the text runs from left to right, a number after a
    /// Hebrew or Arabic word counts as part of that word.
    /// </summary>
    int DirectionOf(int index)
    {
        if (index < 0 || index >= levels.Count)
            return baseLevel;
        var isNumber = levels[index] == 2 && baseLevel == 0;
        return isNumber ? 1 : levels[index];
    }

    static bool IsNumberSeparator(ReadOnlySpan<char> text, int index) =>
        text[index] is '.' or ',' or ':' && index > 0 && index < text.Length - 1 && char.IsDigit(text[index - 1])
        && char.IsDigit(text[index + 1]);

    static bool IsCombiningOrFormat(char character) =>
        char.GetUnicodeCategory(character) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format;

    static bool IsHebrewOrArabic(char character) =>
        character is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC'
        && char.IsLetter(character);
}
