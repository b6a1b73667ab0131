using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tests.Cards;
using Korvu.Records.Content;

namespace Korvu.Game.Tests.PlayerData;

public sealed class DeckTests : IDisposable
{
    const int CommonCard = 10, LegendaryCard = 11, OpponentCreatureId = 10_000;

    readonly CardFixture fixture = new();

    public DeckTests()
    {
        new AbilityService().InitEssentials();
        new AIMastersService().InitEssentials();
        new Engine.Scenes.SceneObject("Creatures").Add<KorvuService>().InitEssentials();
        SignIn(CreateStack(CommonCard, 5, 1), CreateStack(LegendaryCard, 2, 2));
    }

    public void Dispose() => fixture.Dispose();

    static PlayFabInventoryCardData CreateStack(int id, int standard, int gold) =>
        new() { itemInstanceId = $"{id}", itemId = id, countStandard = standard, countGold = gold };

    static void SignIn(params List<PlayFabInventoryCardData> ownedStacks) => SimulatedPlayer.SignIn(
    [
        new() { currentId = CommonCard, cardRarityID = (int)CardRarityEnum.Common, maxCopies = 2 },
        new() { currentId = LegendaryCard, cardRarityID = (int)CardRarityEnum.Legendary, maxCopies = 1 },
    ], ownedStacks);

    [Fact]
    public void An_automatic_deck_takes_gold_copies_first_and_respects_the_limits()
    {
        var deck = new Deck(1, "Deck", 0);
        deck.AddCards(fixture.Cards.GetPrioritisedCardsToFillDeck(deck)!);
        Assert.Equal([(CommonCard, false, 1), (CommonCard, true, 1), (LegendaryCard, true, 1)],
            deck.cards.Select(card => (card.id.id, card.id.isGold, card.amount)).Order());
        Assert.Empty(fixture.Cards.GetPrioritisedCardsToFillDeck(deck)!);
    }

    [Fact]
    public void Burning_spare_cards_keeps_a_full_set_of_standard_and_of_gold_copies()
    {
        var prices = GameTables.Shipped.CardForging.cardForgingData;
        var common = prices.Find(row => row.cardRarityID == (int)CardRarityEnum.Common)!;
        var legendary = prices.Find(row => row.cardRarityID == (int)CardRarityEnum.Legendary)!;
        var essence = fixture.Cards.GetMassBurnValues(out var burnedPerRarity, out _, out var ids, out var amounts);
        Assert.Equal(3 * common.burnValue + legendary.burnValue + legendary.burnValueGold, essence);
        Assert.Equal([3, 0, 0, 2], burnedPerRarity);
        Assert.Equal([(CommonCard, false, -3), (LegendaryCard, false, -1), (LegendaryCard, true, -1)],
            ids.Zip(amounts, (id, amount) => (id.cardId, id.isGold, amount)));
    }

    [Fact]
    public void A_new_deck_gets_the_lowest_free_id()
    {
        fixture.Cards.userDecks = [new Deck(1, "One", 0), new Deck(2, "Two", 0), new Deck(4, "Four", 0)];
        Assert.Equal(3, fixture.Cards.GetNewDeckID());
        Assert.Equal(5, fixture.Cards.GetNewDeckID([new Deck(3, "Built", 0)]));
    }

    [Fact]
    public void Burning_a_card_names_the_decks_that_would_lose_it()
    {
        fixture.Cards.userDecks = [new Deck(1, "One", 0), new Deck(2, "Two", 0)];
        fixture.Cards.userDecks[1].cards.Add(new DeckEntry(new CardID(CommonCard, true), 1));
        Assert.Equal(["Two"], fixture.Cards.GetAffectedDeckNamesFromBurningCard(new CardID(CommonCard, true), 1));
        Assert.Empty(fixture.Cards.GetAffectedDeckNamesFromBurningCard(new CardID(CommonCard, false), 5));
    }

    [Fact]
    public void Every_master_has_a_name_a_discipline_and_a_full_deck()
    {
        SimulatedPlayer.SignIn();
        var masters = AIMastersService.instance;
        for (var i = 0; i < masters.localSavedMasters.allLocalMasterData.Count; i++)
        {
            Assert.NotEqual("LocID Does Not Exist", KorvuStringGenerator.GetLocID(masters.GetLocalNameID(i)));
            Assert.NotEqual("", masters.GetDisciplineLocalId(i));
            fixture.Cards.GenerateAIDeckFromList(masters.GetMaster(i), OpponentCreatureId);
            Assert.Equal(GameTables.Shipped.MatchSettings.MaxNumCardsInDeck, fixture.Cards.aiDeck!.GetNumCards());
        }
    }

    [Fact]
    public void The_dojo_master_can_be_selected()
    {
        SimulatedPlayer.SignIn();
        var masters = AIMastersService.instance;
        masters.SetSelectedMasterToAIDojoMaster();
        Assert.True(masters.IsDojoMaster(masters.SelectedMaster) && masters.IsSelectedAIDojoMaster());
        Assert.False(masters.IsDojoMaster(0));
    }

    [Fact]
    public void Every_random_opponent_has_a_power_and_a_full_deck()
    {
        SimulatedPlayer.SignIn();
        foreach (var opponent in KorvuService.instance.aiDataList.GetAIDataList)
        {
            fixture.Cards.GenerateRandomAIDeck(opponent, OpponentCreatureId);
            Assert.Equal(GameTables.Shipped.MatchSettings.MaxNumCardsInDeck, fixture.Cards.aiDeck!.GetNumCards());
            Assert.NotEqual(0, fixture.Cards.aiDeck.kavomariPower);
        }
    }

    [Fact]
    public void The_computer_can_copy_the_players_deck_with_one_copy_of_each_card()
    {
        var deck = new Deck(1, "Mine", 0);
        deck.cards.AddRange([new DeckEntry(new CardID(CommonCard, false), 2),
            new DeckEntry(new CardID(LegendaryCard, true), 1)]);
        fixture.Cards.userDecks = [deck];
        fixture.Cards.GenerateAIDeckAsCopyOfPlayer(OpponentCreatureId);
        Assert.Equal([(new CardID(CommonCard, false), 1), (new CardID(LegendaryCard, true), 1)],
            fixture.Cards.aiDeck!.cards.Select(card => (card.id, card.amount)));
    }

    [Fact]
    public void Statistics_are_summed_before_they_are_sent()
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
