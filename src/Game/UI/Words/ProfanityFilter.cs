using System.Text.RegularExpressions;
using Korvu.Engine.Storage;
using Newtonsoft.Json;

namespace Korvu.Game.UI.Words;

/// <summary>Finds offensive words in names, and reports which of its lists contain them.</summary>
public static partial class ProfanityFilter
{
    public const string SpecialCharacters = "_specialcharacters", Emoji = "_emoji";

    /// <summary>A shorter word often occurs inside harmless ones, so it counts only as a whole word.</summary>
    const int ShortestWordInsideOthers = 6;

    /// <summary>Short words that no harmless word contains.</summary>
    static readonly HashSet<string> AlwaysOffensive = ["fuck", "shit", "nazi", "fick", "puta", "bitch", "whore",
        "nigga", "porno", "merda"];

    /// <summary>
    /// Words on the lists that are also ordinary names, animals or things, at least in one of the game's languages.
    /// </summary>
    static readonly HashSet<string> AllowedWords =
    [
        "pippa", "regina", "mona", "pesce", "quaglia", "cozza", "fava", "balle", "palle", "biga", "pompa", "monta",
        "montare", "battere", "tirare", "vangare",
        "möpse", "rosette", "mufti", "bonze", "lümmel", "popel", "kimme", "martillo", "asno", "infierno", "trio",
        "kutta", "pataka", "gucchi",
    ];

    static readonly string[] Languages = ["en", "de", "it", "es", "hi"];

    static readonly Lazy<Dictionary<string, string[]>> Words = new(() =>
        Languages.ToDictionary(language => language, static language =>
            JsonConvert.DeserializeObject<string[]>(File.ReadAllText(Resources.File($"art/words/{language}.json")))!
                .Select(static word => Whitespace.Replace(word, "").ToLowerInvariant())
                .Where(static word => word.Length > 2 && !AllowedWords.Contains(word)).ToArray()));

    /// <summary>The names of the lists that contain a part of the text. Spaces between letters are ignored.</summary>
    public static IEnumerable<string> FindMatchingLists(string text)
    {
        var joined = Whitespace.Replace(text, "").ToLowerInvariant();
        if (EmojiPattern.IsMatch(joined))
            yield return Emoji;
        if (SpecialCharacterPattern.IsMatch(joined))
            yield return SpecialCharacters;
        var words = Letters.Matches(text.ToLowerInvariant()).Select(static match => match.Value)
            .Append(joined).ToHashSet();
        foreach (var (language, list) in Words.Value)
            if (list.Any(word => words.Contains(word)
                || ((word.Length >= ShortestWordInsideOthers || AlwaysOffensive.Contains(word))
                    && joined.Contains(word, StringComparison.Ordinal))))
                yield return language;
    }

    /// <summary>
    /// Returns the text that explains to the player why a name is not allowed, or 0 if it is allowed.
    /// </summary>
    public static LocID GetWarning(string text)
    {
        var sources = FindMatchingLists(text).ToList();
        return sources.Count == 0 ? 0
            : sources.Contains(SpecialCharacters) || sources.Contains(Emoji) ? LocIDs.TextInput_SpecialCharacterWarning
            : LocIDs.TextInput_ProfanityWarning;
    }

    [GeneratedRegex(@"\s+")]
    private static partial Regex Whitespace { get; }

    [GeneratedRegex(@"[\p{L}\p{M}]+")]
    private static partial Regex Letters { get; }

    /// <summary>Matches every character that is not a letter, a number or a usual mark in a name.</summary>
    [GeneratedRegex(@"[^\p{L}\p{M}\p{N}\p{So}\p{Cs}\u200D\uFE0F '’.,!?&+\-]")]
    private static partial Regex SpecialCharacterPattern { get; }

    [GeneratedRegex(@"[\p{So}\p{Cs}\uFE0F]")]
    private static partial Regex EmojiPattern { get; }
}
