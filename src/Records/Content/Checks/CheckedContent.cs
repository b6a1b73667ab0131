using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>The content for all checks: its rows, look-up tables for them, and methods to report errors.</summary>
class CheckedContent
{
    readonly Action<ContentFault> report;

    public ContentFiles Files { get; }
    public List<Row<TextRow>> Texts { get; }

    /// <summary>The names of all icons. Null if the icons are not installed.</summary>
    public IReadOnlySet<string>? Icons { get; }

    /// <summary>The number of cards in a full deck.</summary>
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

    public void Fault(FileLine at, string reason) => report(new ContentFault(at, reason));

    public void Check(FileLine at, bool isSound, string reason)
    {
        if (!isSound)
            Fault(at, reason);
    }

    public void Unique<T, TKey>(List<Row<T>> rows, Func<T, TKey> keyOf, string what) where TKey : notnull
    {
        var seen = new Dictionary<TKey, FileLine>();
        foreach (var (at, row) in rows)
            if (!seen.TryAdd(keyOf(row), at))
                Fault(at, $"Line {seen[keyOf(row)].Line} has the same {what}, {keyOf(row)}.");
    }

    /// <summary>Checks that the table has exactly one row for each key.</summary>
    public void Exactly<T, TKey>(string file, List<Row<T>> rows, Func<T, TKey> keyOf,
        IEnumerable<TKey> keys, string what)
        where TKey : notnull
    {
        Unique(rows, keyOf, what);
        var wanted = keys.ToHashSet();
        foreach (var (at, row) in rows)
            Check(at, wanted.Contains(keyOf(row)), $"There is no {what} {keyOf(row)}.");
        wanted.ExceptWith(rows.Select(row => keyOf(row.Value)));
        if (wanted.Count > 0)
            Fault(new(file), $"There is no row for the {what} {string.Join(", ", wanted)}.");
    }

    public void TextExists(FileLine at, string id) => Check(at, TextById.ContainsKey(id), $"There is no text {id}.");

    public void IconExists(FileLine at, string icon) =>
        Check(at, Icons?.Contains(icon) ?? icon.Length > 0, $"There is no icon \"{icon}\".");

    /// <summary>Checks that the creature's six traits exist, each in its category.</summary>
    public void TraitsExist(FileLine at, Korvu_LocalData look)
    {
        foreach (var category in AttributeTraits.attributes)
        {
            var trait = look.GetUniqueTraitName(category);
            if (!SetByName.TryGetValue(trait, out var set) || set.kind != CardSetSimpleEnum.Trait
                || set.category != category)
                Fault(at, $"There is no {category} \"{trait}\".");
        }
    }

    /// <summary>Reads a table that only the server uses.</summary>
    public List<Row<T>> ServerTable<T>(string name) =>
        TableFile.Read<T>(Path.Combine(Files.Folder, "server", $"{name}.json"), $"server/{name}.json", report);

    /// <summary>All texts whose ids consist of this prefix and a number, such as "CardNameID_1".</summary>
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
