namespace LocalisationOverrides;

public static class Configuration
{
    /// <summary>File names without folder and extension.</summary>
    public static readonly string[] LocStringsTablesFilePaths = ["Loc_Strings"];

    public const string SelectedLanguagePlayerPrefsKey = "CurrentLanguage";
}
