using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tests.Cards;

namespace Korvu.Game.Tests.PlayerData;

public sealed class CardServiceTests : IDisposable
{
    readonly CardFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void Every_card_is_listed_first_in_standard_and_then_in_gold()
    {
        SignIn([CreateCard(10, set: 1), CreateCard(11, set: 2)]);

        Assert.Equal([new(10, false), new(10, true), new(11, false), new CardID(11, true)],
            fixture.Cards.catalogCards.allCatalogDataList.Select(entry => entry.id));
        Assert.Equal([new(11, false), new CardID(11, true)],
            fixture.Cards.catalogCards.catalogBySetsDictionary[2].Select(entry => entry.id));
        Assert.True(fixture.Cards.GetCard(new CardID(10, true))!.currentId.isGold);
        Assert.Null(fixture.Cards.GetUICardData(new CardID(12, false)));
    }

    [Fact]
    public void Granted_cards_are_added_to_their_stack_and_burnt_cards_are_removed()
    {
        SignIn([CreateCard(10), CreateCard(11)], CreateStack("a", 10, standard: 1), CreateStack("unknown", 99));
        Assert.Single(fixture.Cards.inventoryCards.allInventoryDataList);

        fixture.Cards.AddCardsToInventory([CreateStack("a", 10, standard: 1, gold: 1),
            CreateStack("b", 11, standard: 1), CreateStack("c", 99)]);
        Assert.Equal((2, 1, 1), (CountOwned(10), CountOwned(10, isGold: true), CountOwned(11)));
        // The record that the server sent is updated too.
        Assert.Equal(2,
            ServerService.User.UserPlayerData.userPlayfabInventoryCardData.allInventoryCards[0].countStandard);

        Burn("a", 10, amount: 2);
        Assert.Equal((0, 1), (CountOwned(10), CountOwned(10, isGold: true)));
        Burn("a", 10, amount: 1, isGold: true);
        Assert.Null(fixture.Cards.GetInventoryCard(10));
        Assert.Equal(-1, fixture.Cards.GetCardID("a"));
        Assert.Equal(11, fixture.Cards.GetCardID("b"));
    }

    /// <summary>A pack can contain a card in standard and in gold. These are two rewards, but one stack.</summary>
    [Fact]
    public void A_granted_reward_does_not_change_when_its_stack_grows()
    {
        SignIn([CreateCard(10)]);
        var (standardReward, goldReward) = (CreateStack("a", 10, standard: 1), CreateStack("a", 10, gold: 1));
        fixture.Cards.AddCardsToInventory([standardReward]);
        fixture.Cards.AddCardsToInventory([goldReward]);
        Assert.Equal((1, 1), (CountOwned(10), CountOwned(10, isGold: true)));
        Assert.Equal((1, 0), (standardReward.countStandard, standardReward.countGold));
    }

    [Fact]
    public void A_second_stack_of_a_card_is_used_after_the_first_is_empty()
    {
        SignIn([CreateCard(10)], CreateStack("a", 10, standard: 1), CreateStack("b", 10, standard: 3));
        Assert.Equal(1, CountOwned(10));
        Burn("a", 10, amount: 1);
        Assert.Equal(3, CountOwned(10));
    }

    static PlayfabCardData CreateCard(int id, int set = 1) => new() { currentId = id, cardSetID = set };

    static PlayFabInventoryCardData CreateStack(string stackId, int cardId, int standard = 0, int gold = 0) =>
        new() { itemInstanceId = stackId, itemId = cardId, countStandard = standard, countGold = gold };

    static void SignIn(List<PlayfabCardData> catalogue, params List<PlayFabInventoryCardData> ownedStacks) =>
        SimulatedPlayer.SignIn(catalogue, ownedStacks);

    int CountOwned(int cardId, bool isGold = false) => fixture.Cards.GetNumOwnedCards(new CardID(cardId, isGold));

    void Burn(string stackId, int cardId, int amount, bool isGold = false) =>
        fixture.Cards.inventoryCards.RemoveCards([new CardIDData(cardId, isGold, stackId, false)], [amount]);
}
