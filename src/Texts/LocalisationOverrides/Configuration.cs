namespace LocalisationOverrides;

public static class Configuration
{
    /// <summary>The names of the string tables. Texts are looked up in this order.</summary>
    public static readonly string[] LocStringsTablesFilePaths = ["Loc_Strings"];

    public const string SelectedLanguagePlayerPrefsKey = "CurrentLanguage";
}
