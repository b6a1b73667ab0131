namespace Korvu.Texts;

/// <summary>Changes the language and saves it. The game uses <c>PNL_Settings</c> instead.</summary>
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
