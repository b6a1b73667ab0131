/*
 * Checks the rules around decks: filling them, burning cards that they may need, choosing ids and
 * generating the computer's decks, with one test of player statistics besides. The constructor
 * initialises the services and then signs in a player who owns a common and a legendary card, with
 * limits of 2 and 1 copies per deck. Tests of masters and random opponents sign in again with the
 * default data, because two such cards can't fill a deck. Generated decks are read from the
 * fixture's aiDeck, which the next generation replaces.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tests.Cards;
using Korvu.Records.Content;

namespace Korvu.Game.Tests.PlayerData;

public sealed class DeckTests : IDisposable
{
    const int CommonCardId = 10, LegendaryCardId = 11, OpponentKorvuId = 10_000;

    readonly CardFixture fixture = new();

    public DeckTests()
    {
        new AbilityService().InitEssentials();
        new AIMastersService().InitEssentials();
        // KorvuService is a component, so it has to be added to a scene object instead of being
        // created directly.
        new Engine.Scenes.SceneObject("Creatures").Add<KorvuService>().InitEssentials();
        SimulatedPlayer.SignIn(
        [
            new() { currentId = CommonCardId, cardRarityID = (int)CardRarityEnum.Common, maxCopies = 2 },
            new() { currentId = LegendaryCardId, cardRarityID = (int)CardRarityEnum.Legendary, maxCopies = 1 },
        ],
        [
            new() { itemInstanceId = "common", itemId = CommonCardId, countStandard = 5, countGold = 1 },
            new() { itemInstanceId = "legendary", itemId = LegendaryCardId, countStandard = 2, countGold = 2 },
        ]);
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void Filling_a_deck_respects_the_limit_of_each_card_and_prefers_gold_copies()
    {
        var deck = new Deck(1, "Deck", _korvuID: 0);
        deck.AddCards(fixture.Cards.GetPrioritisedCardsToFillDeck(deck)!);
        // The common card may occur twice, but only one gold copy is owned, so a standard one
        // fills the second place. The legendary card is limited to one copy, and the gold one
        // wins. Sorting makes the result independent of the order in the deck.
        Assert.Equal([(CommonCardId, false, 1), (CommonCardId, true, 1), (LegendaryCardId, true, 1)],
            deck.cards.Select(entry => (entry.id.id, entry.id.isGold, entry.amount)).Order());
        // With both limits reached there is nothing left to add, and the result is an empty list,
        // not null.
        Assert.Empty(fixture.Cards.GetPrioritisedCardsToFillDeck(deck)!);
    }

    [Fact]
    public void Burning_spare_copies_counts_standard_and_gold_copies_separately()
    {
        var prices = GameTables.Shipped.CardForging.cardForgingData;
        var common = prices.Find(row => row.cardRarityID == (int)CardRarityEnum.Common)!;
        var legendary = prices.Find(row => row.cardRarityID == (int)CardRarityEnum.Legendary)!;
        var gainedEssence = fixture.Cards.GetMassBurnValues(
            out var burnedCountByRarity, out _, out var cardIds, out var copyCountChanges);
        // Of 5 standard common copies 2 are kept and 3 burnt, and the single gold one is within
        // the limit. The legendary card has 2 of each kind and a limit of 1, so one standard and
        // one gold copy go.
        Assert.Equal(3 * common.burnValue + legendary.burnValue + legendary.burnValueGold, gainedEssence);
        // One count per rarity: 3 common copies come first and 2 legendary ones last.
        Assert.Equal([3, 0, 0, 2], burnedCountByRarity);
        // The two lists run in parallel, and burnt copies appear as negative changes.
        Assert.Equal([(CommonCardId, false, -3), (LegendaryCardId, false, -1), (LegendaryCardId, true, -1)],
            cardIds.Zip(copyCountChanges, (id, change) => (id.cardId, id.isGold, change)));
    }

    [Fact]
    public void A_new_deck_gets_the_lowest_free_id()
    {
        fixture.Cards.userDecks =
        [
            new Deck(1, "One", _korvuID: 0), new Deck(2, "Two", _korvuID: 0), new Deck(4, "Four", _korvuID: 0),
        ];
        // Ids 1, 2 and 4 are taken, so the gap at 3 is used. If a deck still being built holds 3
        // as well, the next free id is 5.
        Assert.Equal(3, fixture.Cards.GetNewDeckID());
        Assert.Equal(5, fixture.Cards.GetNewDeckID(localDeckbuildingDecks: [new Deck(3, "Built", _korvuID: 0)]));
    }

    [Fact]
    public void Burning_a_card_affects_only_decks_that_need_it()
    {
        fixture.Cards.userDecks = [new Deck(1, "One", _korvuID: 0), new Deck(2, "Two", _korvuID: 0)];
        fixture.Cards.userDecks[1].cards.Add(new DeckEntry(new CardID(CommonCardId, _isGold: true), 1));
        // Only one gold copy is owned, so burning it leaves deck "Two" short. Deck "One" is empty
        // and needs nothing.
        Assert.Equal(["Two"], fixture.Cards.GetAffectedDeckNamesFromBurningCard(
            new CardID(CommonCardId, _isGold: true), numBurned: 1));
        // Even burning all 5 standard copies affects no deck, because the gold copy in "Two" is a
        // different entry.
        Assert.Empty(fixture.Cards.GetAffectedDeckNamesFromBurningCard(
            new CardID(CommonCardId, _isGold: false), numBurned: 5));
    }

    [Fact]
    public void Every_master_has_a_name_a_discipline_and_a_full_deck()
    {
        SimulatedPlayer.SignIn();
        var masters = AIMastersService.instance;
        for (var masterIndex = 0; masterIndex < masters.localSavedMasters.allLocalMasterData.Count; masterIndex++)
        {
            // This is the text that a missing id would produce, so any other result shows that the
            // name exists.
            Assert.NotEqual("LocID Does Not Exist",
                KorvuStringGenerator.GetLocID(masters.GetLocalNameID(masterIndex)));
            Assert.NotEqual("", masters.GetDisciplineLocalId(masterIndex));
            fixture.Cards.GenerateAIDeckFromList(masters.GetMaster(masterIndex), OpponentKorvuId);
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
        // Index 0 is a different master, which shows that IsDojoMaster doesn't simply accept every
        // index.
        Assert.False(masters.IsDojoMaster(0));
    }

    [Fact]
    public void Every_random_opponent_has_a_power_and_a_full_deck()
    {
        SimulatedPlayer.SignIn();
        foreach (var opponent in KorvuService.instance.aiDataList.GetAIDataList)
        {
            fixture.Cards.GenerateRandomAIDeck(opponent, OpponentKorvuId);
            Assert.Equal(GameTables.Shipped.MatchSettings.MaxNumCardsInDeck, fixture.Cards.aiDeck!.GetNumCards());
            // A power of 0 counts as having none.
            Assert.NotEqual(0, fixture.Cards.aiDeck.kavomariPower);
        }
    }

    [Fact]
    public void The_computers_copy_of_the_players_deck_contains_each_card_only_once()
    {
        var deck = new Deck(1, "Mine", _korvuID: 0);
        var (commonCard, legendaryCard) =
            (new CardID(CommonCardId, _isGold: false), new CardID(LegendaryCardId, _isGold: true));
        deck.cards.AddRange([new DeckEntry(commonCard, 2), new DeckEntry(legendaryCard, 1)]);
        fixture.Cards.userDecks = [deck];
        fixture.Cards.GenerateAIDeckAsCopyOfPlayer(OpponentKorvuId);
        // The two common copies shrink to one, while the ids keep their standard or gold kind.
        Assert.Equal([(commonCard, 1), (legendaryCard, 1)],
            fixture.Cards.aiDeck!.cards.Select(entry => (entry.id, entry.amount)));
    }

    [Fact]
    public void Additions_to_a_player_statistic_are_summed_and_sent_only_once()
    {
        var stats = new LocalStatisticData();
        stats.AddToStat("a", 1, markChanged: true);
        stats.AddToStat("b", 2, markChanged: true);
        stats.AddToStat("a", 3, markChanged: true);
        // The additions to "a" give 1 + 3 = 4, in the place where "a" was first added. Reading
        // with clear set also resets the pending changes, so a second sending would have nothing
        // to send.
        Assert.Equal([("a", 4), ("b", 2)],
            stats.GetStats(clear: true).Select(stat => (stat.StatisticName, stat.Value)));
        Assert.False(stats.HasChanges());
    }
}
