namespace Korvu.Authoring;

/// <summary>A table of texts. Each row has an id and one cell for each language.</summary>
class TextFile
{
    // Some Hindi letters have a dot. Keyboards write the letter and the dot as two characters, but the font needs them
    // as one. In Unicode, the letters with a dot start at FirstLetterWithDot and have the order of LettersWithoutDot.
    const string LettersWithoutDot = "\u0915\u0916\u0917\u091C\u0921\u0922\u092B\u092F";
    const char Dot = '\u093C', FirstLetterWithDot = '\u0958';

    readonly string path;
    readonly List<string[]> rows;
    readonly Dictionary<string, string[]> byId;

    public TextFile(string path)
    {
        this.path = path;
        rows = [.. File.ReadLines(path).Select(line => CombineDots(line).Split('\t'))];
        if (rows.CountBy(static row => row[0]).FirstOrDefault(static entry => entry.Value > 1).Key is { } duplicate)
            throw new InvalidDataException($"{path}: {duplicate} is there twice.");
        byId = rows.ToDictionary(static row => row[0]);
    }

    public IEnumerable<string> Lines => rows.Select(row => string.Join('\t', row));

    public int LanguageCount => rows[0].Length - 1;

    public string GetLanguageName(int language) => rows[0][language + 1];

    /// <summary>Returns the first of these texts that exists in the language.</summary>
    public string? Find(int language, params ReadOnlySpan<string> ids)
    {
        foreach (var id in ids)
            if (byId.TryGetValue(id, out var row) && row[language + 1] != "")
                return row[language + 1];
        return null;
    }

    public void Set(string id, int language, string text) =>
        (byId.GetValueOrDefault(id) ?? Add(id))[language + 1] = text;

    /// <summary>Adds a row after the last one whose id has the same prefix.</summary>
    string[] Add(string id)
    {
        var prefix = id[..(id.LastIndexOf('_') + 1)];
        var lastIndex = rows.FindLastIndex(row => row[0].StartsWith(prefix, StringComparison.Ordinal));
        var newRow = Enumerable.Repeat("", LanguageCount + 1).ToArray();
        newRow[0] = id;
        rows.Insert(lastIndex < 0 ? rows.Count : lastIndex + 1, newRow);
        return byId[id] = newRow;
    }

    static string CombineDots(string text) =>
        LettersWithoutDot.Index().Aggregate(text, (result, letter) =>
            result.Replace($"{letter.Item}{Dot}", $"{(char)(FirstLetterWithDot + letter.Index)}"));

    public void Save() => File.WriteAllText(path, string.Join('\n', Lines) + "\n");
}
