using System.Globalization;
using LocalisationOverrides;

namespace Korvu.Texts;

// The language in which texts are shown.
public static partial class LocManager
{
    static readonly NumberFormatInfo decimalComma = new() { NumberDecimalSeparator = ",", NumberGroupSeparator = "." };

    public static LocLanguages CurrentLanguage { get; private set; } = LocLanguages.English;

    /// <summary>Shows every label of the open scenes anew. The user interface sets it.</summary>
    public static Action RefreshLabels { get; set; } = () => { };

    /// <summary>Changes the language without remembering it.</summary>
    public static void SetLanguage(LocLanguages _language)
    {
        // The tables bring the stored language with them, which would replace this one if they came later.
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

    /// <summary>A number with two decimals at most, as the player's language writes it.</summary>
    public static string WriteNumber(double _value) =>
        _value.ToString("#,0.##", CurrentLanguage is LocLanguages.German or LocLanguages.Italian or LocLanguages.Spanish
            ? decimalComma : NumberFormatInfo.InvariantInfo);

    /// <summary>The device's language, or English where the game does not speak it.</summary>
    public static LocLanguages GetInstalledLanguage() =>
        LocLanguagesInfo.SystemLangToLocLang.GetValueOrDefault(
            CultureInfo.CurrentUICulture.TwoLetterISOLanguageName, LocLanguages.English);

    static void ApplyStartLanguage()
    {
        var stored = SaveSystem.GetInt(Configuration.SelectedLanguagePlayerPrefsKey, -1);
        SetLanguage(Enum.IsDefined((LocLanguages)stored) ? (LocLanguages)stored : GetInstalledLanguage());
    }
}
