/*
 * Exercises crafting and dismantling cards, saving decks and opening packs against one test server
 * that the class shares. Each test creates its own player, so balances, cards and decks do not mix
 * between tests. A test calls server functions by name and then reads currency, cards or decks
 * back to see what was really stored. Card ids and forging prices come from the running server's
 * content, while limits and pack sizes are written out as expected values.
 */
using Korvu.Server.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class CardTests(TestServer server) : IClassFixture<TestServer>
{
    /// <summary>
    /// Resolved from the running server's services, so expected prices follow the content that the
    /// server itself has loaded.
    /// </summary>
    ContentLookup GameData => server.Host.Services.GetRequiredService<ContentLookup>();

    [Fact]
    public async Task Cards_can_be_crafted_for_Essence_up_to_the_maximum_number_of_copies()
    {
        var player = await server.NewPlayerAsync();
        var (commonCardId, legendaryCardId) =
            (FindCardId(GameEnums.CardRarityEnum.Common), FindCardId(GameEnums.CardRarityEnum.Legendary));
        await player.GrantAsync(VirtualCurrencies.Essence, 10_000);
        // Read after the grant, so that the later checks compare differences and do not depend on
        // what a new player starts with.
        var essenceBefore = await player.GetBalanceAsync(VirtualCurrencies.Essence);

        // The same card appears in two rows because a row describes either standard or gold
        // copies, not both.
        var craftResult = await player.CallFunctionAsync<CraftCardsResultData>("CraftCards",
            CreateRequest((commonCardId, IsGold: false, Amount: 1), (commonCardId, IsGold: true, Amount: 2),
                (legendaryCardId, IsGold: false, Amount: 1)));

        // The price table is indexed by rarity: 0 is common and 3 is legendary here, and the
        // dismantling test uses 1 for rare.
        var (commonPrices, legendaryPrices) = (GameData.ForgingPrices[0], GameData.ForgingPrices[3]);
        Assert.Equal(
            commonPrices.forgingCost + (2 * commonPrices.forgingCostGold) + legendaryPrices.forgingCost,
            craftResult.essenceCost);
        Assert.Equal(essenceBefore - craftResult.essenceCost, await player.GetBalanceAsync(VirtualCurrencies.Essence));
        // Each result row counts only what its request row added, in the order of the request. The
        // stored row for the common card merges the first two into (1, 2).
        Assert.Equal([(1, 0), (0, 2), (1, 0)], craftResult.newCards.Select(row => (row.countStandard, row.countGold)));
        Assert.Equal((1, 2), await CountCopiesAsync(player, commonCardId));
        // The standard and the gold copies of a card are one item.
        Assert.Equal(craftResult.newCards[0].itemInstanceId, craftResult.newCards[1].itemInstanceId);

        // A player can craft up to two standard and two gold copies, or one of each if the card is legendary.
        await player.AssertRefusedAsync("CraftCards", CreateRequest((commonCardId, IsGold: false, 2)));
        // One standard copy is already owned, so even a single further one exceeds the legendary
        // limit.
        await player.AssertRefusedAsync("CraftCards", CreateRequest((legendaryCardId, IsGold: false, 1)));
        // The refused requests must not have cost anything, so the balance still reflects only the
        // first crafting.
        Assert.Equal(essenceBefore - craftResult.essenceCost, await player.GetBalanceAsync(VirtualCurrencies.Essence));
    }

    /// <summary>
    /// Two decks may count on the same copies: with two owned, deck 1 uses both and deck 2 uses
    /// one. Dismantling one copy cuts deck 1 from 2 to 1 and leaves deck 2 at 1. Dismantling the
    /// second removes the rare card from both decks, while the basic card stays.
    /// </summary>
    [Fact]
    public async Task After_dismantling_no_deck_holds_more_copies_than_are_left()
    {
        var player = await server.NewPlayerAsync();
        // The decks must name a Korvu that the player owns, and the basic card looked up below
        // needs a player who already has cards.
        var korvuId = await player.CreateKorvuAsync();
        var rareCardId = FindCardId(GameEnums.CardRarityEnum.Rare);
        await player.GrantAsync(VirtualCurrencies.Essence, 1000);
        await player.CallFunctionAsync<CraftCardsResultData>("CraftCards",
            CreateRequest((rareCardId, IsGold: false, 2)));
        var basicCardId = await FindBasicCardIdAsync(player);
        // The rare card is placed first because the check after the first dismantling reads
        // allCards[0].
        PlayfabDeck CreateDeck(int deckId, int rareCount) =>
            new()
            {
                DeckID = deckId, kavomariID = korvuId,
                allCards = [new(new(rareCardId, _isGold: false), rareCount), new(new(basicCardId, _isGold: false), 1)],
            };
        await player.CallAndGetResultAsync("UpdateDecksData",
            new List<PlayfabDeck> { CreateDeck(deckId: 1, rareCount: 2), CreateDeck(deckId: 2, rareCount: 1) });

        var oneRareCard = CreateRequest((rareCardId, IsGold: false, 1));
        var dismantleResult = await player.CallFunctionAsync<DismantleCardsResultData>("DismantleCards", oneRareCard);
        Assert.Equal(GameData.ForgingPrices[1].burnValue, dismantleResult.essenceGained);
        Assert.Equal([1, 1], (await ReadDecksAsync(player)).Select(deck => deck.allCards[0].amount));

        await player.CallFunctionAsync<DismantleCardsResultData>("DismantleCards", oneRareCard);
        // Assert.Single shows that the entry for the rare card is gone altogether, not kept with
        // an amount of zero.
        Assert.All(await ReadDecksAsync(player),
            deck => Assert.Equal(basicCardId, Assert.Single(deck.allCards).id.id));
    }

    [Fact]
    public async Task Basic_cards_and_cards_that_are_already_dismantled_cannot_be_dismantled()
    {
        var player = await server.NewPlayerAsync();
        await player.CreateKorvuAsync();
        await player.GrantAsync(VirtualCurrencies.Essence, 1000);
        // Crafting and dismantling take the same request shape, so one object serves for all three
        // calls.
        var oneRareCard = CreateRequest((FindCardId(GameEnums.CardRarityEnum.Rare), IsGold: false, 1));
        await player.CallFunctionAsync<CraftCardsResultData>("CraftCards", oneRareCard);
        await player.CallFunctionAsync<DismantleCardsResultData>("DismantleCards", oneRareCard);

        await player.AssertRefusedAsync("DismantleCards", oneRareCard);
        await player.AssertRefusedAsync("DismantleCards",
            CreateRequest((await FindBasicCardIdAsync(player), IsGold: false, 1)));
    }

    /// <summary>
    /// Each accepted save raises the stored version by one. The first save sends version 0 and
    /// makes it 1, so a second save with version 0 is outdated. Its refusal carries version 1 and
    /// deck 1, and a retry built on that version succeeds.
    /// </summary>
    [Fact]
    public async Task The_refusal_of_an_outdated_list_of_decks_contains_the_current_list()
    {
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync();
        UserDecksOwnedData CreateDecks(int version, int[] deckIds) =>
            new()
            {
                SaveVersion = version,
                allOwnedDecks = [.. deckIds.Select(id => new PlayfabDeck { DeckID = id, kavomariID = korvuId })],
            };

        Assert.Equal(ResultsType.Success,
            (await player.CallAndGetResultAsync("UpdateDecksData", CreateDecks(version: 0, deckIds: [1]))).results);
        var refusal = await player.CallAndGetResultAsync("UpdateDecksData", CreateDecks(version: 0, deckIds: [2]));
        Assert.Equal(ResultsType.Failed, refusal.results);
        var currentDecks = RecordJson.Read<UserDecksOwnedData>(refusal.returningData);
        Assert.Equal((1, 1), (currentDecks.SaveVersion, currentDecks.allOwnedDecks.Single().DeckID));
        Assert.Equal(ResultsType.Success,
            (await player.CallAndGetResultAsync("UpdateDecksData",
                CreateDecks(currentDecks.SaveVersion, deckIds: [1, 2]))).results);
    }

    /// <summary>
    /// Each row pairs a description with a function that builds the decks, because the ids of the
    /// Korvu and the card are known only once the test has created its player.
    /// </summary>
    public static TheoryData<string, Func<int, int, PlayfabDeck[]>> BadDecks => new()
    {
        { "a Korvu of someone else", (korvuId, cardId) => [new() { DeckID = 1, kavomariID = korvuId + 1 }] },
        { "two decks with the same id", (korvuId, cardId) =>
            [new() { DeckID = 1, kavomariID = korvuId }, new() { DeckID = 1, kavomariID = korvuId }] },
        { "three copies where two are allowed",
            (korvuId, cardId) => [new()
            {
                // Two standard copies and one gold copy add up to three of the same card, although
                // neither row alone exceeds two.
                DeckID = 1, kavomariID = korvuId,
                allCards = [new(new(cardId, _isGold: false), 2), new(new(cardId, _isGold: true), 1)],
            }] },
        { "a gold copy that is not owned",
            (korvuId, cardId) =>
                [new() { DeckID = 1, kavomariID = korvuId, allCards = [new(new(cardId, _isGold: true), 1)] }] },
        { "a negative amount", (korvuId, cardId) =>
            [new() { DeckID = 1, kavomariID = korvuId, allCards = [new(new(cardId, _isGold: false), -1)] }] },
    };

    /// <summary>
    /// Delegates cannot be serialized for test discovery, so the rows are enumerated only when the
    /// test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(BadDecks), DisableDiscoveryEnumeration = true)]
    public async Task Only_decks_without_a_mistake_are_accepted(
        string mistake, Func<int, int, PlayfabDeck[]> createDecks)
    {
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync();
        var cardId = (await player.ReadCardsAsync()).allInventoryCards[0].itemId;

        await player.AssertRefusedAsync("UpdateDecksData", createDecks(korvuId, cardId));
        // Assert.True is used for its message, which names the mistake whose decks were wrongly
        // stored.
        Assert.True((await ReadDecksAsync(player)).Count == 0, mistake);

        // The same player then saves a correct deck, which shows that the refusal was due to the
        // mistake and not to the account. A deck without cards is acceptable.
        var validDeckResult = await player.CallAndGetResultAsync("UpdateDecksData",
            new UserDecksOwnedData { allOwnedDecks = [new() { DeckID = 1, kavomariID = korvuId }] });
        Assert.Equal(ResultsType.Success, validDeckResult.results);
    }

    [Fact]
    public async Task A_new_player_can_open_exactly_two_packs_of_five_cards()
    {
        var player = await server.NewPlayerAsync();

        var rewards = await player.CallFunctionAsync<List<RewardData>>("OpenCardPack",
            new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 2 });

        Assert.Equal(10, rewards.Count);
        // Duplicates share one row, so the copies are added up instead of counting rows. The total
        // is exactly the ten cards from the packs, so a new player owns none beforehand.
        Assert.Equal(10,
            (await player.ReadCardsAsync()).allInventoryCards.Sum(row => row.countStandard + row.countGold));
        await player.AssertRefusedAsync("OpenCardPack",
            new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 });
    }

    /// <summary>
    /// Takes the first standard card of the rarity, and throws if the content has none.
    /// </summary>
    int FindCardId(GameEnums.CardRarityEnum rarity) =>
        GameData.GetCollectibleCards((int)rarity, isGold: false)[0].currentId;

    /// <summary>
    /// Throws if the player has no basic card, so callers create a Korvu first.
    /// </summary>
    static async Task<int> FindBasicCardIdAsync(TestPlayer player) =>
        (await player.ReadCardsAsync()).allInventoryCards.First(row => row._isBaseDisciplineCard).itemId;

    /// <summary>
    /// Single also checks that standard and gold copies share one row, since it throws if the card
    /// has two.
    /// </summary>
    static async Task<(int Standard, int Gold)> CountCopiesAsync(TestPlayer player, int cardId)
    {
        var row = (await player.ReadCardsAsync()).allInventoryCards.Single(row => row.itemId == cardId);
        return (row.countStandard, row.countGold);
    }

    static async Task<List<PlayfabDeck>> ReadDecksAsync(TestPlayer player) =>
        (await player.ReadAsync<UserDecksOwnedData>(UserDataKeys.OwnedDecksKey)).allOwnedDecks;

    /// <summary>
    /// Splits the rows into parallel lists, where the same position in each list describes one
    /// card. For example, (7, false, 1) and (7, true, 2) become cardIds [7, 7], isGolds [false,
    /// true] and cardAmounts [1, 2].
    /// </summary>
    static CardCraftingData CreateRequest(params (int Id, bool IsGold, int Amount)[] cards) => new()
    {
        cardIds = [.. cards.Select(card => card.Id)],
        // The server ignores these ids.
        cardInstanceIds = [.. cards.Select(_ => "")],
        isGolds = [.. cards.Select(card => card.IsGold)],
        cardAmounts = [.. cards.Select(card => card.Amount)],
    };
}
