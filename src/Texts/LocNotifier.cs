namespace Korvu.Texts;

/// <summary>
/// Switches to the next language and saves it. Currently unused: <c>PNL_Settings</c> changes the language.
/// </summary>
public static class LocNotifier
{
    public static void ChangeToNextLanguage() => ChangeLanguage(true);

    public static void ChangeToPreviousLanguage() => ChangeLanguage(false);

    public static void ChangeLanguage(bool increase) =>
        ChangeLanguage((int)LocManager.CurrentLanguage + (increase ? 1 : -1));

    public static void ChangeLanguage(int a_language)
    {
        var count = Enum.GetValues<LocLanguages>().Length;
        LocManager.SetLanguage((LocLanguages)(a_language >= count ? 0 : a_language < 0 ? count - 1 : a_language));
        LocManager.SaveLanguageSelection();
    }
}
