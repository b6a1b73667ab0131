using Korvu.Engine.Storage;
using Newtonsoft.Json.Linq;

namespace Korvu.Game.UI.Words;

/// <summary>Finds where a long word may be divided at the end of a line.</summary>
static class Hyphenation
{
    const int MinLettersPerPart = 3;

    /// <summary>English and Hindi words are not divided.</summary>
    static readonly Dictionary<LocLanguages, Lazy<Dictionary<string, int[]>>> PatternsByLanguage = new()
    {
        [LocLanguages.German] = new(static () => ReadPatterns("de-1996")),
        [LocLanguages.Italian] = new(static () => ReadPatterns("it")),
        [LocLanguages.Spanish] = new(static () => ReadPatterns("es")),
    };

    public static IEnumerable<int> FindHyphenPositions(string word) =>
        PatternsByLanguage.TryGetValue(LocManager.CurrentLanguage, out var patterns)
            ? FindHyphenPositions(word, patterns.Value) : [];

    /// <summary>
    /// A pattern has a number for each position before, between and after its characters. A word may be divided where
    /// the highest number of all matching patterns is odd.
    /// </summary>
    static IEnumerable<int> FindHyphenPositions(string word, Dictionary<string, int[]> patterns)
    {
        // Some patterns have a dot, so that they match only at the start or end of a word.
        var dottedWord = $".{word.ToLowerInvariant()}.";
        var highestNumbers = new int[dottedWord.Length + 1];
        for (var start = 0; start < dottedWord.Length; start++)
            for (var end = start + 1; end <= dottedWord.Length; end++)
                if (patterns.TryGetValue(dottedWord[start..end], out var numbers))
                    for (var i = 0; i < numbers.Length; i++)
                        highestNumbers[start + i] = Math.Max(highestNumbers[start + i], numbers[i]);
        return Enumerable.Range(MinLettersPerPart, Math.Max(0, word.Length - 2 * MinLettersPerPart + 1))
            .Where(position => highestNumbers[".".Length + position] % 2 == 1);
    }

    static Dictionary<string, int[]> ReadPatterns(string fileName)
    {
        var script = File.ReadAllText(Resources.GetFilePath($"art/syllables/{fileName}.js"));
        var (jsonStart, jsonEnd) =
            (script.IndexOf("(this, [", StringComparison.Ordinal) + "(this, ".Length, script.LastIndexOf(']') + 1);
        var json = JArray.Parse(script[jsonStart..jsonEnd]);
        var (numberLists, letterTree) = (json[0].ToObject<int[][]>()!, json[1]);
        var patterns = new Dictionary<string, int[]>();
        AddPatterns("", letterTree);
        return patterns;

        // A node is one of three things: an object (its keys are the next letters), a number (the index of a pattern's
        // numbers) or an array of nodes.
        void AddPatterns(string letters, JToken node)
        {
            if (node is JObject children)
                foreach (var (letter, child) in children)
                    AddPatterns(letters + letter, child!);
            else if (node is JArray nodes)
                foreach (var innerNode in nodes)
                    AddPatterns(letters, innerNode);
            else
            {
                var numbers = numberLists[(int)node];
                // The file omits the number for the position before a starting dot.
                patterns[letters] = letters.StartsWith('.') ? [0, .. numbers] : numbers;
            }
        }
    }
}
