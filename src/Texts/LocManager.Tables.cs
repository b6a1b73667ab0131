/*
 * Reads the string tables and finds the row of a text id. The first use of AllLanguageStrings
 * takes the tables from defaultTables and applies the saved language, while RuntimeInitialise
 * replaces them with the given files. Loading a table also sets locLanguageCellIndexIds from its
 * header, and LanguageStrings.Get uses these to pick the cell of a language. Row numbers count the
 * header as row 0 and leave out skipped lines, so loading, GetRows and the row ids must agree on
 * what a row is.
 */
using Korvu.Records.Content;
using LocalisationOverrides;

namespace Korvu.Texts;

// Loads the string tables, which have one row per text and one column per language.
public static partial class LocManager
{
    const string LocStringsTableFullFileName = "Loc_Strings.csv";

    static readonly LocIDsToRowIDsInterpreter locIDsToRowIDsInterpreter = new();

    /// <summary>The column of each language.</summary>
    static readonly int[] locLanguageCellIndexIds = new int[Enum.GetValues<LocLanguages>().Length];

    /// <summary>
    /// Lazy runs ReadDefaultTables only once, even if PreloadTables and the main thread ask at the
    /// same time; the later one waits.
    /// </summary>
    static readonly Lazy<LanguageStrings[]?[]> defaultTables = new(ReadDefaultTables);
    static LanguageStrings[]?[]? allLanguageStrings;

    public static int LocTablesCount { get; } = TableNames.Length;

    public static LanguageStrings[]?[] AllLanguageStrings
    {
        get
        {
            if (allLanguageStrings is null)
            {
                // ApplySavedLanguage uses AllLanguageStrings, so the field must be set first.
                allLanguageStrings = defaultTables.Value;
                ApplySavedLanguage();
            }
            return allLanguageStrings;
        }
    }

    static string[] TableNames => Configuration.LocStringsTablesFilePaths;

    /// <summary>Can be called on any thread.</summary>
    public static void PreloadTables() => _ = (defaultTables.Value, LocIdsHelper.HashToRowsDictionaryReferences);

    public static void RuntimeInitialise(IReadOnlyList<LocTextAsset> _locStringsCSVFiles)
    {
        // Because the field is set before ApplySavedLanguage runs, the getter of
        // AllLanguageStrings does not load the default tables over these.
        allLanguageStrings = new LanguageStrings[_locStringsCSVFiles.Count][];
        for (var i = 0; i < _locStringsCSVFiles.Count; i++)
        {
            locIDsToRowIDsInterpreter.ParseLocStringsFile(i, _locStringsCSVFiles[i]);
            allLanguageStrings[i] = LoadLanguageStringsFromLocTable(_locStringsCSVFiles[i]);
        }
        ApplySavedLanguage();
    }

    public static LanguageStrings[] LoadLanguageStringsFromLocTable(LocTextAsset _textAsset)
    {
        var lines = SplitLines(_textAsset.text);
        var languageCount = locLanguageCellIndexIds.Length;
        var headerHasAllLanguages = true;
        var rows = new List<LanguageStrings>(lines.Length);
        for (var i = 0; i < lines.Length; i++)
        {
            if (!IsRow(lines[i]))
                continue;
            // Drops everything up to the first tab, so that the cells hold only languages and
            // English is cells[0]. A line without a tab is kept whole, since IndexOf gives -1 and
            // the range then starts at 0.
            var cells = lines[i][(lines[i].IndexOf('\t') + 1)..].Split('\t');
            // If the header itself has too few columns, short rows are not reported.
            if (i == 0)
                headerHasAllLanguages = cells.Length >= languageCount;
            else if (headerHasAllLanguages && cells.Length < languageCount)
                Debug.Error($"Error parsing '{_textAsset.name}.csv' line {i}: Incorrect number of columns "
                    + $"(has {cells.Length}, expected {languageCount})\n{lines[i]}");
            // A line is a row, so a cell writes a line break as a backslash and an n.
            for (var column = 0; column < cells.Length; column++)
                cells[column] = cells[column].Replace("\\n", "\n");
            rows.Add(new LanguageStrings(cells));
        }

        if (rows.Count > 0)
            SetLanguageColumns(rows[0].strings);
        return [.. rows];
    }

    internal static IEnumerable<string> GetRows(string tableText) => SplitLines(tableText).Where(IsRow);

    static string[] SplitLines(string tableText) => tableText.Replace("\r\n", "\n").Split('\n');

    /// <summary>A line with a single space is an empty row. All other blank lines are skipped.</summary>
    static bool IsRow(string line) => line == " " || !string.IsNullOrWhiteSpace(line);

    /// <summary>
    /// The columns are shared by all tables and each load overwrites them, so all tables need the
    /// same column order.
    /// </summary>
    static void SetLanguageColumns(string[] header)
    {
        foreach (var language in Enum.GetValues<LocLanguages>())
        {
            // English is column 0 whatever the header calls it. Other languages are matched by
            // their enum names, ignoring case.
            var column = language == LocLanguages.English
                ? 0
                : Array.FindIndex(header, cell => cell.Equals(language.ToString(), StringComparison.OrdinalIgnoreCase));
            if (column < 0)
                Debug.Error($"Could not find \"{language}\" in the Localisation Strings file. "
                    + $"Did you rename this language? Please ensure both it and the entry in {nameof(LocLanguages)} "
                    + "match up. Defaulting to English text for this language.");
            // A language that was not found has column -1, which becomes 0 and so shows English.
            locLanguageCellIndexIds[(int)language] = Math.Max(column, 0);
        }
    }

    static LanguageStrings[]?[] ReadDefaultTables() => [.. TableNames.Select(static (name, i) =>
    {
        var path = Path.Combine(ContentFiles.DefaultFolder, "texts", $"{name}.tsv");
        if (!File.Exists(path))
            throw new FileNotFoundException($"Could not open Loc Table file Resources/{name}: "
                + $"it has to be a text file at {path}, and may have to be imported again.", path);
        var table = new LocTextAsset(name, File.ReadAllText(path));
        if (ContentFiles.UsesRepositoryFiles)
            locIDsToRowIDsInterpreter.ParseLocStringsFile(i, table);
        return LoadLanguageStringsFromLocTable(table);
    })];

    /// <summary>
    /// Looks first in locIDsToRowIDsInterpreter and then in the rows from the build. The empty text
    /// gives row 0, which FindText turns into an empty string. After a result of false the indexes
    /// must not be used, because tableIndex is then LocTablesCount.
    /// </summary>
    static bool TryFindRow(int textId, out int tableIndex, out int rowIndex)
    {
        (tableIndex, rowIndex) = (0, 0);
        if (textId == LocIDs.Empty_Loc_String)
            return true;
        // In the repository, texts may have moved to other rows since the build. AllLanguageStrings loads the tables,
        // which updates locIDsToRowIDsInterpreter.
        if (ContentFiles.UsesRepositoryFiles)
            _ = AllLanguageStrings;
        if (locIDsToRowIDsInterpreter.TryGetRowID(textId, out tableIndex, out rowIndex))
            return true;
        for (tableIndex = 0; tableIndex < LocTablesCount; tableIndex++)
            if (LocIdsHelper.HashToRowsDictionaryReferences[tableIndex].TryGetValue(textId, out rowIndex))
                return true;
        return false;
    }

    /// <summary>A text in all languages.</summary>
    public class LanguageStrings(string[] strings)
    {
        public string[] strings = strings;

        /// <summary>
        /// A row can have fewer cells than there are languages. A missing cell gives an empty
        /// string, which FindText reports as NoTextFoundForLanguage.
        /// </summary>
        public string Get(LocLanguages language) =>
            strings.ElementAtOrDefault(locLanguageCellIndexIds[(int)language]) ?? "";
    }
}
