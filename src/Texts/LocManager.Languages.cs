/*
 * Holds the language in which texts are shown and chooses it at the start. The first load of the
 * tables calls ApplySavedLanguage, which passes the saved or else the installed language to
 * SetLanguage. SetLanguage changes the language only in memory and then calls RefreshLabels;
 * SaveLanguageSelection must be called separately to keep the choice.
 */
using System.Globalization;
using LocalisationOverrides;

namespace Korvu.Texts;

public static partial class LocManager
{
    static readonly NumberFormatInfo decimalCommaFormat =
        new() { NumberDecimalSeparator = ",", NumberGroupSeparator = "." };

    public static LocLanguages CurrentLanguage { get; private set; } = LocLanguages.English;

    /// <summary>Set by the user interface.</summary>
    public static Action RefreshLabels { get; set; } = () => { };

    public static void SetLanguage(LocLanguages _language)
    {
        // Loads the texts now, because loading them later would restore the saved language.
        _ = AllLanguageStrings;
        CurrentLanguage = _language;
        // Comes last, so that labels which look up their texts again get the new language.
        RefreshAllLocalizedText();
    }

    public static void RefreshAllLocalizedText() => RefreshLabels();

    public static void SaveLanguageSelection()
    {
        SaveSystem.SetInt(Configuration.SelectedLanguagePlayerPrefsKey, (int)CurrentLanguage);
        SaveSystem.Save();
    }

    public static bool IsLanguageRightToLeft() => IsLanguageRightToLeft(CurrentLanguage);

    public static bool IsLanguageRightToLeft(LocLanguages _language) =>
        LocLanguagesInfo.RightToLeftLanguages.Contains(_language);

    /// <summary>
    /// For example, 1234.5 becomes 1.234,5 in German and 1,234.5 in English. At most two decimals
    /// are kept.
    /// </summary>
    public static string FormatNumber(double _value) =>
        _value.ToString("#,0.##", CurrentLanguage is LocLanguages.German or LocLanguages.Italian or LocLanguages.Spanish
            ? decimalCommaFormat : NumberFormatInfo.InvariantInfo);

    public static LocLanguages GetInstalledLanguage() =>
        LocLanguagesInfo.SystemLangToLocLang.GetValueOrDefault(
            CultureInfo.CurrentUICulture.TwoLetterISOLanguageName, LocLanguages.English);

    static void ApplySavedLanguage()
    {
        // The default of -1 is not a language, so without a saved choice the installed language is
        // used.
        var savedLanguage = SaveSystem.GetInt(Configuration.SelectedLanguagePlayerPrefsKey, -1);
        SetLanguage(Enum.IsDefined((LocLanguages)savedLanguage) ? (LocLanguages)savedLanguage : GetInstalledLanguage());
    }
}
