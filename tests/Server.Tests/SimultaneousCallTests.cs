/*
 * Checks that calls arriving at the same time neither lose changes nor take effect twice. Each
 * test starts many calls together with Task.WhenAll and then compares the number of successes or
 * the final balance with what one call after another would give. Two tests add a second server on
 * the same database, so a lock inside one process would not be enough to pass them.
 */
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class SimultaneousCallTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task Simultaneous_purchases_cannot_spend_the_same_Zozove()
    {
        var player = await server.NewPlayerAsync();
        // The test depends on this balance: 100 pays for exactly one pack, so only one of the 20
        // purchases may succeed.
        Assert.Equal(100, await player.GetBalanceAsync(VirtualCurrencies.Zozove));

        // Each call yields 1 if it bought a pack and 0 if it was refused, so the sum is the number
        // of sales. Any other exception fails the test.
        var purchaseCounts = await Task.WhenAll(Enumerable.Range(0, 20).Select(async _ =>
        {
            try
            {
                await player.CallAsync(
                    new PurchaseItem("Shop", "sc_korvu_cardpack1", VirtualCurrencies.Zozove, Price: 100));
                return 1;
            }
            catch (CallFailedException)
            {
                return 0;
            }
        }));

        Assert.Equal(1, purchaseCounts.Sum());
        var inventory = await player.CallAsync(new GetInventory());
        // RemainingUses is the number of packs. A new player has two and buys one more.
        Assert.Equal((0, 3),
            (inventory.Currencies[VirtualCurrencies.Zozove], inventory.Items.Single().RemainingUses));
    }

    [Fact]
    public async Task Two_servers_with_one_database_do_not_lose_changes()
    {
        await using var secondServer = await StartSecondServerAsync();
        var player = await server.NewPlayerAsync();
        // Reusing the session makes both connections act for the same player, one through each
        // server.
        var secondConnection = new BackendConnection(secondServer.Address) { Session = player.Connection.Session };
        var balanceBefore = await player.GetBalanceAsync(VirtualCurrencies.Essence);

        // Even numbers use the first server and odd ones the second, 50 calls each. If one server
        // overwrote a grant made through the other, the total would fall short of 100.
        await Task.WhenAll(Enumerable.Range(0, 100).Select(i =>
            (i % 2 == 0 ? player.Connection : secondConnection)
                .CallAsync(new GrantCurrency(VirtualCurrencies.Essence, Amount: 1))));

        Assert.Equal(balanceBefore + 100, await player.GetBalanceAsync(VirtualCurrencies.Essence));
    }

    [Fact]
    public async Task When_friends_on_two_servers_challenge_each_other_only_one_challenge_succeeds()
    {
        await using var secondServer = await StartSecondServerAsync();
        TestPlayer[] players = [await server.NewPlayerAsync(), await TestPlayer.CreateAsync(new(secondServer.Address))];
        // The two must be friends before the rounds start. The request goes through one server and
        // is accepted through the other.
        await players[0].CallAndGetTextAsync("SendFriendRequest", new FriendRequestData { userID = players[1].Id });
        await players[1].CallAndGetTextAsync("AcceptFriendRequest", new FriendRequestData { userID = players[0].Id });
        for (var round = 0; round < 50; round++)
        {
            // Each player challenges the other through their own server, with a different room id,
            // such as "0 0" and "0 1" in the first round.
            var responseCodes =
                await Task.WhenAll(players.Select((player, i) =>
                    player.CallAndGetTextAsync("ChallengePlayer", new ChallengeRequest
                    {
                        roomToJoin = new() { roomID = $"{round} {i}" }, invitedUserID = players[1 - i].Id,
                    })));
            // Sorting the answers makes it irrelevant which player wins the round, but exactly one
            // must succeed.
            Assert.Equal(["200", "400"], responseCodes.Order());
            // For five seconds after a challenge, the challenged friend cannot send one back.
            server.Time.Now += TimeSpan.FromSeconds(10);
        }
    }

    /// <summary>
    /// The second server shares the folder, the database and the clock object of the first, so
    /// moving server.Time moves the time for both.
    /// </summary>
    Task<GameServer> StartSecondServerAsync() => GameServer.StartAsync(new ServerOptions
    {
        DataFolder = server.DataFolder,
        PostgreSql = server.Options.PostgreSql,
        DeveloperFunctions = true,
        CallsPerSecond = 10_000,
    }, builder => builder.Services.AddSingleton<TimeProvider>(server.Time));

    [Fact]
    public async Task Simultaneous_calls_open_a_chest_only_once()
    {
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync();
        var reward = Records.RecordJson.Read<RewardData>(await player.CallAndGetTextAsync("GrantFTUEChest", korvuId));
        var chest = reward.chestItem!.newChestData;

        var results =
            await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => player.CallAndGetResultAsync("UnlockChest", chest)));

        // All 20 calls name the same chest. The losing calls return a result other than Success
        // instead of throwing, so the results can be counted directly.
        Assert.Single(results, result => result.results == ResultsType.Success);
    }
}
