/*
 * Drives the server's Korvu functions and checks both their answers and the records they store. A
 * Korvu is created unfinished, and DisciplineSelection completes it. Tests that look at this
 * unfinished state or at the price call CreateKorvu directly, while the others use the player's
 * helper or BuyKorvuAsync. The tests share one server, but each makes its own player, so balances,
 * slots and decks do not mix.
 */
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

/// <summary>Tests how players adopt, name and retire their Korvu.</summary>
public sealed class KorvuTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task A_new_player_gets_a_free_Korvu_with_six_traits()
    {
        var player = await server.NewPlayerAsync();
        var creationResult = await player.CallFunctionAsync<CreateKorvuResultData>("CreateKorvu", new { });

        Assert.Equal(0, creationResult.korvuZozoveCost);
        // The answer lists twelve slots, more than a new player can fill:
        // Further_Korvu_cost_Zozove_and_need_a_free_slot is refused after eight Korvu.
        Assert.Equal(12, creationResult.korvuSlots!.allActiveSlots.Count);
        Assert.Equal(6, creationResult.newKorvu!.korvuItem!.newKorvuData.kavomariAttributes.Count);
    }

    [Fact]
    public async Task Choosing_a_discipline_completes_a_Korvu_and_brings_forty_cards()
    {
        var player = await server.NewPlayerAsync();
        var creationResult = await player.CallFunctionAsync<CreateKorvuResultData>("CreateKorvu", new { });
        var id = creationResult.newKorvu!.korvuItem!.newKorvuData.kavomariID;
        // CheckUserData lists the IDs of Korvu that still lack a chosen discipline. The same call
        // returns an empty list at the end of the test, once the choice is made.
        Assert.Equal([id],
            RecordJson.Read<BrokenInternetData>(await player.CallAndGetTextAsync("CheckUserData")).unfinishedKorvuCreation);

        // A new player cannot choose Shyjitsu yet.
        await player.AssertRefusedAsync("DisciplineSelection",
            CreateDisciplineRequest(id, GameEnums.DisciplineEnum.Shyjitsu));
        // The refusal above must leave the Korvu unfinished, or this second choice would fail too.
        var disciplineResult = await player.CallFunctionAsync<SelectDisciplineResultData>("DisciplineSelection",
            CreateDisciplineRequest(id, GameEnums.DisciplineEnum.Raderidaz));

        // Adds up copies rather than rewards, because one reward can hold several copies of a
        // card.
        Assert.Equal(40, disciplineResult.newCards.Sum(reward => reward.cardItem!.newCardData.countStandard));
        Assert.Empty(
            RecordJson.Read<BrokenInternetData>(await player.CallAndGetTextAsync("CheckUserData")).unfinishedKorvuCreation);
    }

    [Fact]
    public async Task A_chosen_discipline_cannot_be_changed()
    {
        var player = await server.NewPlayerAsync();
        var id = await player.CreateKorvuAsync(GameEnums.DisciplineEnum.Raderidaz);
        await player.AssertRefusedAsync("DisciplineSelection",
            CreateDisciplineRequest(id, GameEnums.DisciplineEnum.Taekwondoje));
    }

    [Fact]
    public async Task Further_Korvu_cost_Zozove_and_need_a_free_slot()
    {
        var player = await server.NewPlayerAsync();
        await player.CreateKorvuAsync();
        // Far more than the 700 needed, so the last creation is refused for lack of a slot and not
        // for lack of Zozove.
        await player.GrantAsync(VirtualCurrencies.Zozove, 10_000);
        var balanceBefore = await player.GetBalanceAsync(VirtualCurrencies.Zozove);

        const int unlockedSlotCount = 8;
        // Starts at 1 because the free Korvu already fills a slot. Seven paid creations follow, at
        // 100 each, which gives the 700 checked below.
        for (var korvuCount = 1; korvuCount < unlockedSlotCount; korvuCount++)
            Assert.Equal(100,
                (await player.CallFunctionAsync<CreateKorvuResultData>("CreateKorvu", new { })).korvuZozoveCost);
        Assert.Equal(ResultsType.Cheated, (await player.CallAndGetResultAsync("CreateKorvu", new { })).results);

        // Read after the refused creation, so this also shows that the refusal cost nothing.
        Assert.Equal(balanceBefore - 700, await player.GetBalanceAsync(VirtualCurrencies.Zozove));
        Assert.Equal(700, (await player.CallAsync(new Records.Calls.GetStatistics(["TotalZozoveSpent"])))[0].Value);
    }

    [Fact]
    public async Task A_retired_Korvu_keeps_its_name_but_neither_decks_nor_chests()
    {
        var player = await server.NewPlayerAsync();
        var firstId = await player.CreateKorvuAsync();
        // A second Korvu is needed because the only active one cannot retire.
        var secondId = await BuyKorvuAsync(player);
        // One deck for each Korvu, so the test can tell whether retirement removes just the decks
        // of the retired one.
        await player.CallAndGetResultAsync("UpdateDecksData",
            new List<PlayfabDeck>
            {
                new() { DeckID = 1, kavomariID = firstId },
                new() { DeckID = 2, kavomariID = secondId },
            });
        // Without this chest, the check for an empty chest list would prove nothing.
        await player.CallAndGetTextAsync("GrantFTUEChest", firstId);
        await player.CallAndGetResultAsync("UpdateKorvuName",
            new PlayfabKorvuNameData { korvuID = firstId, korvuName = "Biscuit" });

        Assert.Equal(ResultsType.Success,
            (await player.CallAndGetResultAsync("RemoveKorvu",
                new PlayfabRemoveKorvuData { korvuID = firstId })).results);

        var decks = (await player.ReadAsync<UserDecksOwnedData>(UserDataKeys.OwnedDecksKey)).allOwnedDecks;
        Assert.Equal(secondId, Assert.Single(decks).kavomariID);
        Assert.Empty((await player.ReadAsync<AllTrackedChestData>(UserDataKeys.ChestData)).allKorvuChestsData);
        // Korvu records are spread over several data keys. The ID determines the key, and the
        // record under it maps Korvu IDs to their data.
        var korvuById = await player.ReadAsync<Dictionary<int, KavomariCharacterPlayfabData>>(
            UserDataKeys.GetKorvuDataSlot(firstId));
        Assert.Equal("Biscuit", korvuById[firstId].korvuName);
    }

    [Fact]
    public async Task A_retired_Korvu_can_become_active_again()
    {
        var player = await server.NewPlayerAsync();
        var firstId = await player.CreateKorvuAsync();
        var secondId = await BuyKorvuAsync(player);
        await player.CallAndGetResultAsync("RemoveKorvu", new PlayfabRemoveKorvuData { korvuID = firstId });

        Assert.Equal(ResultsType.Success,
            (await player.CallAndGetResultAsync("MoveKorvuToActive",
                new PlayfabRemoveKorvuData { korvuID = firstId })).results);
        // An empty slot has the Korvu ID 0 and is left out. Comparing sets ignores which slot each
        // Korvu occupies.
        var slots = (await player.ReadAsync<KorvuSlotsPlayfabData>(UserDataKeys.KorvuActiveSlots)).allActiveSlots;
        Assert.Equal(new HashSet<int> { firstId, secondId },
            slots.Select(slot => slot.korvuID).Where(id => id != 0).ToHashSet());
    }

    [Fact]
    public async Task The_only_active_Korvu_cannot_retire()
    {
        var player = await server.NewPlayerAsync();
        var id = await player.CreateKorvuAsync();
        await player.AssertRefusedAsync("RemoveKorvu", new PlayfabRemoveKorvuData { korvuID = id });
    }

    [Fact]
    public async Task A_name_with_more_than_ten_characters_is_refused()
    {
        var player = await server.NewPlayerAsync();
        var id = await player.CreateKorvuAsync();
        // The name has eleven characters including the space, one more than allowed.
        await player.AssertRefusedAsync("UpdateKorvuName",
            new PlayfabKorvuNameData { korvuID = id, korvuName = "Eleven char" });
    }

    /// <summary>
    /// Grants exactly the price of a further Korvu and returns the new ID. The player must already
    /// have the free Korvu, or nothing would be charged. The bought Korvu has no chosen discipline
    /// yet.
    /// </summary>
    static async Task<int> BuyKorvuAsync(TestPlayer player)
    {
        await player.GrantAsync(VirtualCurrencies.Zozove, 100);
        var creationResult = await player.CallFunctionAsync<CreateKorvuResultData>("CreateKorvu", new { });
        return creationResult.newKorvu!.korvuItem!.newKorvuData.kavomariID;
    }

    static SelectDisciplineRequestData CreateDisciplineRequest(int korvuId, GameEnums.DisciplineEnum discipline) =>
        new() { korvuID = korvuId, disciplineID = (int)discipline };
}
