/*
 * Steps through the languages or picks one by number, and both applies and saves the choice.
 */
namespace Korvu.Texts;

/// <summary>Currently unused.</summary>
public static class LocNotifier
{
    public static void ChangeToNextLanguage() => ChangeLanguage(increase: true);

    public static void ChangeToPreviousLanguage() => ChangeLanguage(increase: false);

    public static void ChangeLanguage(bool increase) =>
        ChangeLanguage((int)LocManager.CurrentLanguage + (increase ? 1 : -1));

    /// <summary>
    /// Wraps around at both ends: with 10 languages, 10 becomes 0 and -1 becomes 9. This needs enum
    /// values that run from 0 without gaps.
    /// </summary>
    public static void ChangeLanguage(int a_language)
    {
        var languageCount = Enum.GetValues<LocLanguages>().Length;
        LocManager.SetLanguage((LocLanguages)
            (a_language >= languageCount ? 0 : a_language < 0 ? languageCount - 1 : a_language));
        LocManager.SaveLanguageSelection();
    }
}
