using System.Globalization;

namespace Korvu.Engine.Text;

/// <summary>Determines the visual order of the characters in texts that contain Hebrew or Arabic.</summary>
sealed class VisualOrder
{
    const int UnknownLevel = -1;

    /// <summary>
    /// 0 is left-to-right text, 1 is right-to-left text, and 2 is left-to-right text within right-to-left text, such
    /// as a number.
    /// </summary>
    readonly List<int> levels = [];
    readonly List<int> visualOrder = [];
    int baseLevel;

    public bool IsRightToLeft(int index) => levels[index] % 2 == 1;

    public void CalculateDirections(ReadOnlySpan<char> text, bool isBaseRightToLeft)
    {
        levels.Clear();
        baseLevel = isBaseRightToLeft ? 1 : 0;
        var leftToRightLevel = isBaseRightToLeft ? 2 : 0;
        var lastLetterLevel = baseLevel;
        for (var i = 0; i < text.Length; i++)
        {
            if (IsRightToLeftLetter(text[i]))
                lastLetterLevel = 1;
            else if (char.IsLetter(text[i]))
                lastLetterLevel = leftToRightLevel;
            if (char.IsLetter(text[i]))
                levels.Add(lastLetterLevel);
            else if (char.IsDigit(text[i]) || IsNumberSeparator(text, i))
                levels.Add(lastLetterLevel == 1 ? 2 : leftToRightLevel);
            else
                levels.Add(i > 0 && IsCombiningMarkOrFormatCharacter(text[i]) ? levels[i - 1] : UnknownLevel);
        }
        for (int start = 0, end; start < levels.Count; start = end)
        {
            for (end = start + 1; levels[start] == UnknownLevel && end < levels.Count && levels[end] == UnknownLevel;)
                end++;
            if (levels[start] != UnknownLevel)
                continue;
            var (levelBefore, levelAfter) = (GetNeighbourLevel(start - 1), GetNeighbourLevel(end));
            for (var i = start; i < end; i++)
                levels[i] = levelBefore == levelAfter ? levelBefore : baseLevel;
        }
    }

    /// <summary>Returns the indices of a line's clusters as they appear from left to right.</summary>
    public List<int> GetVisualOrder(List<Cluster> clusters, int first, int end, ReadOnlySpan<char> text)
    {
        visualOrder.Clear();
        for (var i = first; i < end; i++)
            visualOrder.Add(i);
        while (end > first && char.IsWhiteSpace(text[clusters[end - 1].Start]))
            end--;
        for (var level = 2; level > 0; level--)
            for (int runStart = 0, runEnd; runStart < end - first; runStart = runEnd)
            {
                for (runEnd = runStart; runEnd < end - first && levels[clusters[visualOrder[runEnd]].Start] >= level;)
                    runEnd++;
                visualOrder.Reverse(runStart, runEnd - runStart);
                runEnd = Math.Max(runEnd, runStart + 1);
            }
        return visualOrder;
    }

    int GetNeighbourLevel(int index)
    {
        if (index < 0 || index >= levels.Count)
            return baseLevel;
        // In left-to-right text, only a number after a right-to-left word has level 2. It counts as right-to-left, so
        // that the space between it and the word is right-to-left too.
        return baseLevel == 0 && levels[index] == 2 ? 1 : levels[index];
    }

    static bool IsNumberSeparator(ReadOnlySpan<char> text, int index) =>
        text[index] is '.' or ',' or ':' && index > 0 && index < text.Length - 1 && char.IsDigit(text[index - 1])
        && char.IsDigit(text[index + 1]);

    static bool IsCombiningMarkOrFormatCharacter(char character) =>
        char.GetUnicodeCategory(character) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format;

    static bool IsRightToLeftLetter(char character) =>
        character is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC'
        && char.IsLetter(character);
}
