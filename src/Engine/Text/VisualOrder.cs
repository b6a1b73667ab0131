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

    public bool IsRightToLeft(int index) => levels[index] % 2 == 1;

    public void CalculateDirections(ReadOnlySpan<char> text, bool isBaseRightToLeft)
    {
        levels.Clear();
        var baseLevel = isBaseRightToLeft ? 1 : 0;
        var leftToRightLevel = isBaseRightToLeft ? 2 : 0;
        var lastLetterLevel = baseLevel;
        for (var i = 0; i < text.Length; i++)
        {
            if (IsRightToLeftLetter(text[i]))
                levels.Add(lastLetterLevel = 1);
            else if (char.IsLetter(text[i]))
                levels.Add(lastLetterLevel = leftToRightLevel);
            else if (char.IsDigit(text[i]) || IsNumberSeparator(text, i))
                levels.Add(lastLetterLevel == 1 ? 2 : lastLetterLevel);
            else
                levels.Add(i > 0 && IsCombiningMarkOrFormatCharacter(text[i]) ? levels[i - 1] : UnknownLevel);
        }
        // Spaces and punctuation inside embedded text, such as a Hebrew name in an English sentence, belong to it.
        for (var i = 0; i < levels.Count; i++)
            if (levels[i] == UnknownLevel)
            {
                var isInsideEmbeddedText = i > 0 && levels[i - 1] > baseLevel
                    && levels.Skip(i).FirstOrDefault(static level => level != UnknownLevel) > baseLevel;
                levels[i] = isInsideEmbeddedText ? baseLevel + 1 : baseLevel;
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
            for (int runStart = 0, runEnd; runStart < end - first; runStart = runEnd + 1)
            {
                for (runEnd = runStart; runEnd < end - first && levels[clusters[visualOrder[runEnd]].Start] >= level;)
                    runEnd++;
                visualOrder.Reverse(runStart, runEnd - runStart);
            }
        return visualOrder;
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
