/*
 * Tests how chests are won, opened after a wait or for a price, and limited in number. The helpers
 * at the end obtain chests by reporting a won match or by calling the tutorial function. Time is a
 * manual clock on the shared server, which tests move forward instead of waiting, so expected
 * times are computed from its current value. The price calculation is tested on its own, without a
 * player or a server call.
 */
using Korvu.Server.Economy;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class ChestTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task A_chest_gives_its_rewards_only_once_and_after_its_opening_time()
    {
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync();
        var chest = await WinChestAsync(player, korvuId);

        // The request claims an opening time of one second. The ready time checked below shows
        // that the server uses the time it has stored.
        var readyTime = await player.CallFunctionAsync<DateTime>("StartUnlockingChest",
            new TrackedChest { korvID = korvuId, chestID = chest.chestID, timeToOpen = 1 });
        Assert.Equal(server.Time.Now.UtcDateTime.AddSeconds(chest.timeToOpen), readyTime);

        // Moves the clock exactly to the ready time, so this also checks that a chest opens at
        // that very moment and not only after it.
        server.Time.Now += TimeSpan.FromSeconds(chest.timeToOpen);
        var balanceBefore = await player.GetBalanceAsync(VirtualCurrencies.Zozove);
        var rewards = await player.CallFunctionAsync<List<RewardData>>("UnlockChest", chest);

        // The first reward is the Zozove amount and the others are cards. As the waiting time is
        // over, the balance grows by the full reward with no price deducted.
        var zozoveReward = rewards[0].SimpleInt!.rewardValue;
        Assert.Equal(balanceBefore + zozoveReward, await player.GetBalanceAsync(VirtualCurrencies.Zozove));
        Assert.All(rewards[1..], reward => Assert.Equal((int)RewardTypes.Card, reward.rewardType));
        await player.AssertRefusedAsync("UnlockChest", chest);
    }

    [Fact]
    public async Task Only_one_chest_can_be_unlocking_at_a_time()
    {
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync();
        var firstChest = await WinChestAsync(player, korvuId);
        var secondChest = await WinChestAsync(player, korvuId);

        await player.CallFunctionAsync<DateTime>("StartUnlockingChest", firstChest);
        await player.AssertRefusedAsync("StartUnlockingChest", secondChest);

        // The second chest can start only after the first has been opened and is gone.
        server.Time.Now += TimeSpan.FromSeconds(firstChest.timeToOpen);
        await player.CallFunctionAsync<List<RewardData>>("UnlockChest", firstChest);
        await player.CallFunctionAsync<DateTime>("StartUnlockingChest", secondChest);
    }

    [Fact]
    public async Task Opening_a_chest_early_costs_the_price_that_the_server_has_stored()
    {
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync();
        var chest = await WinChestAsync(player, korvuId);
        // The player can afford the chest, so the refusals below come from the accepted price and
        // not from a lack of Zozove.
        await player.GrantAsync(VirtualCurrencies.Zozove, 1000);
        var balanceBefore = await player.GetBalanceAsync(VirtualCurrencies.Zozove);

        // A request contains the price that the player has accepted. The server never charges more.
        foreach (var acceptedPrice in new[] { -1000, 0, (int)chest.costToUnlock - 1 })
            await player.AssertRefusedAsync("UnlockChest",
                new TrackedChest { korvID = korvuId, chestID = chest.chestID, costToUnlock = acceptedPrice });
        // None of the three refusals, the last of them just one below the price, may change the
        // balance.
        Assert.Equal(balanceBefore, await player.GetBalanceAsync(VirtualCurrencies.Zozove));
        var rewards = await player.CallFunctionAsync<List<RewardData>>("UnlockChest",
            new TrackedChest { korvID = korvuId, chestID = chest.chestID, costToUnlock = 1000 });

        // Opening pays out a Zozove reward in the same call that charges the price, so the
        // expected balance includes both.
        var zozoveReward = rewards[0].SimpleInt!.rewardValue;
        Assert.Equal(balanceBefore - (int)chest.costToUnlock + zozoveReward,
            await player.GetBalanceAsync(VirtualCurrencies.Zozove));
    }

    /// <summary>
    /// The price is the full cost times the share of time left: 25 * 1 / 1000 = 0.025 rounds to 0.
    /// Once the ready time has passed it stays 0 and does not become negative.
    /// </summary>
    [Theory]
    [InlineData(null, 25)] // opening has not begun
    [InlineData(1000, 25)]
    [InlineData(500, 12)] // 12.5, rounded to an even number
    [InlineData(1, 0)]
    [InlineData(0, 0)]
    [InlineData(-60, 0)]
    public void The_price_of_opening_a_chest_early_shrinks_with_the_time_left(int? secondsLeft, int expectedPrice)
    {
        var now = new DateTime(2026, 3, 4, 12, 0, 0, DateTimeKind.Utc);
        // unlockTimer holds the moment when the chest is ready, and its default value means that
        // opening has not begun.
        var chest = new TrackedChest
        {
            costToUnlock = 25, timeToOpen = 1000, unlockTimer = secondsLeft is { } seconds
                ? now.AddSeconds(seconds) : default,
        };
        Assert.Equal(expectedPrice, MatchChests.GetOpeningCost(chest, now));
    }

    [Fact]
    public async Task A_player_gets_only_one_chest_from_the_tutorial()
    {
        const int tutorialRarity = 255;
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync();
        var chest = await GrantTutorialChestAsync(player, korvuId);
        Assert.Equal((tutorialRarity, 0), (chest.chestRarity, chest.timeToOpen));
        // A second request is not refused but answered with a JSON null.
        Assert.Equal("null", await player.CallAndGetTextAsync("GrantFTUEChest", korvuId));
    }

    [Fact]
    public async Task A_Korvu_has_at_most_three_chests()
    {
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync();
        var tutorialChest = await GrantTutorialChestAsync(player, korvuId);
        await WinChestAsync(player, korvuId);
        await WinChestAsync(player, korvuId);
        // The tutorial chest counts towards the limit, so the third win still returns a result but
        // no chest.
        Assert.Null((await WinMatchAsync(player, korvuId)).chestReward);

        // The tutorial chest has an opening time of 0, so it can be opened without being started,
        // which frees a place.
        Assert.NotEmpty(await player.CallFunctionAsync<List<RewardData>>("UnlockChest", tutorialChest));
        Assert.NotNull((await WinMatchAsync(player, korvuId)).chestReward);
    }

    /// <summary>
    /// Works only for the first call per player, because a later one returns null and has no chest
    /// to read.
    /// </summary>
    static async Task<TrackedChest> GrantTutorialChestAsync(TestPlayer player, int korvuId) =>
        RecordJson.Read<RewardData>(await player.CallAndGetTextAsync("GrantFTUEChest",
            korvuId)).chestItem!.newChestData;

    /// <summary>
    /// The Korvu needs a free chest place, otherwise the win has no reward and this throws.
    /// </summary>
    async Task<TrackedChest> WinChestAsync(TestPlayer player, int korvuId) =>
        (await WinMatchAsync(player, korvuId)).chestReward!.chestItem!.newChestData;

    /// <summary>
    /// The start time must be set before the clock moves, since the server measures the length of
    /// the match from it. Each call moves the shared clock by eight minutes, so win the chests a
    /// test needs before starting an opening timer.
    /// </summary>
    async Task<EndMatchResultsData> WinMatchAsync(TestPlayer player, int korvuId)
    {
        await player.CallAndGetTextAsync("SetGameStartTime");
        // The server does not count wins that came too fast.
        server.Time.Now += TimeSpan.FromMinutes(8);
        return await player.ReportResultAsync(korvuId, victory: true);
    }
}
