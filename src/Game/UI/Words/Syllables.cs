using Korvu.Engine.Storage;
using Newtonsoft.Json.Linq;

namespace Korvu.Game.UI.Words;

/// <summary>
/// Finds where a long word may be divided at the end of a line. It uses the same letter patterns as typesetting
/// programs. English and Hindi need no patterns, because their words are short enough.
/// </summary>
static class Syllables
{
    /// <summary>Each part of a divided word has at least this many letters.</summary>
    const int ShortestPart = 3;

    static readonly Dictionary<LocLanguages, Lazy<Dictionary<string, int[]>>> Patterns = new()
    {
        [LocLanguages.German] = new(static () => ReadPatterns("de-1996")),
        [LocLanguages.Italian] = new(static () => ReadPatterns("it")),
        [LocLanguages.Spanish] = new(static () => ReadPatterns("es")),
    };

    /// <summary>Returns the indices at which a word in the player's language may be divided.</summary>
    public static IEnumerable<int> FindHyphenPositions(string word) =>
        Patterns.TryGetValue(LocManager.CurrentLanguage, out var patterns) ? MatchPatterns(word, patterns.Value) : [];

    /// <summary>
    /// Each pattern has a number for every position between its letters. If several patterns match at a position, the
    /// highest number counts. The word may be divided there if this number is odd.
    /// </summary>
    static IEnumerable<int> MatchPatterns(string word, Dictionary<string, int[]> patterns)
    {
        // In the patterns, a dot stands for the start or end of a word.
        var (dottedWord, highestNumbers) = ($".{word.ToLowerInvariant()}.", new int[word.Length + 2]);
        for (var start = 0; start < dottedWord.Length; start++)
            for (var end = start + 1; end <= dottedWord.Length; end++)
                if (patterns.TryGetValue(dottedWord[start..end], out var numbers))
                    for (var i = 0; i < numbers.Length; i++)
                        // If a pattern starts with a dot, its numbers begin after the dot.
                        if (Math.Max(0, start - 1) + i is var position && numbers[i] > highestNumbers[position])
                            highestNumbers[position] = numbers[i];
        return Enumerable.Range(ShortestPart, Math.Max(0, word.Length - 2 * ShortestPart + 1))
            .Where(position => highestNumbers[position] % 2 == 1);
    }

    /// <summary>
    /// Reads a JavaScript file that contains the numbers of the patterns, and the patterns as a tree of letters.
    /// </summary>
    static Dictionary<string, int[]> ReadPatterns(string language)
    {
        var script = File.ReadAllText(Resources.GetFilePath($"art/syllables/{language}.js"));
        var (start, end) = (script.IndexOf("(this, [", StringComparison.Ordinal) + 7, script.LastIndexOf(']') + 1);
        var contents = JArray.Parse(script[start..end]);
        var (patternNumbers, patterns) = (contents[0].ToObject<int[][]>()!, new Dictionary<string, int[]>());
        AddPatterns("", contents[1]);
        return patterns;

        // A node is an object with the next letters, an index in the list of numbers if a pattern ends here, or an
        // array with both.
        void AddPatterns(string letters, JToken node)
        {
            if (node is JObject children)
                foreach (var (letter, child) in children)
                    AddPatterns(letters + letter, child!);
            else if (node is JArray parts)
                foreach (var part in parts)
                    AddPatterns(letters, part);
            else
                patterns[letters] = patternNumbers[(int)node];
        }
    }
}
