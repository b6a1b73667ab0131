using Korvu.Server.Economy;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class ChestTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task A_chest_takes_time_to_open_and_the_next_one_has_to_wait()
    {
        var player = await server.NewPlayerAsync();
        var creatureId = await player.CreateCreatureAsync();
        var (first, second) = (await WinChestAsync(player, creatureId), await WinChestAsync(player, creatureId));

        // The server ignores the opening time in the request.
        var readyTime = await player.RunAsync<DateTime>("StartUnlockingChest",
            new TrackedChest { korvID = creatureId, chestID = first.chestID, timeToOpen = 1 });
        Assert.Equal(server.Time.Now.UtcDateTime.AddSeconds(first.timeToOpen), readyTime);
        await player.AssertRefusedAsync("StartUnlockingChest", second);

        server.Time.Now += TimeSpan.FromSeconds(first.timeToOpen);
        var balanceBefore = await player.GetBalanceAsync(VirtualCurrencies.Zozove);
        var rewards = await player.RunAsync<List<RewardData>>("UnlockChest", first);

        Assert.Equal(balanceBefore + rewards[0].SimpleInt!.rewardValue,
            await player.GetBalanceAsync(VirtualCurrencies.Zozove));
        Assert.All(rewards[1..], reward => Assert.Equal((int)RewardTypes.Card, reward.rewardType));
        await player.AssertRefusedAsync("UnlockChest", first);
        await player.RunAsync<DateTime>("StartUnlockingChest", second);
    }

    [Fact]
    public async Task Opening_a_chest_early_costs_the_price_that_the_server_has_stored()
    {
        var player = await server.NewPlayerAsync();
        var creatureId = await player.CreateCreatureAsync();
        var chest = await WinChestAsync(player, creatureId);
        await player.GrantAsync(VirtualCurrencies.Zozove, 1000);
        var balanceBefore = await player.GetBalanceAsync(VirtualCurrencies.Zozove);

        // A request contains the price that the player has accepted. The server never charges more.
        foreach (var acceptedPrice in new[] { -1000, 0, (int)chest.costToUnlock - 1 })
            await player.AssertRefusedAsync("UnlockChest",
                new TrackedChest { korvID = creatureId, chestID = chest.chestID, costToUnlock = acceptedPrice });
        Assert.Equal(balanceBefore, await player.GetBalanceAsync(VirtualCurrencies.Zozove));
        var rewards = await player.RunAsync<List<RewardData>>("UnlockChest",
            new TrackedChest { korvID = creatureId, chestID = chest.chestID, costToUnlock = 1000 });

        Assert.Equal(balanceBefore - (int)chest.costToUnlock + rewards[0].SimpleInt!.rewardValue,
            await player.GetBalanceAsync(VirtualCurrencies.Zozove));
    }

    [Theory]
    [InlineData(null, 25)] // opening has not begun
    [InlineData(1000, 25)]
    [InlineData(500, 12)] // 12.5, rounded to an even number
    [InlineData(1, 0)]
    [InlineData(0, 0)]
    [InlineData(-60, 0)]
    public void The_price_of_opening_a_chest_early_shrinks_with_the_time_left(int? secondsLeft, int price)
    {
        var now = new DateTime(2026, 3, 4, 12, 0, 0, DateTimeKind.Utc);
        var chest = new TrackedChest
        {
            costToUnlock = 25, timeToOpen = 1000, unlockTimer = secondsLeft is { } seconds
                ? now.AddSeconds(seconds) : default,
        };
        Assert.Equal(price, MatchChests.GetOpeningCost(chest, now));
    }

    [Fact]
    public async Task A_creature_has_at_most_three_chests_and_only_one_from_the_tutorial()
    {
        var player = await server.NewPlayerAsync();
        var creatureId = await player.CreateCreatureAsync();
        var reward = RecordJson.Read<RewardData>(await player.RunAsync("GrantFTUEChest", creatureId));
        var tutorialChest = reward.chestItem!.newChestData;
        Assert.Equal((255, 0), (tutorialChest.chestRarity, tutorialChest.timeToOpen));
        Assert.Equal("null", await player.RunAsync("GrantFTUEChest", creatureId));

        await WinChestAsync(player, creatureId);
        await WinChestAsync(player, creatureId);
        Assert.Null((await WinMatchAsync(player, creatureId)).chestReward);

        Assert.NotEmpty(await player.RunAsync<List<RewardData>>("UnlockChest", tutorialChest));
        Assert.NotNull((await WinMatchAsync(player, creatureId)).chestReward);
    }

    async Task<TrackedChest> WinChestAsync(TestPlayer player, int creatureId) =>
        (await WinMatchAsync(player, creatureId)).chestReward!.chestItem!.newChestData;

    async Task<EndMatchResultsData> WinMatchAsync(TestPlayer player, int creatureId)
    {
        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromMinutes(8);
        return await player.ReportMatchAsync(creatureId, victory: true);
    }
}
