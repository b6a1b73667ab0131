using Korvu.Realtime;
using Korvu.Server.Content;
using Korvu.Server.Players;
using Newtonsoft.Json.Linq;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>
/// Checks whether a player owns the cards, the power and the card back with which he registers for a match.
/// </summary>
public sealed class OwnershipCheck(PlayerStore players, ContentLookup data)
{
    public async Task<bool> OwnsDeckAsync(string playerId, object? registration, NetworkObject playerObject) =>
        registration is object?[] and [int, bool, object?[] deck, int powerId, int cardBackId]
        && playerObject.Data is [object?[] and [int korvuId, _, int shownPowerId, int shownCardBackId]]
        // The opponent sees the power and the card back of the network object, not those of the registration.
        && (powerId, cardBackId) == (shownPowerId, shownCardBackId)
        && ReadCards(deck) is { } cards
        && await players.ReadAsync(playerId) is var player
        && player.Cards.ContainsAll(cards)
        && (player.OwnedKorvu.Find(korvuId)?.kavomariAttributes.Any(trait => data.FindPowerId(trait) == powerId)
            ?? cards.Count == 0)
        && GetCardBackIds(player).Contains(cardBackId);

    static List<CardID>? ReadCards(object?[] deck)
    {
        var cards = deck.Select(static entry =>
            entry is object?[] and [int id, bool isGold] ? new CardID(id, isGold) : (CardID?)null).ToList();
        return cards.Contains(null) ? null : cards.ConvertAll(static card => card!.Value);
    }

    IEnumerable<int> GetCardBackIds(Player player) => player.FreeCardBacks.allNonPurchasedCardBacks.Concat(
        from item in player.Items.Items
        where item.ItemClass == catalogItemClass_cardBackKey && data.Catalogues["Shop"].ContainsKey(item.ItemId)
        select data.Catalogues["Shop"][item.ItemId].CustomData.Value<int>(itemCustomData_cardBackIDKey));
}
