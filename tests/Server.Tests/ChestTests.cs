using Korvu.Server.Economy;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class ChestTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task A_chest_opens_after_its_time_and_only_one_at_a_time()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.CreateCreatureAsync();
        var (first, second) = (await WinAsync(player, creature), await WinAsync(player, creature));

        // The server ignores the price and the time in the request.
        var ready = await player.RunAsync<DateTime>("StartUnlockingChest",
            new TrackedChest { korvID = creature, chestID = first.chestID, timeToOpen = 1 });
        Assert.Equal(server.Time.Now.UtcDateTime.AddSeconds(first.timeToOpen), ready);
        await player.AssertRefusedAsync("StartUnlockingChest", second);

        server.Time.Now += TimeSpan.FromSeconds(first.timeToOpen);
        var before = await player.GetBalanceAsync(VirtualCurrencies.Zozove);
        var rewards = await player.RunAsync<List<RewardData>>("UnlockChest", first);

        Assert.Equal(before + rewards[0].SimpleInt!.rewardValue,
            await player.GetBalanceAsync(VirtualCurrencies.Zozove));
        Assert.All(rewards[1..], reward => Assert.Equal((int)RewardTypes.Card, reward.rewardType));
        await player.AssertRefusedAsync("UnlockChest", first);
        await player.RunAsync<DateTime>("StartUnlockingChest", second);
    }

    [Fact]
    public async Task Opening_early_costs_the_stored_price()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.CreateCreatureAsync();
        var chest = await WinAsync(player, creature);
        await player.GrantAsync(VirtualCurrencies.Zozove, 1000);
        var before = await player.GetBalanceAsync(VirtualCurrencies.Zozove);

        // A player whose clock is ahead sees the chest open already and confirms no price. The server must not charge
        // for it.
        foreach (var agreed in new[] { -1000, 0, (int)chest.costToUnlock - 1 })
            await player.AssertRefusedAsync("UnlockChest",
                new TrackedChest { korvID = creature, chestID = chest.chestID, costToUnlock = agreed });
        Assert.Equal(before, await player.GetBalanceAsync(VirtualCurrencies.Zozove));
        var rewards = await player.RunAsync<List<RewardData>>("UnlockChest",
            new TrackedChest { korvID = creature, chestID = chest.chestID, costToUnlock = 1000 });

        Assert.Equal(before - (int)chest.costToUnlock + rewards[0].SimpleInt!.rewardValue,
            await player.GetBalanceAsync(VirtualCurrencies.Zozove));
    }

    [Theory]
    [InlineData(null, 25)]
    [InlineData(1000, 25)]
    [InlineData(500, 12)] // 12.5, and halves go to the even neighbour
    [InlineData(1, 0)]
    [InlineData(0, 0)]
    [InlineData(-60, 0)]
    public void The_price_shrinks_with_the_time_left(int? secondsLeft, int price)
    {
        var now = new DateTime(2026, 3, 4, 12, 0, 0, DateTimeKind.Utc);
        var chest = new TrackedChest
        {
            costToUnlock = 25, timeToOpen = 1000, unlockTimer = secondsLeft is { } left
                ? now.AddSeconds(left) : default,
        };
        Assert.Equal(price, MatchChests.GetOpeningCost(chest, now));
    }

    [Fact]
    public async Task A_creature_holds_three_chests_and_gets_the_tutorial_chest_once()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.CreateCreatureAsync();
        var reward = RecordJson.Read<RewardData>(await player.RunAsync("GrantFTUEChest", creature));
        var tutorial = reward.chestItem!.newChestData;
        Assert.Equal((255, 0), (tutorial.chestRarity, tutorial.timeToOpen));
        Assert.Equal("null", await player.RunAsync("GrantFTUEChest", creature));

        await WinAsync(player, creature);
        await WinAsync(player, creature);
        Assert.Null((await WinMatchAsync(player, creature)).chestReward);

        Assert.NotEmpty(await player.RunAsync<List<RewardData>>("UnlockChest", tutorial));
        Assert.NotNull((await WinMatchAsync(player, creature)).chestReward);
    }

    async Task<TrackedChest> WinAsync(TestPlayer player, int creature) =>
        (await WinMatchAsync(player, creature)).chestReward!.chestItem!.newChestData;

    async Task<EndMatchResultsData> WinMatchAsync(TestPlayer player, int creature)
    {
        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromMinutes(8);
        return await player.ReportMatchAsync(creature, victory: true);
    }
}
