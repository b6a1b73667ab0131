using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tests.Cards;
using Korvu.Records.Content;

namespace Korvu.Game.Tests.PlayerData;

/// <summary>What the collection calculates by itself, before it tells the server.</summary>
public sealed class DeckTests : IDisposable
{
    const int Common = 10, Legend = 11;

    readonly CardTable table = new();

    public DeckTests()
    {
        new AbilityService().InitEssentials();
        new AIMastersService().InitEssentials();
        new Engine.Scenes.SceneObject("Creatures").Add<KorvuService>().InitEssentials();
        SignIn(Stack(Common, 5, 1), Stack(Legend, 2, 2));
    }

    public void Dispose() => table.Dispose();

    static PlayFabInventoryCardData Stack(int id, int standard, int gold) =>
        new() { itemInstanceId = $"{id}", itemId = id, countStandard = standard, countGold = gold };

    static void SignIn(params List<PlayFabInventoryCardData> owned) => ContentPlayer.SignIn(
    [
        new() { currentId = Common, cardRarityID = (int)CardRarityEnum.Common, maxCopies = 2 },
        new() { currentId = Legend, cardRarityID = (int)CardRarityEnum.Legendary, maxCopies = 1 },
    ], owned);

    [Fact]
    public void An_automatic_deck_takes_gold_copies_first_and_no_more_than_it_may()
    {
        var deck = new Deck(1, "Deck", 0);
        deck.AddCards(table.Cards.GetPrioritisedCardsToFillDeck(deck)!);
        Assert.Equal([(Common, false, 1), (Common, true, 1), (Legend, true, 1)],
            deck.cards.Select(line => (line.id.id, line.id.isGold, line.amount)).Order());
        Assert.Empty(table.Cards.GetPrioritisedCardsToFillDeck(deck)!);
    }

    [Fact]
    public void Burning_all_spare_cards_leaves_two_copies_of_each_and_one_of_a_legend()
    {
        var prices = GameTables.Shipped.CardForging.cardForgingData;
        var (common, legend) = (prices.Find(row => row.cardRarityID == 0)!, prices.Find(row => row.cardRarityID == 3)!);
        var essence = table.Cards.GetMassBurnValues(out var burned, out _, out var ids, out var amounts);
        Assert.Equal(3 * common.burnValue + legend.burnValue + legend.burnValueGold, essence);
        Assert.Equal([3, 0, 0, 2], burned);
        Assert.Equal([(Common, false, -3), (Legend, false, -1), (Legend, true, -1)],
            ids.Zip(amounts, (id, amount) => (id.cardId, id.isGold, amount)));
    }

    [Fact]
    public void New_decks_fill_free_numbers_and_the_player_is_told_which_decks_lose_cards()
    {
        table.Cards.userDecks = [new Deck(1, "One", 0), new Deck(2, "Two", 0), new Deck(4, "Four", 0)];
        Assert.Equal(3, table.Cards.GetNewDeckID());
        Assert.Equal(5, table.Cards.GetNewDeckID([new Deck(3, "Built", 0)]));
        table.Cards.userDecks[1].cards.Add(new DeckEntry(new CardID(Common, true), 1));
        Assert.Equal(["Two"], table.Cards.GetAffectedDeckNamesFromBurningCard(new CardID(Common, true), 1));
        Assert.Empty(table.Cards.GetAffectedDeckNamesFromBurningCard(new CardID(Common, false), 5));
    }

    [Fact]
    public void Every_master_has_a_name_a_discipline_and_a_deck_that_can_be_played()
    {
        ContentPlayer.SignIn();
        var masters = AIMastersService.instance;
        for (var i = 0; i < masters.localSavedMasters.allLocalMasterData.Count; i++)
        {
            Assert.NotEqual("LocID Does Not Exist", KorvuStringGenerator.GetLocID(masters.GetLocalNameID(i)));
            Assert.NotEqual("", masters.GetDisciplineLocalId(i));
            table.Cards.GenerateAIDeckFromList(masters.GetMaster(i), 100_000 + i);
            Assert.Equal(GameTables.Shipped.MatchSettings.MaxNumCardsInDeck, table.Cards.aiDeck!.GetNumCards());
        }
        masters.SetSelectedMasterToAIDojoMaster();
        Assert.True(masters.IsDojoMaster(masters.SelectedMaster) && masters.IsSelectedAIDojoMaster());
        Assert.False(masters.IsDojoMaster(0));

        foreach (var opponent in KorvuService.instance.aiDataList.GetAIDataList)
        {
            table.Cards.GenerateRandomAIDeck(opponent, 10_000);
            Assert.Equal(GameTables.Shipped.MatchSettings.MaxNumCardsInDeck, table.Cards.aiDeck!.GetNumCards());
            Assert.NotEqual(0, table.Cards.aiDeck.kavomariPower);
        }
    }

    [Fact]
    public void A_random_opponent_has_one_copy_of_each_card_in_the_players_deck()
    {
        var deck = new Deck(1, "Mine", 0);
        deck.cards.AddRange([new DeckEntry(new CardID(Common, false), 2), new DeckEntry(new CardID(Legend, true), 1)]);
        table.Cards.userDecks = [deck];
        table.Cards.GenerateAIDeckAsCopyOfPlayer(10_000);
        Assert.Equal([(new CardID(Common, false), 1), (new CardID(Legend, true), 1)],
            table.Cards.aiDeck!.cards.Select(line => (line.id, line.amount)));
    }

    [Fact]
    public void Statistics_are_sent_once_and_summed()
    {
        var stats = new LocalStatisticData();
        stats.AddToStat("a", 1, markChanged: true);
        stats.AddToStat("b", 2, markChanged: true);
        stats.AddToStat("a", 3, markChanged: true);
        Assert.Equal([("a", 4), ("b", 2)],
            stats.GetStats(clear: true).Select(stat => (stat.StatisticName, stat.Value)));
        Assert.False(stats.HasChanges());
    }
}
