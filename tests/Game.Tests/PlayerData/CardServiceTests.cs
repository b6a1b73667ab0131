using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tests.Cards;

namespace Korvu.Game.Tests.PlayerData;

public sealed class CardServiceTests : IDisposable
{
    readonly CardTable table = new();

    public void Dispose() => table.Dispose();

    [Fact]
    public void Every_card_is_listed_twice_standard_before_gold()
    {
        SignIn([Card(10, set: 1), Card(11, set: 2)]);

        Assert.Equal([new(10, false), new(10, true), new(11, false), new CardID(11, true)],
            table.Cards.catalogCards.allCatalogDataList.Select(entry => entry.id));
        Assert.Equal([new(11, false), new CardID(11, true)],
            table.Cards.catalogCards.catalogBySetsDictionary[2].Select(entry => entry.id));
        Assert.True(table.Cards.GetCard(new CardID(10, true))!.currentId.isGold);
        Assert.Null(table.Cards.GetUICardData(new CardID(12, false)));
    }

    [Fact]
    public void Granted_cards_join_the_existing_stack_and_burnt_ones_leave_it()
    {
        SignIn([Card(10), Card(11)], Stack("a", 10, standard: 1), Stack("unknown", 99));
        Assert.Single(table.Cards.inventoryCards.allInventoryDataList);

        table.Cards.AddCardsToInventory([Stack("a", 10, standard: 1, gold: 1),
            Stack("b", 11, standard: 1), Stack("c", 99)]);
        Assert.Equal((2, 1, 1), (Owned(10), Owned(10, gold: true), Owned(11)));
        // The server's own record is updated too.
        Assert.Equal(2,
            ServerService.User.UserPlayerData.userPlayfabInventoryCardData.allInventoryCards[0].countStandard);

        Burn("a", 10, amount: 2);
        Assert.Equal((0, 1), (Owned(10), Owned(10, gold: true)));
        Burn("a", 10, amount: 1, gold: true);
        Assert.Null(table.Cards.GetInventoryCard(10));
        Assert.Equal(-1, table.Cards.GetCardID("a"));
        Assert.Equal(11, table.Cards.GetCardID("b"));
    }

    /// <summary>A single pack may contain a new card in both versions, each as a reward of its own.</summary>
    [Fact]
    public void A_granted_reward_does_not_change_when_its_stack_grows()
    {
        SignIn([Card(10)]);
        var (plain, gold) = (Stack("a", 10, standard: 1), Stack("a", 10, gold: 1));
        table.Cards.AddCardsToInventory([plain]);
        table.Cards.AddCardsToInventory([gold]);
        Assert.Equal((1, 1), (Owned(10), Owned(10, gold: true)));
        Assert.Equal((1, 0), (plain.countStandard, plain.countGold));
    }

    [Fact]
    public void A_second_stack_of_a_card_is_used_after_the_first_is_empty()
    {
        SignIn([Card(10)], Stack("a", 10, standard: 1), Stack("b", 10, standard: 3));
        Assert.Equal(1, Owned(10));
        Burn("a", 10, amount: 1);
        Assert.Equal(3, Owned(10));
    }

    static PlayfabCardData Card(int id, int set = 1) => new() { currentId = id, cardSetID = set };

    static PlayFabInventoryCardData Stack(string name, int id, int standard = 0, int gold = 0) =>
        new() { itemInstanceId = name, itemId = id, countStandard = standard, countGold = gold };

    static void SignIn(List<PlayfabCardData> catalogue, params List<PlayFabInventoryCardData> owned) =>
        ContentPlayer.SignIn(catalogue, owned);

    int Owned(int id, bool gold = false) => table.Cards.GetNumOwnedCards(new CardID(id, gold));

    void Burn(string stack, int id, int amount, bool gold = false) =>
        table.Cards.inventoryCards.RemoveCards([new CardIDData(id, gold, stack, false)], [amount]);
}
