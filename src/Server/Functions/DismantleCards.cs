/*
 * Turns cards into essence. For each entry, Run removes the copies, adds up their value and has
 * LimitCopies adjust the player's decks. After the last entry, it raises the decks' SaveVersion,
 * records the quest progress and pays the essence in one sum.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class DismantleCards(PlayerStore players, ContentLookup data) : PlayerFunction<CardCraftingData>(players)
{
    public override int MaxParameterBytes => CardCraftingRequestReader.MaxRequestBytes;

    protected override object? Run(Player player, CardCraftingData request)
    {
        var result = new DismantleCardsResultData();
        foreach (var (cardId, amount) in CardCraftingRequestReader.Read(request, data))
        {
            player.Cards.Remove(cardId, amount);
            var prices = data.ForgingPrices[data.Cards[cardId.id].cardRarityID];
            result.essenceGained += amount * (cardId.isGold ? prices.burnValueGold : prices.burnValue);
            // This must follow the removal, because the decks are limited to the copies that
            // remain.
            foreach (var deck in player.Decks.allOwnedDecks)
                LimitCopies(deck, cardId, player.Cards.Count(cardId));
        }
        player.Decks.SaveVersion++;
        player.PendingQuestProgress.AddConfirmed(
            GameEnums.QuestTrackedStat.CardsDismantled, request.TotalCards());
        player.Wallet.Earn(VirtualCurrencies.Essence, result.essenceGained);
        return result;
    }

    /// <summary>
    /// Keeps a deck from holding more copies than the player owns: of 3 copies in the deck, 1 stays
    /// if one is owned. If none is owned, the amount becomes 0 and the entry is removed.
    /// </summary>
    static void LimitCopies(PlayfabDeck deck, CardID cardId, int ownedCount)
    {
        foreach (var entry in deck.allCards.Where(entry => entry.id == cardId))
            entry.amount = Math.Min(entry.amount, ownedCount);
        deck.allCards.RemoveAll(entry => entry.amount == 0);
    }
}
