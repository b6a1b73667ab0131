/*
 * Checks the catalogue and the inventory of cards that the fixture exposes. Each test signs in a
 * player with a small catalogue and some owned stacks, grants or burns copies, and reads the
 * counts back. A stack has a text id of its own and counts standard and gold copies of one card
 * separately. The helpers at the end keep the test data short.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tests.Cards;

namespace Korvu.Game.Tests.PlayerData;

public sealed class CardServiceTests : IDisposable
{
    readonly CardFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void The_catalogue_lists_each_card_in_standard_and_then_in_gold()
    {
        SignIn([CreateCard(10, setId: 1), CreateCard(11, setId: 2)]);
        Assert.Equal([Standard(10), Gold(10), Standard(11), Gold(11)],
            fixture.Cards.catalogCards.allCatalogDataList.Select(entry => entry.id));
        // Both versions of card 11 are expected under its set id 2, and card 10, which is in set
        // 1, must not appear there.
        Assert.Equal([Standard(11), Gold(11)],
            fixture.Cards.catalogCards.catalogBySetsDictionary[2].Select(entry => entry.id));
    }

    [Fact]
    public void Only_cards_in_the_catalogue_are_found()
    {
        SignIn([CreateCard(10), CreateCard(11)]);
        Assert.True(fixture.Cards.GetCard(Gold(10))!.currentId.isGold);
        Assert.Null(fixture.Cards.GetUICardData(Standard(12)));
    }

    [Fact]
    public void Granted_cards_are_added_to_their_stacks()
    {
        SignIn([CreateCard(10), CreateCard(11)], CreateStack("a", 10, standardCount: 1), CreateStack("unknown", 99));
        // Card 99 is not in the catalogue, so its stack is left out although the player owns it.
        Assert.Single(fixture.Cards.inventoryCards.allInventoryDataList);

        fixture.Cards.AddCardsToInventory([CreateStack("a", 10, standardCount: 1, goldCount: 1),
            CreateStack("b", 11, standardCount: 1), CreateStack("c", 99)]);
        // Stack "a" grows from 1 to 1 + 1 = 2 standard copies and gains a gold one, while "b"
        // starts a new stack.
        Assert.Equal((2, 1, 1), (CountOwned(10), CountOwned(10, isGold: true), CountOwned(11)));
        // The grant must also reach the signed-in player's stored data, or the two would disagree.
        // Stack "a" was given first and so has index 0.
        var storedStack = ServerService.User.UserPlayerData.userPlayfabInventoryCardData.allInventoryCards[0];
        Assert.Equal(2, storedStack.countStandard);
    }

    [Fact]
    public void Burnt_cards_are_removed_from_their_stacks()
    {
        SignIn([CreateCard(10), CreateCard(11)], CreateStack("a", 10, standardCount: 1), CreateStack("unknown", 99));
        fixture.Cards.AddCardsToInventory([CreateStack("a", 10, standardCount: 1, goldCount: 1),
            CreateStack("b", 11, standardCount: 1), CreateStack("c", 99)]);

        Burn("a", 10, amount: 2);
        // Both standard copies are gone, but the gold one keeps the stack alive.
        Assert.Equal((0, 1), (CountOwned(10), CountOwned(10, isGold: true)));
        Burn("a", 10, amount: 1, isGold: true);
        // Burning the last copy removes the whole entry. Its stack id then yields -1, while "b"
        // must still lead to card 11.
        Assert.Null(fixture.Cards.GetInventoryCard(10));
        Assert.Equal(-1, fixture.Cards.GetCardID("a"));
        Assert.Equal(11, fixture.Cards.GetCardID("b"));
    }

    [Fact]
    public void A_new_stack_is_copied_into_the_inventory()
    {
        SignIn([CreateCard(10)]);
        var newStack = CreateStack("a", 10, standardCount: 1);
        fixture.Cards.AddCardsToInventory([newStack]);
        fixture.Cards.AddCardsToInventory([CreateStack("a", 10, goldCount: 1)]);
        Assert.Equal((1, 1), (CountOwned(10), CountOwned(10, isGold: true)));
        // The second grant raised the inventory's gold count to 1. The caller's object still has
        // 0, which shows that the inventory holds its own copy.
        Assert.Equal((1, 0), (newStack.countStandard, newStack.countGold));
    }

    [Fact]
    public void A_second_stack_of_a_card_is_ignored_until_the_first_is_empty()
    {
        SignIn([CreateCard(10)], CreateStack("a", 10, standardCount: 1), CreateStack("b", 10, standardCount: 3));
        // Both stacks hold card 10, but only the first counts: 1, not 1 + 3 = 4.
        Assert.Equal(1, CountOwned(10));
        Burn("a", 10, amount: 1);
        Assert.Equal(3, CountOwned(10));
    }

    static CardID Standard(int cardId) => new(cardId, _isGold: false);

    static CardID Gold(int cardId) => new(cardId, _isGold: true);

    static PlayfabCardData CreateCard(int id, int setId = 1) => new() { currentId = id, cardSetID = setId };

    static PlayFabInventoryCardData CreateStack(
        string stackId, int cardId, int standardCount = 0, int goldCount = 0) =>
        new() { itemInstanceId = stackId, itemId = cardId, countStandard = standardCount, countGold = goldCount };

    static void SignIn(List<PlayfabCardData> catalogue, params List<PlayFabInventoryCardData> ownedStacks) =>
        SimulatedPlayer.SignIn(catalogue, ownedStacks);

    int CountOwned(int cardId, bool isGold = false) => fixture.Cards.GetNumOwnedCards(new CardID(cardId, isGold));

    void Burn(string stackId, int cardId, int amount, bool isGold = false) =>
        fixture.Cards.inventoryCards.RemoveCards(
            [new CardIDData(cardId, isGold, stackId, _isBaseDisciplineCard: false)], [amount]);
}
