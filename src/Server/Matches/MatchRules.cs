using System.Security.Cryptography;
using System.Text;
using Korvu.Gameplay;
using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>The rules, cards and settings by which this server replays matches.</summary>
public sealed class MatchRules(GameTables tables)
{
    readonly Lazy<string> hash = new(() => ComputeHash(tables));
    readonly Lazy<Dictionary<CardID, FullCatalogCard>> cards = new(() => (
        from row in tables.CardCatalogue
        from isGold in new[] { false, true }
        let id = new CardID(row.currentId, isGold)
        let type = tables.CardTypes.allCardTypes.Find(type => type.currentId == row.cardTypeId)
        let card = new Card(row, new(), type) { currentId = id }
        select new FullCatalogCard(id, card, row, new())).ToDictionary(card => card.id));

    public GameTables Tables { get; } = tables;

    public MatchTables MatchTables { get; } = new(tables);

    public GameProperties Properties { get; } = new();

    public IReadOnlyDictionary<CardID, FullCatalogCard> Cards => cards.Value;

    /// <summary>
    /// A hash of the rules and cards. A server can only replay a match that was started with the same hash.
    /// </summary>
    public string Hash => hash.Value;

    /// <summary>Whether a game of this version uses the same rules as this server.</summary>
    public bool AreUsedBy(string appVersion) =>
        appVersion.EndsWith(typeof(GameState).Assembly.GetName().Version!.ToString(3), StringComparison.Ordinal);

    public RuntimePower CreatePower(int id) =>
        new(id, new() { playfabData = Tables.KorvPowers.playfabData.Find(row => row.korvuPowerID == id) ?? new() });

    static string ComputeHash(GameTables tables)
    {
        var content = RecordJson.Write(tables.CardCatalogue) + RecordJson.Write(tables.KorvPowers.playfabData);
        var rules = typeof(GameState).Module.ModuleVersionId;
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{rules} {content}")));
    }
}
