/*
 * Prepares what a replay needs from one set of tables, and a hash that tells whether two servers
 * would replay alike. MatchRecord stores this hash beside a match's random numbers if
 * MatchesVersion accepts the room's version. Hash and cards are computed on first use and then
 * kept, so the tables must be complete by then.
 */
using System.Security.Cryptography;
using System.Text;
using Korvu.Gameplay;
using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>The rules, cards and settings by which this server replays matches.</summary>
public sealed class GameRules(GameTables tables)
{
    readonly Lazy<string> hash = new(() => ComputeHash(tables));
    /// <summary>
    /// Each row gives two cards: currentId 7 becomes the keys (7, false) and (7, true). A repeated
    /// currentId makes ToDictionary throw.
    /// </summary>
    readonly Lazy<Dictionary<CardID, FullCatalogCard>> cards = new(() => (
        from row in tables.CardRules
        from isGold in new[] { false, true }
        let id = new CardID(row.currentId, isGold)
        let type = tables.CardTypes.allCardTypes.Find(type => type.currentId == row.cardTypeId)
        let card = new Card(row, localData: new(), type) { currentId = id }
        select new FullCatalogCard(id, card, row, localCardData: new())).ToDictionary(card => card.id));

    public GameTables Tables { get; } = tables;

    public MatchTables MatchTables { get; } = new(tables);

    public GameProperties Properties { get; } = new();

    public IReadOnlyDictionary<CardID, FullCatalogCard> Cards => cards.Value;

    /// <summary>A server can replay a match only if the match began on a server with the same hash.</summary>
    public string Hash => hash.Value;

    /// <param name="appVersion">Such as "Prod1.2.5".</param>
    public bool MatchesVersion(string appVersion) =>
        appVersion.EndsWith(typeof(GameState).Assembly.GetName().Version!.ToString(3), StringComparison.Ordinal);

    /// <summary>
    /// An unknown id gives a power with blank data instead of failing.
    /// </summary>
    public RuntimePower CreatePower(int id) =>
        new(id, new() { playfabData = Tables.KorvPowers.playfabData.Find(row => row.korvuPowerID == id) ?? new() });

    static string ComputeHash(GameTables tables)
    {
        var content = RecordJson.Write(tables.CardRules) + RecordJson.Write(tables.KorvPowers.playfabData);
        // This id changes when the rules are compiled from different code, so equal tables alone
        // do not give equal hashes.
        var rulesBuildId = typeof(GameState).Module.ModuleVersionId;
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{rulesBuildId} {content}")));
    }
}
