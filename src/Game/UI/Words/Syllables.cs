using Korvu.Engine.Storage;
using Newtonsoft.Json.Linq;

namespace Korvu.Game.UI.Words;

/// <summary>
/// Finds where a word may be divided, by the patterns of letters that typesetting programs use. English and Hindi have
/// no words that are too long for their places.
/// </summary>
static class Syllables
{
    /// <summary>Fewer letters than these do not stand alone on a line.</summary>
    const int ShortestPart = 3;

    static readonly Dictionary<LocLanguages, Lazy<Dictionary<string, int[]>>> Patterns = new()
    {
        [LocLanguages.German] = new(static () => Read("de-1996")),
        [LocLanguages.Italian] = new(static () => Read("it")),
        [LocLanguages.Spanish] = new(static () => Read("es")),
    };

    /// <summary>Where the second and all further syllables of a word in the player's language begin.</summary>
    public static IEnumerable<int> FindStarts(string word) =>
        Patterns.TryGetValue(LocManager.CurrentLanguage, out var patterns) ? FindBreaks(word, patterns.Value) : [];

    /// <summary>
    /// Each pattern has a number for every place between its letters. Of all patterns in a word, the highest number
    /// decides: an odd one allows to divide there, an even one forbids it.
    /// </summary>
    static IEnumerable<int> FindBreaks(string word, Dictionary<string, int[]> patterns)
    {
        var (marked, highest) = ($".{word.ToLowerInvariant()}.", new int[word.Length + 2]);
        for (var start = 0; start < marked.Length; start++)
            for (var end = start + 1; end <= marked.Length; end++)
                if (patterns.TryGetValue(marked[start..end], out var numbers))
                    for (var i = 0; i < numbers.Length; i++)
                        // The mark before the word has no number of its own.
                        if (Math.Max(0, start - 1) + i is var place && numbers[i] > highest[place])
                            highest[place] = numbers[i];
        return Enumerable.Range(ShortestPart, Math.Max(0, word.Length - 2 * ShortestPart + 1))
            .Where(place => highest[place] % 2 == 1);
    }

    /// <summary>
    /// The file is a script with two parts: the rows of numbers, and the patterns as a tree of letters.
    /// </summary>
    static Dictionary<string, int[]> Read(string language)
    {
        var script = File.ReadAllText(Resources.File($"art/syllables/{language}.js"));
        var (start, end) = (script.IndexOf("(this, [", StringComparison.Ordinal) + 7, script.LastIndexOf(']') + 1);
        var parts = JArray.Parse(script[start..end]);
        var (rows, patterns) = (parts[0].ToObject<int[][]>()!, new Dictionary<string, int[]>());
        Collect("", parts[1]);
        return patterns;

        // What stands behind some letters is the row of their pattern, the letters that follow, or both.
        void Collect(string letters, JToken behind)
        {
            if (behind is JObject following)
                foreach (var (letter, rest) in following)
                    Collect(letters + letter, rest!);
            else if (behind is JArray both)
                foreach (var part in both)
                    Collect(letters, part);
            else
                patterns[letters] = rows[(int)behind];
        }
    }
}
