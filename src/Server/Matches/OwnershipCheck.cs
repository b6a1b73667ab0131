using Korvu.Realtime;
using Korvu.Server.Content;
using Korvu.Server.Players;
using Newtonsoft.Json.Linq;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>
/// Checks whether a player owns the cards, the creature's power and the card back with which he registers for a match.
/// The server does this, because the referee of the match runs in one player's game.
/// </summary>
public sealed class OwnershipCheck(PlayerStore players, GameData data)
{
    /// <summary>
    /// Whether the player owns everything in his registration. The power and the card back must also be those of his
    /// network object, which the opponent sees.
    /// </summary>
    public async Task<bool> OwnsAllAsync(string playerId, object? registration, NetworkObject playerObject) =>
        registration is object?[] and [int, bool, object?[] deck, int powerId, int cardBackId]
        && playerObject.Data is [object?[] and [int creatureId, _, int shownPowerId, int shownCardBackId]]
        && (powerId, cardBackId) == (shownPowerId, shownCardBackId)
        && ReadCards(deck) is { } cards
        && await players.ReadAsync(playerId) is var player
        && player.Cards.ContainsAll(cards)
        // A player without a creature may only play without cards.
        && (player.Creatures.Find(creatureId)?.kavomariAttributes.Any(trait => data.FindPowerId(trait) == powerId)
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
