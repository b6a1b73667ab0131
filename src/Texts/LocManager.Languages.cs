using System.Globalization;
using LocalisationOverrides;

namespace Korvu.Texts;

// The current language.
public static partial class LocManager
{
    static readonly NumberFormatInfo decimalComma = new() { NumberDecimalSeparator = ",", NumberGroupSeparator = "." };

    public static LocLanguages CurrentLanguage { get; private set; } = LocLanguages.English;

    /// <summary>Updates all visible labels. The user interface sets this action.</summary>
    public static Action RefreshLabels { get; set; } = () => { };

    /// <summary>Changes the language without saving it.</summary>
    public static void SetLanguage(LocLanguages _language)
    {
        // Loading the tables also loads the saved language, so it must happen before the language is changed.
        _ = AllLanguageStrings;
        CurrentLanguage = _language;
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

    /// <summary>Formats a number with up to two decimals in the player's language.</summary>
    public static string WriteNumber(double _value) =>
        _value.ToString("#,0.##", CurrentLanguage is LocLanguages.German or LocLanguages.Italian or LocLanguages.Spanish
            ? decimalComma : NumberFormatInfo.InvariantInfo);

    /// <summary>The language of the device, or English if the game does not support it.</summary>
    public static LocLanguages GetInstalledLanguage() =>
        LocLanguagesInfo.SystemLangToLocLang.GetValueOrDefault(
            CultureInfo.CurrentUICulture.TwoLetterISOLanguageName, LocLanguages.English);

    static void ApplyStartLanguage()
    {
        var stored = SaveSystem.GetInt(Configuration.SelectedLanguagePlayerPrefsKey, -1);
        SetLanguage(Enum.IsDefined((LocLanguages)stored) ? (LocLanguages)stored : GetInstalledLanguage());
    }
}
