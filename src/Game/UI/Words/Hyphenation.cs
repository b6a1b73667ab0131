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
    /// A pattern consists of letters and of numbers for the positions before, between and after these letters. A word
    /// may be divided where the highest number of all matching patterns is odd.
    /// </summary>
    static IEnumerable<int> FindHyphenPositions(string word, Dictionary<string, int[]> patterns)
    {
        // A dot in a pattern marks a word's start or end. The numbers do not count the dot as a letter.
        var (dottedWord, highestNumbers) = ($".{word.ToLowerInvariant()}.", new int[word.Length + 2]);
        for (var start = 0; start < dottedWord.Length; start++)
        {
            var startInWord = Math.Max(0, start - 1);
            for (var end = start + 1; end <= dottedWord.Length; end++)
                if (patterns.TryGetValue(dottedWord[start..end], out var numbers))
                    for (var i = 0; i < numbers.Length; i++)
                        if (numbers[i] > highestNumbers[startInWord + i])
                            highestNumbers[startInWord + i] = numbers[i];
        }
        return Enumerable.Range(MinLettersPerPart, Math.Max(0, word.Length - 2 * MinLettersPerPart + 1))
            .Where(position => highestNumbers[position] % 2 == 1);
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
                patterns[letters] = numberLists[(int)node];
        }
    }
}
