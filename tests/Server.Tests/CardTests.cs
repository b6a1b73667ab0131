using Korvu.Server.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class CardTests(TestServer server) : IClassFixture<TestServer>
{
    GameData Data => server.Host.Services.GetRequiredService<GameData>();

    [Fact]
    public async Task Crafting_costs_Essence_and_stops_at_the_maximum_number_of_copies()
    {
        var player = await server.NewPlayerAsync();
        var (commonId, legendaryId) =
            (FindCardId(GameEnums.CardRarityEnum.Common), FindCardId(GameEnums.CardRarityEnum.Legendary));
        await player.GrantAsync(VirtualCurrencies.Essence, 10_000);
        var essenceBefore = await player.GetBalanceAsync(VirtualCurrencies.Essence);

        var crafted = await player.RunAsync<CraftCardsResultData>("CraftCards",
            CreateRequest((commonId, false, 1), (commonId, true, 2), (legendaryId, false, 1)));

        var (commonPrices, legendaryPrices) = (Data.ForgingPrices[0], Data.ForgingPrices[3]);
        Assert.Equal(
            commonPrices.forgingCost + (2 * commonPrices.forgingCostGold) + legendaryPrices.forgingCost,
            crafted.essenceCost);
        Assert.Equal(essenceBefore - crafted.essenceCost, await player.GetBalanceAsync(VirtualCurrencies.Essence));
        // The answer counts only the new copies, not those that the player already had.
        Assert.Equal([(1, 0), (0, 2), (1, 0)], crafted.newCards.Select(row => (row.countStandard, row.countGold)));
        Assert.Equal((1, 2), await CountCopiesAsync(player, commonId));
        Assert.Equal(crafted.newCards[0].itemInstanceId, crafted.newCards[1].itemInstanceId);

        await player.AssertRefusedAsync("CraftCards", CreateRequest((commonId, false, 2)));
        await player.AssertRefusedAsync("CraftCards", CreateRequest((legendaryId, false, 1)));
        Assert.Equal(essenceBefore - crafted.essenceCost, await player.GetBalanceAsync(VirtualCurrencies.Essence));
    }

    [Fact]
    public async Task Dismantled_cards_are_removed_from_all_decks()
    {
        var player = await server.NewPlayerAsync();
        var creatureId = await player.CreateCreatureAsync();
        var rareId = FindCardId(GameEnums.CardRarityEnum.Rare);
        await player.GrantAsync(VirtualCurrencies.Essence, 1000);
        await player.RunAsync<CraftCardsResultData>("CraftCards", CreateRequest((rareId, false, 2)));
        var basicId = (await player.ReadCardsAsync()).allInventoryCards.First(row => row._isBaseDisciplineCard).itemId;
        PlayfabDeck CreateDeck(int id, int rareCount) =>
            new()
            {
                DeckID = id, kavomariID = creatureId,
                allCards = [new(new(rareId, false), rareCount), new(new(basicId, false), 1)],
            };
        await player.RunAndGetResultAsync("UpdateDecksData",
            new List<PlayfabDeck> { CreateDeck(1, 2), CreateDeck(2, 1) });

        var dismantled =
            await player.RunAsync<DismantleCardsResultData>("DismantleCards", CreateRequest((rareId, false, 1)));
        Assert.Equal(Data.ForgingPrices[1].burnValue, dismantled.essenceGained);
        Assert.Equal([1, 1], (await ReadDecksAsync(player)).Select(deck => deck.allCards[0].amount));

        await player.RunAsync<DismantleCardsResultData>("DismantleCards", CreateRequest((rareId, false, 1)));
        Assert.All(await ReadDecksAsync(player), deck => Assert.Equal(basicId, Assert.Single(deck.allCards).id.id));

        await player.AssertRefusedAsync("DismantleCards", CreateRequest((rareId, false, 1)));
        await player.AssertRefusedAsync("DismantleCards", CreateRequest((basicId, false, 1)));
    }

    [Fact]
    public async Task An_outdated_list_of_decks_is_refused_and_the_current_one_is_returned()
    {
        var player = await server.NewPlayerAsync();
        var creatureId = await player.CreateCreatureAsync();
        UserDecksOwnedData CreateDecks(int version, params int[] ids) =>
            new()
            {
                SaveVersion = version,
                allOwnedDecks = [.. ids.Select(id => new PlayfabDeck { DeckID = id, kavomariID = creatureId })],
            };

        Assert.Equal(ResultsType.Success,
            (await player.RunAndGetResultAsync("UpdateDecksData", CreateDecks(0, 1))).results);
        var refusal = await player.RunAndGetResultAsync("UpdateDecksData", CreateDecks(0, 2));
        Assert.Equal(ResultsType.Failed, refusal.results);
        var currentDecks = RecordJson.Read<UserDecksOwnedData>(refusal.returningData);
        Assert.Equal((1, 1), (currentDecks.SaveVersion, currentDecks.allOwnedDecks.Single().DeckID));
        Assert.Equal(ResultsType.Success,
            (await player.RunAndGetResultAsync("UpdateDecksData",
                CreateDecks(currentDecks.SaveVersion, 1, 2))).results);
    }

    public static TheoryData<string, Func<int, int, PlayfabDeck[]>> BadDecks => new()
    {
        { "a creature of someone else", (creatureId, cardId) => [new() { DeckID = 1, kavomariID = creatureId + 1 }] },
        { "two decks with the same id", (creatureId, cardId) =>
            [new() { DeckID = 1, kavomariID = creatureId }, new() { DeckID = 1, kavomariID = creatureId }] },
        { "three copies where two are allowed",
            (creatureId, cardId) => [new()
            {
                DeckID = 1, kavomariID = creatureId, allCards = [new(new(cardId, false), 2), new(new(cardId, true), 1)],
            }] },
        { "a gold copy that is not owned",
            (creatureId, cardId) =>
                [new() { DeckID = 1, kavomariID = creatureId, allCards = [new(new(cardId, true), 1)] }] },
        { "a negative amount", (creatureId, cardId) =>
            [new() { DeckID = 1, kavomariID = creatureId, allCards = [new(new(cardId, false), -1)] }] },
    };

    [Theory]
    [MemberData(nameof(BadDecks), DisableDiscoveryEnumeration = true)]
    public async Task Decks_with_a_mistake_are_refused(string mistake, Func<int, int, PlayfabDeck[]> createDecks)
    {
        var player = await server.NewPlayerAsync();
        var creatureId = await player.CreateCreatureAsync();
        var cardId = (await player.ReadCardsAsync()).allInventoryCards[0].itemId;

        await player.AssertRefusedAsync("UpdateDecksData", createDecks(creatureId, cardId));
        Assert.True((await ReadDecksAsync(player)).Count == 0, mistake);

        // A deck without a mistake is accepted, even if it is still empty.
        var stored = await player.RunAndGetResultAsync("UpdateDecksData",
            new UserDecksOwnedData { allOwnedDecks = [new() { DeckID = 1, kavomariID = creatureId }] });
        Assert.Equal(ResultsType.Success, stored.results);
    }

    [Fact]
    public async Task A_new_player_can_open_two_packs_of_five_cards()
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

    int FindCardId(GameEnums.CardRarityEnum rarity) =>
        Data.GetCollectibleCards((int)rarity, isGold: false)[0].currentId;

    static async Task<(int Standard, int Gold)> CountCopiesAsync(TestPlayer player, int cardId)
    {
        var row = (await player.ReadCardsAsync()).allInventoryCards.Single(row => row.itemId == cardId);
        return (row.countStandard, row.countGold);
    }

    static async Task<List<PlayfabDeck>> ReadDecksAsync(TestPlayer player) =>
        (await player.ReadAsync<UserDecksOwnedData>(UserDataKeys.OwnedDecksKey)).allOwnedDecks;

    static CardCraftingData CreateRequest(params (int Id, bool IsGold, int Amount)[] cards) => new()
    {
        cardIds = [.. cards.Select(card => card.Id)],
        cardInstanceIds = [.. cards.Select(_ => "")],
        isGolds = [.. cards.Select(card => card.IsGold)],
        cardAmounts = [.. cards.Select(card => card.Amount)],
    };
}
