using Korvu.Realtime;
using Korvu.Server.Content;
using Korvu.Server.Players;
using Newtonsoft.Json.Linq;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>
/// Checks whether a player owns what he brings to a match. The referee, who is a player too, cannot see it.
/// </summary>
public sealed class Belongings(PlayerStore players, GameData data)
{
    /// <summary>
    /// Whether the cards, the power and the card back of a registration belong to the player, and are those that his
    /// figure has shown to the others.
    /// </summary>
    public async Task<bool> CoverAsync(string playerId, object? registration, NetworkObject figure) =>
        registration is object?[] and [int, bool, object?[] deck, int power, int cardBack]
        && figure.Data is [object?[] and [int creature, _, int shownPower, int shownCardBack]]
        && (power, cardBack) == (shownPower, shownCardBack)
        && ReadCards(deck) is { } cards
        && await players.ReadAsync(playerId) is var player
        && player.Cards.Include(cards)
        // Somebody without a creature may come without cards.
        && (player.Creatures.Find(creature)?.kavomariAttributes.Any(trait => data.PowerOf(trait) == power)
            ?? cards.Count == 0)
        && CardBacksOf(player).Contains(cardBack);

    static List<CardID>? ReadCards(object?[] deck)
    {
        var cards = deck.Select(static entry =>
            entry is object?[] and [int id, bool isGold] ? new CardID(id, isGold) : (CardID?)null).ToList();
        return cards.Contains(null) ? null : cards.ConvertAll(static card => card!.Value);
    }

    IEnumerable<int> CardBacksOf(Player player) => player.FreeCardBacks.allNonPurchasedCardBacks.Concat(
        from item in player.Items.Items
        where item.ItemClass == catalogItemClass_cardBackKey && data.Catalogues["Shop"].ContainsKey(item.ItemId)
        select data.Catalogues["Shop"][item.ItemId].CustomData.Value<int>(itemCustomData_cardBackIDKey));
}
