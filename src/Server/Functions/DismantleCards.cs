using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Turns cards into Essence (a currency). Decks lose the copies that the player no longer has.</summary>
public sealed class DismantleCards(PlayerStore players, GameData data) : PlayerFunction<CardCraftingData>(players)
{
    public override int MaxParameterBytes => CardCraftingRequest.MaxBytes;

    protected override object? Run(Player player, CardCraftingData request)
    {
        var result = new DismantleCardsResultData();
        foreach (var (card, amount) in CardCraftingRequest.Read(request, data))
        {
            player.Cards.Remove(card, amount);
            var prices = data.ForgingPrices[data.Cards[card.id].cardRarityID];
            result.essenceGained += amount * (card.isGold ? prices.burnValueGold : prices.burnValue);
            foreach (var deck in player.Decks.allOwnedDecks)
                LimitCopies(deck, card, player.Cards.Count(card));
        }
        player.Decks.SaveVersion++;
        player.QuestProgress.AddAccepted(GameEnums.QuestTrackedStat.CardsDismantled, request.TotalCards());
        player.Wallet.Earn(VirtualCurrencies.Essence, result.essenceGained);
        return result;
    }

    static void LimitCopies(PlayfabDeck deck, CardID card, int ownedCount)
    {
        foreach (var entry in deck.allCards.Where(entry => entry.id == card))
            entry.amount = Math.Min(entry.amount, ownedCount);
        deck.allCards.RemoveAll(entry => entry.amount == 0);
    }
}
