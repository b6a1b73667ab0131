using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>What every check works with: the rows, quick ways to find them, and the place for faults.</summary>
class CheckedContent
{
    readonly Action<ContentFault> report;
    readonly HashSet<string> serverTables = [];

    public ContentFiles Files { get; }
    public List<Row<TextRow>> Texts { get; }

    /// <summary>Names of all icons, or nothing when the check runs where the art is not.</summary>
    public IReadOnlySet<string>? Icons { get; }

    /// <summary>Cards in a full deck.</summary>
    public int DeckSize { get; }

    public Dictionary<int, CardRow> CardById { get; }
    public Dictionary<string, CardSetRow> SetByName { get; }
    public Dictionary<string, TextRow> TextById { get; }

    public CheckedContent(ContentFiles files, IReadOnlySet<string>? icons, Action<ContentFault> report)
    {
        this.report = report;
        Files = files;
        Icons = icons;
        Texts = TextsCheck.Read(Path.Combine(files.Folder, "texts", "Loc_Strings.tsv"), report);
        DeckSize = (files.MatchSettings.FirstOrDefault().Value ?? new()).MaxNumCardsInDeck;
        CardById = First(files.Cards, card => card.id);
        SetByName = First(files.CardSets, set => set.name);
        TextById = First(Texts, text => text.Id);
    }

    public void Report(string file, int line, string reason) => report(new ContentFault(file, line, reason));

    public void Fault(string table, int line, string reason) =>
        Report($"{(serverTables.Contains(table) ? "server" : "tables")}/{table}.json", line, reason);

    /// <summary>Reads a table that the game never loads.</summary>
    public List<Row<T>> ServerTable<T>(string table)
    {
        serverTables.Add(table);
        return TableFile.Read<T>(Path.Combine(Files.Folder, "server", $"{table}.json"), $"server/{table}.json", report);
    }

    public void FaultUnless(bool sound, string table, int line, string reason)
    {
        if (!sound)
            Fault(table, line, reason);
    }

    public void Unique<T, TKey>(string table, List<Row<T>> rows, Func<T, TKey> keyOf, string what) where TKey : notnull
    {
        var seen = new Dictionary<TKey, int>();
        foreach (var (line, row) in rows)
            if (!seen.TryAdd(keyOf(row), line))
                Fault(table, line, $"Line {seen[keyOf(row)]} has the same {what}, {keyOf(row)}.");
    }

    /// <summary>The table has one row for each of the keys, and no other.</summary>
    public void Exactly<T, TKey>(string table, List<Row<T>> rows, Func<T, TKey> keyOf, IEnumerable<TKey> keys, string what) where TKey : notnull
    {
        Unique(table, rows, keyOf, what);
        var wanted = keys.ToHashSet();
        foreach (var (line, row) in rows)
            FaultUnless(wanted.Contains(keyOf(row)), table, line, $"There is no {what} {keyOf(row)}.");
        wanted.ExceptWith(rows.Select(row => keyOf(row.Value)));
        if (wanted.Count > 0)
            Fault(table, 0, $"There is no row for the {what} {string.Join(", ", wanted)}.");
    }

    public void TextExists(string table, int line, string id) =>
        FaultUnless(TextById.ContainsKey(id), table, line, $"There is no text {id}.");

    public void IconExists(string table, int line, string icon)
    {
        if (icon.Length == 0)
            Fault(table, line, "It has no icon.");
        else if (Icons?.Contains(icon) == false)
            Fault(table, line, $"There is no icon \"{icon}\".");
    }

    /// <summary>The six traits name sets of their categories.</summary>
    public void TraitsExist(string table, int line, Func<string, string> traitOf)
    {
        foreach (var category in Tables.AttributeTraits.attributes)
        {
            var trait = traitOf(category);
            FaultUnless(SetByName.TryGetValue(trait, out var set) && set.kind == CardSetSimpleEnum.Trait && set.category == category,
                table, line, $"There is no {category} \"{trait}\".");
        }
    }

    /// <summary>The texts of a family, such as "CardNameID_", by the numbers in their ids.</summary>
    public IEnumerable<(int Number, Row<TextRow> Row)> Family(string prefix)
    {
        foreach (var row in Texts)
            if (row.Value.Id.StartsWith(prefix) && int.TryParse(row.Value.Id.AsSpan(prefix.Length), out var number))
                yield return (number, row);
    }

    static Dictionary<TKey, T> First<T, TKey>(List<Row<T>> rows, Func<T, TKey> keyOf) where TKey : notnull
    {
        var found = new Dictionary<TKey, T>();
        foreach (var (_, row) in rows)
            found.TryAdd(keyOf(row), row);
        return found;
    }
}
