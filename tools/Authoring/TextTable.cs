namespace Korvu.Authoring;

/// <summary>A table of texts. Each row has an id and a text in each language.</summary>
class TextTable
{
    // Each of these Hindi letters also exists as one character with a dot. Those characters start at
    // FirstLetterWithDot and have the same order.
    const string LettersWithoutDot = "\u0915\u0916\u0917\u091C\u0921\u0922\u092B\u092F";
    const char CombiningDot = '\u093C', FirstLetterWithDot = '\u0958';

    readonly string path;
    readonly List<string[]> rows;
    readonly Dictionary<string, string[]> rowsById;

    public TextTable(string path)
    {
        this.path = path;
        rows = [.. File.ReadLines(path).Select(line => CombineLettersWithDots(line).Split('\t'))];
        if (rows.CountBy(static row => row[0]).FirstOrDefault(static entry => entry.Value > 1).Key is { } duplicateId)
            throw new InvalidDataException($"{path}: {duplicateId} is there twice.");
        rowsById = rows.ToDictionary(static row => row[0]);
    }

    public IEnumerable<string> Lines => rows.Select(row => string.Join('\t', row));

    public int LanguageCount => rows[0].Length - 1;

    public string GetLanguageName(int languageIndex) => rows[0][languageIndex + 1];

    /// <summary>Returns the text of the first of these ids that has a text in the language.</summary>
    public string? Find(int languageIndex, params ReadOnlySpan<string> ids)
    {
        foreach (var id in ids)
            if (rowsById.TryGetValue(id, out var row) && row[languageIndex + 1] != "")
                return row[languageIndex + 1];
        return null;
    }

    public void Set(string id, int languageIndex, string text) =>
        (rowsById.GetValueOrDefault(id) ?? AddRow(id))[languageIndex + 1] = text;

    string[] AddRow(string id)
    {
        var prefix = id[..(id.LastIndexOf('_') + 1)];
        var lastIndexWithPrefix = rows.FindLastIndex(row => row[0].StartsWith(prefix, StringComparison.Ordinal));
        var newRow = Enumerable.Repeat("", LanguageCount + 1).ToArray();
        newRow[0] = id;
        rows.Insert(lastIndexWithPrefix < 0 ? rows.Count : lastIndexWithPrefix + 1, newRow);
        return rowsById[id] = newRow;
    }

    /// <summary>The font needs a Hindi letter and its dot as one character.</summary>
    static string CombineLettersWithDots(string text) =>
        LettersWithoutDot.Index().Aggregate(text, (result, letter) =>
            result.Replace($"{letter.Item}{CombiningDot}", $"{(char)(FirstLetterWithDot + letter.Index)}"));

    public void Save() => File.WriteAllText(path, string.Join('\n', Lines) + "\n");
}
