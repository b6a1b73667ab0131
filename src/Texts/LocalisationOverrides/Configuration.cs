namespace LocalisationOverrides;

public static class Configuration
{
    /// <summary>The string tables in search order.</summary>
    public static readonly string[] LocStringsTablesFilePaths = ["Loc_Strings"];

    public const string SelectedLanguagePlayerPrefsKey = "CurrentLanguage";
}
