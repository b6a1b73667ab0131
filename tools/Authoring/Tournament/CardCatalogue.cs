/*
 * Builds every card once from the content tables and hands out the same instances on each lookup,
 * while powers are created anew per call. Card ids must be unique, or construction throws.
 */
using Korvu.Gameplay;
using Korvu.Records.Backend;
using Korvu.Records.Content;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Prepares the cards and powers of the game for simulated matches.</summary>
class CardCatalogue(GameTables content)
{
    readonly Dictionary<int, FullCatalogCard> cards =
        content.CardRules.ToDictionary(record => record.currentId, record =>
        {
            var type = content.CardTypes.allCardTypes.Find(cardType => cardType.currentId == record.cardTypeId);
            var localData = new LocalCardData();
            var id = new PlayfabDataClasses.CardID(record.currentId, _isGold: false);
            return new FullCatalogCard(id, new Card(record, localData, type), record, localData);
        });

    public int ManaCoinId { get; } = content.MatchSettings.ManaCoinCardID;

    public MatchTables Tables { get; } = new(content);

    /// <summary>
    /// Returns null for an unknown id, whereas GetCost throws.
    /// </summary>
    public FullCatalogCard? Find(int id) => cards.GetValueOrDefault(id);

    public int GetCost(int id) => cards[id].card.manaCost;

    public RuntimePower CreatePower(KorvPower power)
    {
        // The enum's number must match korvuPowerID. The exclamation mark checks nothing, so a
        // power without a row gets null data here.
        var data = content.KorvPowers.playfabData.Find(row => row.korvuPowerID == (int)power)!;
        return new((int)power, new() { playfabData = data });
    }
}
