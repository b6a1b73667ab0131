using Korvu.Server.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class CardTests(TestServer server) : IClassFixture<TestServer>
{
    GameData Data => server.Game.Services.GetRequiredService<GameData>();

    [Fact]
    public async Task Crafting_costs_what_the_tables_say_and_stops_at_a_full_set()
    {
        var player = await server.NewPlayerAsync();
        var (card, legendary) =
            (FindCard(GameEnums.CardRarityEnum.Common), FindCard(GameEnums.CardRarityEnum.Legendary));
        await player.GrantAsync(VirtualCurrencies.Essence, 10_000);
        var before = await player.GetBalanceAsync(VirtualCurrencies.Essence);

        var crafted = await player.RunAsync<CraftCardsResultData>("CraftCards",
            CreateOrder((card, false, 1), (card, true, 2), (legendary, false, 1)));

        var (common, best) = (Data.Forging[0], Data.Forging[3]);
        Assert.Equal(common.forgingCost + (2 * common.forgingCostGold) + best.forgingCost, crafted.essenceCost);
        Assert.Equal(before - crafted.essenceCost, await player.GetBalanceAsync(VirtualCurrencies.Essence));
        // The answer contains only the new cards. The game adds them to the ones it knows.
        Assert.Equal([(1, 0), (0, 2), (1, 0)], crafted.newCards.Select(row => (row.countStandard, row.countGold)));
        Assert.Equal((1, 2), await CountAsync(player, card));
        Assert.Equal(crafted.newCards[0].itemInstanceId, crafted.newCards[1].itemInstanceId);

        await player.AssertRefusedAsync("CraftCards", CreateOrder((card, false, 2)));
        await player.AssertRefusedAsync("CraftCards", CreateOrder((legendary, false, 1)));
        Assert.Equal(before - crafted.essenceCost, await player.GetBalanceAsync(VirtualCurrencies.Essence));
    }

    [Fact]
    public async Task Burned_cards_leave_the_decks_too()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.CreateCreatureAsync();
        var card = FindCard(GameEnums.CardRarityEnum.Rare);
        await player.GrantAsync(VirtualCurrencies.Essence, 1000);
        await player.RunAsync<CraftCardsResultData>("CraftCards", CreateOrder((card, false, 2)));
        var starter = (await player.ReadCardsAsync()).allInventoryCards.First(row => row._isBaseDisciplineCard).itemId;
        PlayfabDeck Deck(int id, int amount) =>
            new()
            {
                DeckID = id, kavomariID = creature,
                allCards = [new(new(card, false), amount), new(new(starter, false), 1)],
            };
        await player.RunAndGetResultAsync("UpdateDecksData", new List<PlayfabDeck> { Deck(1, 2), Deck(2, 1) });

        var burned = await player.RunAsync<DismantleCardsResultData>("DismantleCards", CreateOrder((card, false, 1)));
        Assert.Equal(Data.Forging[1].burnValue, burned.essenceGained);
        Assert.Equal([1, 1], (await ReadDecksAsync(player)).Select(deck => deck.allCards[0].amount));

        await player.RunAsync<DismantleCardsResultData>("DismantleCards", CreateOrder((card, false, 1)));
        Assert.All(await ReadDecksAsync(player), deck => Assert.Equal(starter, Assert.Single(deck.allCards).id.id));

        await player.AssertRefusedAsync("DismantleCards", CreateOrder((card, false, 1)));
        await player.AssertRefusedAsync("DismantleCards", CreateOrder((starter, false, 1)));
    }

    [Fact]
    public async Task An_outdated_list_of_decks_is_refused_and_the_current_one_is_returned()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.CreateCreatureAsync();
        UserDecksOwnedData Decks(int version, params int[] ids) =>
            new()
            {
                SaveVersion = version,
                allOwnedDecks = [.. ids.Select(id => new PlayfabDeck { DeckID = id, kavomariID = creature })],
            };

        Assert.Equal(ResultsType.Success, (await player.RunAndGetResultAsync("UpdateDecksData", Decks(0, 1))).results);
        var refusal = await player.RunAndGetResultAsync("UpdateDecksData", Decks(0, 2));
        Assert.Equal(ResultsType.Failed, refusal.results);
        var latest = RecordJson.Read<UserDecksOwnedData>(refusal.returningData);
        Assert.Equal((1, 1), (latest.SaveVersion, latest.allOwnedDecks.Single().DeckID));
        Assert.Equal(ResultsType.Success,
            (await player.RunAndGetResultAsync("UpdateDecksData", Decks(latest.SaveVersion, 1, 2))).results);
    }

    public static TheoryData<string, Func<int, int, PlayfabDeck[]>> BadDecks => new()
    {
        { "a creature of someone else", (creature, card) => [new() { DeckID = 1, kavomariID = creature + 1 }] },
        { "two decks of one id", (creature, card) =>
            [new() { DeckID = 1, kavomariID = creature }, new() { DeckID = 1, kavomariID = creature }] },
        { "three copies where two are allowed",
            (creature, card) => [new()
            {
                DeckID = 1, kavomariID = creature, allCards = [new(new(card, false), 2), new(new(card, true), 1)],
            }] },
        { "a gold copy that is not owned",
            (creature, card) => [new() { DeckID = 1, kavomariID = creature, allCards = [new(new(card, true), 1)] }] },
        { "a negative amount", (creature, card) =>
            [new() { DeckID = 1, kavomariID = creature, allCards = [new(new(card, false), -1)] }] },
    };

    [Theory]
    [MemberData(nameof(BadDecks), DisableDiscoveryEnumeration = true)]
    public async Task A_deck_is_refused_if_it_has(string mistake, Func<int, int, PlayfabDeck[]> decks)
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.CreateCreatureAsync();
        var card = (await player.ReadCardsAsync()).allInventoryCards[0].itemId;

        await player.AssertRefusedAsync("UpdateDecksData", decks(creature, card));
        Assert.True((await ReadDecksAsync(player)).Count == 0, mistake);

        // A deck may be saved before it is complete.
        var stored = await player.RunAndGetResultAsync("UpdateDecksData",
            new UserDecksOwnedData { allOwnedDecks = [new() { DeckID = 1, kavomariID = creature }] });
        Assert.Equal(ResultsType.Success, stored.results);
    }

    [Fact]
    public async Task Opening_packs_removes_them_and_grants_their_cards()
    {
        var player = await server.NewPlayerAsync();

        var rewards = await player.RunAsync<List<RewardData>>("OpenCardPack",
            new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 2 });

        Assert.Equal(10, rewards.Count);
        Assert.Equal(10,
            (await player.ReadCardsAsync()).allInventoryCards.Sum(row => row.countStandard + row.countGold));
        await player.AssertRefusedAsync("OpenCardPack",
            new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 });
    }

    int FindCard(GameEnums.CardRarityEnum rarity) => Data.GetCollectibleCards((int)rarity, isGold: false)[0].currentId;

    static async Task<(int Standard, int Gold)> CountAsync(TestPlayer player, int card)
    {
        var row = (await player.ReadCardsAsync()).allInventoryCards.Single(row => row.itemId == card);
        return (row.countStandard, row.countGold);
    }

    static async Task<List<PlayfabDeck>> ReadDecksAsync(TestPlayer player) =>
        (await player.ReadAsync<UserDecksOwnedData>(UserDataKeys.OwnedDecksKey)).allOwnedDecks;

    static CardCraftingData CreateOrder(params (int Id, bool IsGold, int Amount)[] cards) => new()
    {
        cardIds = [.. cards.Select(card => card.Id)],
        cardInstanceIds = [.. cards.Select(_ => "")],
        isGolds = [.. cards.Select(card => card.IsGold)],
        cardAmounts = [.. cards.Select(card => card.Amount)],
    };
}
