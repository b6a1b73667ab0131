/*
 * Checks player texts against word lists and character classes. FindProblems looks at the text in
 * two forms, as single words and with all whitespace removed, and yields a code per problem.
 * GetWarningTextId reduces these codes to one warning. The word lists are read once, when a check
 * first reaches them, and are normalised like the text so that plain comparisons suffice.
 */
using System.Text.RegularExpressions;
using Korvu.Engine.Storage;
using Newtonsoft.Json;

namespace Korvu.Game.UI.Words;

/// <summary>Finds offensive words, special characters and emoji in texts that players enter.</summary>
public static partial class ProfanityFilter
{
    /// <summary>
    /// The underscore keeps these apart from the language codes that FindProblems also returns.
    /// </summary>
    public const string SpecialCharacterProblem = "_specialcharacters", EmojiProblem = "_emoji";

    /// <summary>
    /// Offensive words with fewer letters are only found as whole words, because many harmless words contain them. The
    /// exceptions are <see cref="ShortWordsForPartialMatch"/>.
    /// </summary>
    const int MinLengthForPartialMatch = 6;

    /// <summary>
    /// An entry has an effect only if a language's word list contains it too.
    /// </summary>
    static readonly HashSet<string> ShortWordsForPartialMatch = ["fuck", "shit", "fick", "bitch", "whore", "nigga",
        "porno", "merda"];

    /// <summary>
    /// Removed from the lists on loading, after normalisation, so entries must be in lower case and
    /// without spaces.
    /// </summary>
    static readonly HashSet<string> AllowedWords =
    [
        "pippa", "regina", "mona", "pesce", "quaglia", "cozza", "fava", "balle", "palle", "biga", "pompa", "monta",
        "montare", "battere", "tirare", "vangare",
        "möpse", "rosette", "mufti", "bonze", "lümmel", "popel", "kimme", "martillo", "asno", "infierno", "trio",
        "kutta", "pataka", "gucchi",
    ];

    /// <summary>
    /// Each code is both the name of a word file and the problem that FindProblems returns.
    /// </summary>
    static readonly string[] LanguageCodes = ["en", "de", "it", "es", "hi"];

    static readonly Lazy<Dictionary<string, string[]>> OffensiveWordsByLanguage = new(() =>
        LanguageCodes.ToDictionary(languageCode => languageCode, static languageCode =>
            JsonConvert.DeserializeObject<string[]>(
                File.ReadAllText(Resources.GetFilePath($"art/words/{languageCode}.json")))!
                .Select(static word => WhitespacePattern.Replace(word, "").ToLowerInvariant())
                .Where(static word => word.Length > 2 && !AllowedWords.Contains(word)).ToArray()));

    /// <summary>
    /// Returns the problems of the text: <see cref="EmojiProblem"/>, <see cref="SpecialCharacterProblem"/> or the code
    /// of a language in which it has an offensive word.
    /// </summary>
    public static IEnumerable<string> FindProblems(string text)
    {
        // Also reveals words that are spaced out: "m e r d a" becomes "merda".
        var textWithoutSpaces = WhitespacePattern.Replace(text, "").ToLowerInvariant();
        if (EmojiPattern.IsMatch(textWithoutSpaces))
            yield return EmojiProblem;
        if (SpecialCharacterPattern.IsMatch(textWithoutSpaces))
            yield return SpecialCharacterProblem;
        // The joined text is added so that a short word is also found if its spaced letters make
        // up the whole text.
        var wordsToCheck = WordPattern.Matches(text.ToLowerInvariant()).Select(static match => match.Value)
            .Append(textWithoutSpaces).ToHashSet();
        foreach (var (languageCode, offensiveWords) in OffensiveWordsByLanguage.Value)
            if (offensiveWords.Any(word => wordsToCheck.Contains(word)
                || ((word.Length >= MinLengthForPartialMatch || ShortWordsForPartialMatch.Contains(word))
                    && textWithoutSpaces.Contains(word, StringComparison.Ordinal))))
                yield return languageCode;
    }

    /// <summary>Returns 0 if the text is allowed.</summary>
    public static LocID GetWarningTextId(string text)
    {
        // The list runs the lazy checks once. A character problem takes precedence over an
        // offensive word.
        var problems = FindProblems(text).ToList();
        return problems.Count == 0 ? 0
            : problems.Contains(SpecialCharacterProblem) || problems.Contains(EmojiProblem)
                ? LocIDs.TextInput_SpecialCharacterWarning
            : LocIDs.TextInput_ProfanityWarning;
    }

    [GeneratedRegex(@"\s+")]
    private static partial Regex WhitespacePattern { get; }

    /// <summary>
    /// Includes marks, because Hindi vowel signs are marks and would otherwise split words.
    /// </summary>
    [GeneratedRegex(@"[\p{L}\p{M}]+")]
    private static partial Regex WordPattern { get; }

    /// <summary>
    /// Lets symbols, surrogates and emoji joiners through, so that an emoji is reported only by
    /// EmojiPattern.
    /// </summary>
    [GeneratedRegex(@"[^\p{L}\p{M}\p{N}\p{So}\p{Cs}\u200D\uFE0F '’.,!?&+\-]")]
    private static partial Regex SpecialCharacterPattern { get; }

    /// <summary>
    /// Characters beyond 16 bits appear to the regex as two surrogates. The variation selector FE0F
    /// catches emoji built on ordinary characters, such as keycap digits.
    /// </summary>
    [GeneratedRegex(@"[\p{So}\p{Cs}\uFE0F]")]
    private static partial Regex EmojiPattern { get; }
}
