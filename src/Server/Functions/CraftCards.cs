/*
 * Crafts the requested cards for essence. Run adds the cards entry by entry while it sums up their
 * cost, then records the quest progress and takes the whole cost in one payment.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class CraftCards(PlayerStore players, ContentLookup data, TimeProvider time)
    : PlayerFunction<CardCraftingData>(players)
{
    public override int MaxParameterBytes => CardCraftingRequestReader.MaxRequestBytes;

    protected override object? Run(Player player, CardCraftingData request)
    {
        var result = new CraftCardsResultData();
        foreach (var (cardId, amount) in CardCraftingRequestReader.Read(request, data))
        {
            // With a maximum of 3 and one copy owned, 2 more are allowed and 3 are refused. A card
            // listed twice is covered too, because the count includes the copies added by its
            // earlier entry. The cast to long keeps the sum from overflowing.
            if (player.Cards.Count(cardId) + (long)amount > data.Cards[cardId.id].maxCopies)
                throw new Refusal("You have all the copies that a deck can hold.");
            var prices = data.ForgingPrices[data.Cards[cardId.id].cardRarityID];
            result.essenceCost += amount * prices.GetForgingCost(cardId.isGold);
            result.newCards.Add(player.Cards.Add(cardId, amount, data.Cards[cardId.id].baseDisciplineCard,
                time.GetUtcNow().UtcDateTime));
        }
        player.PendingQuestProgress.AddConfirmed(GameEnums.QuestTrackedStat.CardsBuilt, request.TotalCards());
        player.Wallet.Pay(VirtualCurrencies.Essence, result.essenceCost);
        return result;
    }
}
