using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Crafts cards from Essence (a currency), up to the number of copies that a deck can contain.</summary>
public sealed class CraftCards(PlayerStore players, GameData data, TimeProvider time)
    : PlayerFunction<CardCraftingData>(players)
{
    public override int MaxParameterBytes => CardCraftingRequest.MaxBytes;

    protected override object? Run(Player player, CardCraftingData request)
    {
        var result = new CraftCardsResultData();
        foreach (var (card, amount) in CardCraftingRequest.Read(request, data))
        {
            if (player.Cards.Count(card) + (long)amount > data.Cards[card.id].maxCopies)
                throw new Refusal("You have all the copies that a deck can hold.");
            var prices = data.ForgingPrices[data.Cards[card.id].cardRarityID];
            result.essenceCost += amount * prices.GetForgingCost(card.isGold);
            result.newCards.Add(player.Cards.Add(card, amount, data.Cards[card.id].baseDisciplineCard,
                time.GetUtcNow().UtcDateTime));
        }
        player.QuestProgress.AddAccepted(GameEnums.QuestTrackedStat.CardsBuilt, request.TotalCards());
        player.Wallet.Pay(VirtualCurrencies.Essence, result.essenceCost);
        return result;
    }
}
