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
    readonly Lazy<string> edition = new(() => Describe(tables));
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
    /// Identifies the rules and cards. A server with another edition than the one that began a match cannot follow it.
    /// </summary>
    public string Edition => edition.Value;

    /// <summary>Whether players with this version of the game have the same rules.</summary>
    public bool AreThoseOf(string appVersion) =>
        appVersion.EndsWith(typeof(GameState).Assembly.GetName().Version!.ToString(3), StringComparison.Ordinal);

    public RuntimePower PowerOf(int id) =>
        new(id, new() { playfabData = Tables.KorvPowers.playfabData.Find(row => row.korvuPowerID == id) ?? new() });

    static string Describe(GameTables tables)
    {
        var content = RecordJson.Write(tables.CardCatalogue) + RecordJson.Write(tables.KorvPowers.playfabData);
        var rules = typeof(GameState).Module.ModuleVersionId;
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{rules} {content}")));
    }
}
