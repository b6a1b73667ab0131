using System.Text.RegularExpressions;
using Korvu.Engine.Storage;
using Newtonsoft.Json;

namespace Korvu.Game.UI.Words;

/// <summary>Finds offensive words, special characters and emoji in names.</summary>
public static partial class ProfanityFilter
{
    public const string SpecialCharacters = "_specialcharacters", Emoji = "_emoji";

    /// <summary>Shorter offensive words only count as whole words, because harmless words often contain them.</summary>
    const int MinLengthInsideWords = 6;

    /// <summary>Short words that also count inside other words.</summary>
    static readonly HashSet<string> AlwaysOffensive = ["fuck", "shit", "fick", "bitch", "whore", "nigga",
        "porno", "merda"];

    /// <summary>
    /// Words that <see cref="OffensiveWords"/> leaves out, because they are harmless in at least one of the game's
    /// languages.
    /// </summary>
    static readonly HashSet<string> AllowedWords =
    [
        "pippa", "regina", "mona", "pesce", "quaglia", "cozza", "fava", "balle", "palle", "biga", "pompa", "monta",
        "montare", "battere", "tirare", "vangare",
        "möpse", "rosette", "mufti", "bonze", "lümmel", "popel", "kimme", "martillo", "asno", "infierno", "trio",
        "kutta", "pataka", "gucchi",
    ];

    static readonly string[] Languages = ["en", "de", "it", "es", "hi"];

    static readonly Lazy<Dictionary<string, string[]>> OffensiveWords = new(() =>
        Languages.ToDictionary(language => language, static language =>
            JsonConvert.DeserializeObject<string[]>(
                File.ReadAllText(Resources.GetFilePath($"art/words/{language}.json")))!
                .Select(static word => Whitespace.Replace(word, "").ToLowerInvariant())
                .Where(static word => word.Length > 2 && !AllowedWords.Contains(word)).ToArray()));

    /// <summary>
    /// Returns what is wrong with a name: the languages in which it is offensive, <see cref="SpecialCharacters"/> or
    /// <see cref="Emoji"/>.
    /// </summary>
    public static IEnumerable<string> FindProblems(string text)
    {
        var textWithoutSpaces = Whitespace.Replace(text, "").ToLowerInvariant();
        if (EmojiPattern.IsMatch(textWithoutSpaces))
            yield return Emoji;
        if (SpecialCharacterPattern.IsMatch(textWithoutSpaces))
            yield return SpecialCharacters;
        var wordsInText = WordPattern.Matches(text.ToLowerInvariant()).Select(static match => match.Value)
            .Append(textWithoutSpaces).ToHashSet();
        foreach (var (language, offensiveWords) in OffensiveWords.Value)
            if (offensiveWords.Any(word => wordsInText.Contains(word)
                || ((word.Length >= MinLengthInsideWords || AlwaysOffensive.Contains(word))
                    && textWithoutSpaces.Contains(word, StringComparison.Ordinal))))
                yield return language;
    }

    /// <summary>
    /// Returns the text that explains to the player why a name is not allowed, or 0 if it is allowed.
    /// </summary>
    public static LocID GetWarning(string text)
    {
        var problems = FindProblems(text).ToList();
        return problems.Count == 0 ? 0
            : problems.Contains(SpecialCharacters) || problems.Contains(Emoji)
                ? LocIDs.TextInput_SpecialCharacterWarning
            : LocIDs.TextInput_ProfanityWarning;
    }

    [GeneratedRegex(@"\s+")]
    private static partial Regex Whitespace { get; }

    [GeneratedRegex(@"[\p{L}\p{M}]+")]
    private static partial Regex WordPattern { get; }

    /// <summary>Matches all characters except letters, numbers, emoji and common punctuation.</summary>
    [GeneratedRegex(@"[^\p{L}\p{M}\p{N}\p{So}\p{Cs}\u200D\uFE0F '’.,!?&+\-]")]
    private static partial Regex SpecialCharacterPattern { get; }

    [GeneratedRegex(@"[\p{So}\p{Cs}\uFE0F]")]
    private static partial Regex EmojiPattern { get; }
}
