/*
 * Holds the loaded tables together with lookups by id and name, and offers the helpers that checks
 * use to test a rule. The constructor reads the texts and builds the lookups once, so later tests
 * need no scan for a single row. A broken rule becomes a ContentFault handed to the report
 * callback, and checking goes on, so one run can report many faults. CheckRowsMatchKeys builds on
 * CheckUniqueKeys, and both end in ReportFault like the other tests.
 */
using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>The content that is being checked.</summary>
class ContentUnderCheck
{
    readonly Action<ContentFault> report;

    public ContentFiles Files { get; }
    public List<RowWithLineNumber<TextRow>> Texts { get; }

    /// <summary>Null if the icons are not installed.</summary>
    public IReadOnlySet<string>? IconNames { get; }

    public int DeckSize { get; }

    public Dictionary<int, CardRow> CardsById { get; }

    /// <summary>Each trait and each discipline has a card set with the same name.</summary>
    public Dictionary<string, CardSetRow> CardSetByName { get; }

    public Dictionary<string, TextRow> TextsById { get; }

    public ContentUnderCheck(ContentFiles files, IReadOnlySet<string>? icons, Action<ContentFault> report)
    {
        this.report = report;
        Files = files;
        IconNames = icons;
        Texts = TextsCheck.Read(Path.Combine(files.Folder, "texts", "Loc_Strings.tsv"), report);
        // Without a settings row, FirstOrDefault gives an entry whose Value is null, and a new
        // settings object then supplies its own deck size.
        DeckSize = (files.MatchSettings.FirstOrDefault().Value ?? new()).MaxNumCardsInDeck;
        CardsById = IndexByKey(files.Cards, card => card.id);
        CardSetByName = IndexByKey(files.CardSets, set => set.name);
        TextsById = IndexByKey(Texts, text => text.Id);
    }

    public void ReportFault(FileLine line, string reason) => report(new ContentFault(line, reason));

    public void Require(FileLine line, bool isValid, string reason)
    {
        if (!isValid)
            ReportFault(line, reason);
    }

    public void CheckUniqueKeys<T, TKey>(List<RowWithLineNumber<T>> rows, Func<T, TKey> getKey, string keyName)
        where TKey : notnull
    {
        var linesByKey = new Dictionary<TKey, FileLine>();
        foreach (var (line, row) in rows)
            if (!linesByKey.TryAdd(getKey(row), line))
                ReportFault(line, $"Line {linesByKey[getKey(row)].LineNumber} has the same {keyName}, {getKey(row)}.");
    }

    /// <summary>
    /// Compares in both directions. For the keys 0, 1, 2 and rows 0, 0, 3, it reports the second 0,
    /// then the 3, and finally 1 and 2 as missing.
    /// </summary>
    public void CheckRowsMatchKeys<T, TKey>(string file, List<RowWithLineNumber<T>> rows, Func<T, TKey> getKey,
        IEnumerable<TKey> keys, string keyName)
        where TKey : notnull
    {
        CheckUniqueKeys(rows, getKey, keyName);
        var expectedKeys = keys.ToHashSet();
        foreach (var (line, row) in rows)
            Require(line, expectedKeys.Contains(getKey(row)), $"There is no {keyName} {getKey(row)}.");
        // A missing row has no line to point at, so one fault for the whole file lists all the
        // missing keys.
        var missingKeys = expectedKeys.Except(rows.Select(row => getKey(row.Value))).ToList();
        if (missingKeys.Count > 0)
            ReportFault(new(file), $"There is no row for the {keyName} {string.Join(", ", missingKeys)}.");
    }

    public void CheckTextExists(FileLine line, string id) =>
        Require(line, TextsById.ContainsKey(id), $"There is no text {id}.");

    /// <summary>
    /// If IconNames is null, the lookup yields null and the test falls back to asking only that a
    /// name is given.
    /// </summary>
    public void CheckIconExists(FileLine line, string icon) =>
        Require(line, IconNames?.Contains(icon) ?? icon.Length > 0, $"There is no icon \"{icon}\".");

    public void CheckTraitsExist(FileLine line, Korvu_LocalData look)
    {
        foreach (var category in AttributeTraits.attributes)
        {
            var traitName = look.GetUniqueTraitName(category);
            if (!CardSetByName.TryGetValue(traitName, out var cardSet) || cardSet.kind != CardSetSimpleEnum.Trait
                || cardSet.category != category)
                ReportFault(line, $"There is no {category} \"{traitName}\".");
        }
    }

    public List<RowWithLineNumber<T>> ReadServerTable<T>(string name) =>
        TableFile.Read<T>(Path.Combine(Files.Folder, "server", $"{name}.json"), $"server/{name}.json", report);

    /// <summary>
    /// The rest of the id after the prefix has to parse as a number: with the prefix "Tip_",
    /// "Tip_12" yields 12 and "Tip_12b" is passed over.
    /// </summary>
    public IEnumerable<(int Number, RowWithLineNumber<TextRow> Row)> FindNumberedTexts(string prefix)
    {
        foreach (var row in Texts)
            if (row.Value.Id.StartsWith(prefix) && int.TryParse(row.Value.Id.AsSpan(prefix.Length), out var number))
                yield return (number, row);
    }

    static Dictionary<TKey, T> IndexByKey<T, TKey>(List<RowWithLineNumber<T>> rows, Func<T, TKey> getKey)
        where TKey : notnull
    {
        // The first row with a key wins, and a duplicate doesn't stop the lookup from being built.
        // Reporting duplicates is left to CheckUniqueKeys.
        var rowsByKey = new Dictionary<TKey, T>();
        foreach (var (_, row) in rows)
            rowsByKey.TryAdd(getKey(row), row);
        return rowsByKey;
    }
}
