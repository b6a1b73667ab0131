namespace LocalisationOverrides;

public static class Configuration
{
    /// <summary>The string tables, in the order in which they are searched.</summary>
    public static readonly string[] LocStringsTablesFilePaths = ["Loc_Strings"];

    public const string SelectedLanguagePlayerPrefsKey = "CurrentLanguage";
}
