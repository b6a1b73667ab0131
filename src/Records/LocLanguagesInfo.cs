/*
 * Links two-letter language codes to the game's languages.
 */
namespace Korvu.Records;

public static class LocLanguagesInfo
{
    /// <summary>
    /// Keys are case-sensitive, and indexing with an unlisted code such as "fr" throws, so look
    /// codes up with TryGetValue.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, LocLanguages> SystemLangToLocLang =
        new Dictionary<string, LocLanguages>
        {
            ["en"] = LocLanguages.English,
            ["de"] = LocLanguages.German,
            ["it"] = LocLanguages.Italian,
            ["es"] = LocLanguages.Spanish,
            ["hi"] = LocLanguages.Hindi,
        };

    public static readonly IReadOnlyList<LocLanguages> RightToLeftLanguages = [];
}
