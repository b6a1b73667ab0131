using System.Globalization;
using LocalisationOverrides;

namespace Korvu.Texts;

// Stores and changes the language of the game.
public static partial class LocManager
{
    static readonly NumberFormatInfo decimalComma = new() { NumberDecimalSeparator = ",", NumberGroupSeparator = "." };

    public static LocLanguages CurrentLanguage { get; private set; } = LocLanguages.English;

    /// <summary>Updates all visible labels. The user interface sets this action.</summary>
    public static Action RefreshLabels { get; set; } = () => { };

    /// <summary>Changes the language without saving it.</summary>
    public static void SetLanguage(LocLanguages _language)
    {
        // The first use of AllLanguageStrings switches to the saved language, so it must come before the change.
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
    public static string FormatNumber(double _value) =>
        _value.ToString("#,0.##", CurrentLanguage is LocLanguages.German or LocLanguages.Italian or LocLanguages.Spanish
            ? decimalComma : NumberFormatInfo.InvariantInfo);

    /// <summary>The language of the device, or English if the game does not support it.</summary>
    public static LocLanguages GetInstalledLanguage() =>
        LocLanguagesInfo.SystemLangToLocLang.GetValueOrDefault(
            CultureInfo.CurrentUICulture.TwoLetterISOLanguageName, LocLanguages.English);

    static void ApplyStartLanguage()
    {
        var savedLanguage = SaveSystem.GetInt(Configuration.SelectedLanguagePlayerPrefsKey, -1);
        SetLanguage(Enum.IsDefined((LocLanguages)savedLanguage) ? (LocLanguages)savedLanguage : GetInstalledLanguage());
    }
}
