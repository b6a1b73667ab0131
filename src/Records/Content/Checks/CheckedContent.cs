using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>What every check works with: the rows, quick ways to find them, and the place for faults.</summary>
class CheckedContent
{
    readonly Action<ContentFault> report;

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

    public void Fault(Place at, string reason) => report(new ContentFault(at, reason));

    public void Check(Place at, bool isSound, string reason)
    {
        if (!isSound)
            Fault(at, reason);
    }

    public void Unique<T, TKey>(List<Row<T>> rows, Func<T, TKey> keyOf, string what) where TKey : notnull
    {
        var seen = new Dictionary<TKey, Place>();
        foreach (var (at, row) in rows)
            if (!seen.TryAdd(keyOf(row), at))
                Fault(at, $"Line {seen[keyOf(row)].Line} has the same {what}, {keyOf(row)}.");
    }

    /// <summary>The table has one row for each of the keys, and no other.</summary>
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

    public void TextExists(Place at, string id) => Check(at, TextById.ContainsKey(id), $"There is no text {id}.");

    public void IconExists(Place at, string icon) =>
        Check(at, Icons?.Contains(icon) ?? icon.Length > 0, $"There is no icon \"{icon}\".");

    /// <summary>The six traits name sets of their categories.</summary>
    public void TraitsExist(Place at, Korvu_LocalData look)
    {
        foreach (var category in AttributeTraits.attributes)
        {
            var trait = look.GetUniqueTraitName(category);
            if (!SetByName.TryGetValue(trait, out var set) || set.kind != CardSetSimpleEnum.Trait
                || set.category != category)
                Fault(at, $"There is no {category} \"{trait}\".");
        }
    }

    /// <summary>Reads a table that the game never loads.</summary>
    public List<Row<T>> ServerTable<T>(string name) =>
        TableFile.Read<T>(Path.Combine(Files.Folder, "server", $"{name}.json"), $"server/{name}.json", report);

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
