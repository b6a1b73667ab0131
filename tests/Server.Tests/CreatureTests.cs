/*
 * Runs the creature functions of a shared test server by name, with a new player for each test,
 * and checks both the answers and the stored data. Creating a creature takes two steps:
 * CreateKorvu adds it as unfinished, and DisciplineSelection completes it and hands out its cards.
 * Retiring and reactivating then move it out of and back into the active slots. Tests that retire
 * a creature buy a second one first, because the last active creature must stay.
 */
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

/// <summary>Tests how players adopt, name and retire their creatures, the Korvu.</summary>
public sealed class CreatureTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task The_first_creature_is_free_and_its_discipline_brings_forty_cards()
    {
        var player = await server.NewPlayerAsync();
        var creationResult = await player.RunAsync<CreateKorvuResultData>("CreateKorvu", new { });
        var creature = creationResult.newKorvu!.korvuItem!.newKorvuData;

        Assert.Equal(0, creationResult.korvuZozoveCost);
        // All twelve slots are returned, including those that a new player cannot use yet.
        Assert.Equal(12, creationResult.korvuSlots!.allActiveSlots.Count);
        Assert.Equal(6, creature.kavomariAttributes.Count);
        // Until a discipline is chosen, CheckUserData lists the creature as unfinished, so that
        // its creation can be resumed.
        Assert.Equal([creature.kavomariID],
            RecordJson.Read<BrokenInternetData>(await player.RunAsync("CheckUserData")).unfinishedKorvuCreation);

        // The discipline Shyjitsu unlocks at a higher level.
        await player.AssertRefusedAsync("DisciplineSelection",
            CreateDisciplineRequest(creature, GameEnums.DisciplineEnum.Shyjitsu));
        // Succeeds after the refusal above, which shows that a refused choice leaves the creature
        // open for another one.
        var disciplineResult = await player.RunAsync<SelectDisciplineResultData>("DisciplineSelection",
            CreateDisciplineRequest(creature, GameEnums.DisciplineEnum.Raderidaz));

        // A reward states how many copies it brings, so the copies are added up instead of
        // counting the rewards.
        Assert.Equal(40, disciplineResult.newCards.Sum(reward => reward.cardItem!.newCardData.countStandard));
        Assert.Empty(
            RecordJson.Read<BrokenInternetData>(await player.RunAsync("CheckUserData")).unfinishedKorvuCreation);
        // A discipline is final: a second choice is refused once the first has been accepted.
        await player.AssertRefusedAsync("DisciplineSelection",
            CreateDisciplineRequest(creature, GameEnums.DisciplineEnum.Taekwondoje));
    }

    [Fact]
    public async Task Further_creatures_cost_Zozove_and_need_a_free_slot()
    {
        var player = await server.NewPlayerAsync();
        await player.CreateCreatureAsync();
        // Enough for far more than the seven creatures bought below, so the last refusal can only
        // come from the lack of a slot.
        await player.GrantAsync(VirtualCurrencies.Zozove, 10_000);
        var balanceBefore = await player.GetBalanceAsync(VirtualCurrencies.Zozove);

        // A new player can use eight of the twelve slots, and the first creature takes one of them.
        for (var i = 0; i < 7; i++)
            Assert.Equal(100, (await player.RunAsync<CreateKorvuResultData>("CreateKorvu", new { })).korvuZozoveCost);
        Assert.Equal(ResultsType.Cheated, (await player.RunAndGetResultAsync("CreateKorvu", new { })).results);

        // Seven creatures at 100 each make 700. The refused eighth purchase costs nothing.
        Assert.Equal(balanceBefore - 700, await player.GetBalanceAsync(VirtualCurrencies.Zozove));
        // The statistic counts only Zozove that was really spent, so the free first creature and
        // the refused one add nothing to it.
        Assert.Equal(700, (await player.CallAsync(new Records.Calls.GetStatistics(["TotalZozoveSpent"])))[0].Value);
    }

    [Fact]
    public async Task A_retired_creature_keeps_its_name_but_neither_decks_nor_chests()
    {
        var player = await server.NewPlayerAsync();
        var firstId = await player.CreateCreatureAsync();
        // The second creature allows the first to retire, and its deck shows that only the retired
        // creature's decks are removed.
        var secondId = await BuyCreatureAsync(player);
        await player.RunAndGetResultAsync("UpdateDecksData",
            new List<PlayfabDeck>
            {
                new() { DeckID = 1, kavomariID = firstId },
                new() { DeckID = 2, kavomariID = secondId },
            });
        await player.RunAsync("GrantFTUEChest", firstId);
        await player.RunAndGetResultAsync("UpdateKorvuName",
            new PlayfabKorvuNameData { korvuID = firstId, korvuName = "Biscuit" });

        Assert.Equal(ResultsType.Success,
            (await player.RunAndGetResultAsync("RemoveKorvu",
                new PlayfabRemoveKorvuData { korvuID = firstId })).results);

        var decks = (await player.ReadAsync<UserDecksOwnedData>(UserDataKeys.OwnedDecksKey)).allOwnedDecks;
        Assert.Equal(secondId, Assert.Single(decks).kavomariID);
        Assert.Empty((await player.ReadAsync<AllTrackedChestData>(UserDataKeys.ChestData)).allKorvuChestsData);
        // Creature data is spread over several storage keys, and the id determines which one holds
        // a creature. The retired creature is still found under the same key.
        var creatures = await player.ReadAsync<Dictionary<int, KavomariCharacterPlayfabData>>(
            UserDataKeys.GetKorvuDataSlot(firstId));
        Assert.Equal("Biscuit", creatures[firstId].korvuName);
    }

    [Fact]
    public async Task A_retired_creature_can_become_active_again()
    {
        var player = await server.NewPlayerAsync();
        var firstId = await player.CreateCreatureAsync();
        var secondId = await BuyCreatureAsync(player);
        await player.RunAndGetResultAsync("RemoveKorvu", new PlayfabRemoveKorvuData { korvuID = firstId });

        Assert.Equal(ResultsType.Success,
            (await player.RunAndGetResultAsync("MoveKorvuToActive",
                new PlayfabRemoveKorvuData { korvuID = firstId })).results);
        // An empty slot has the id 0 and is left out. Sets are compared because it does not matter
        // which slot the creature returns to.
        var slots = (await player.ReadAsync<KorvuSlotsPlayfabData>(UserDataKeys.KorvuActiveSlots)).allActiveSlots;
        Assert.Equal(new HashSet<int> { firstId, secondId },
            slots.Select(slot => slot.korvuID).Where(id => id != 0).ToHashSet());
    }

    [Fact]
    public async Task The_only_active_creature_cannot_retire()
    {
        var player = await server.NewPlayerAsync();
        var id = await player.CreateCreatureAsync();
        await player.AssertRefusedAsync("RemoveKorvu", new PlayfabRemoveKorvuData { korvuID = id });
    }

    /// <summary>
    /// "Eleven char" is eleven characters long including the space, just one over the limit.
    /// </summary>
    [Fact]
    public async Task A_name_with_more_than_ten_characters_is_refused()
    {
        var player = await server.NewPlayerAsync();
        var id = await player.CreateCreatureAsync();
        await player.AssertRefusedAsync("UpdateKorvuName",
            new PlayfabKorvuNameData { korvuID = id, korvuName = "Eleven char" });
    }

    /// <summary>
    /// Grants exactly the price of a further creature. The player must already have one, since the
    /// first is free and would leave the 100 Zozove unspent. The new creature has no discipline
    /// yet.
    /// </summary>
    static async Task<int> BuyCreatureAsync(TestPlayer player)
    {
        await player.GrantAsync(VirtualCurrencies.Zozove, 100);
        var creationResult = await player.RunAsync<CreateKorvuResultData>("CreateKorvu", new { });
        return creationResult.newKorvu!.korvuItem!.newKorvuData.kavomariID;
    }

    static SelectDisciplineRequestData CreateDisciplineRequest(KavomariCharacterPlayfabData creature,
        GameEnums.DisciplineEnum discipline) =>
        new() { korvuID = creature.kavomariID, disciplineID = (int)discipline };
}
