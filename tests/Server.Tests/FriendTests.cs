using Korvu.Server.Matches;
using Korvu.Server.Social;
using Korvu.Server.Storage;
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

/// <summary>
/// Tests friend requests, friend links and challenges. The enum FriendSystemResponse explains the answers of the
/// server, such as "4041".
/// </summary>
public sealed class FriendTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task Two_players_become_friends_and_end_their_friendship()
    {
        var (player1, player2) = (await NewPlayerAsync("Biscuit"), await NewPlayerAsync("Pickle"));

        Assert.Equal("4041", await player1.RunAsync("SendFriendRequest", RequestTo("nobody")));
        Assert.Equal("200", await player1.RunAsync("SendFriendRequest", RequestTo(player2.Id)));
        Assert.Equal("4041", await player1.RunAsync("AcceptFriendRequest", RequestTo(player2.Id)));
        Assert.Equal((FriendStatus.RequestReceived, FriendGameState.Offline), await GetOnlyFriendStateAsync(player2));
        Assert.Equal("Requester", Assert.Single((await player2.CallAsync(new GetFriends())).Single().Tags));
        Assert.Equal("200", await player2.RunAsync("DeclineFriendRequest", RequestTo(player1.Id)));
        Assert.Equal("200", await player1.RunAsync("SendFriendRequest", RequestTo(player2.Id)));
        Assert.Equal(NotificationType.FriendSync, Assert.Single(await ReadNotificationsAsync(player2)).type);
        Assert.Equal("", await player2.RunAsync("GetNotifications"));

        Assert.Equal("200", await player2.RunAsync("AcceptFriendRequest", RequestTo(player1.Id)));
        Assert.Equal("4091", await player1.RunAsync("SendFriendRequest", RequestTo(player2.Id)));

        var creatureId = await player2.CreateCreatureAsync();
        Assert.Equal($"{creatureId}", (await GetOnlyFriendAsync(player1)).CustomData[ServerConstants.FRIEND_KORVU_KEY]);

        await player2.RunAsync("UpdateGameStatus", (int)FriendGameState.Busy);
        Assert.Equal((FriendStatus.ConfirmedFriend, FriendGameState.Busy), await GetOnlyFriendStateAsync(player1));
        server.Time.Now += TimeSpan.FromMinutes(2);
        Assert.Equal((FriendStatus.ConfirmedFriend, FriendGameState.Offline), await GetOnlyFriendStateAsync(player1));

        Assert.Equal("200", await player1.RunAsync("RemoveFriend", RequestTo(player2.Id)));
        Assert.Equal("[]", await player2.RunAsync("GetFriendsList"));
    }

    [Fact]
    public async Task Friends_see_each_others_status_though_one_of_two_servers_has_the_wrong_time()
    {
        var wrongClock = new ManualTime { Now = DateTimeOffset.UtcNow + TimeSpan.FromMinutes(2) };
        Task<GameServer> StartServerAsync(TimeProvider clock) => GameServer.StartAsync(
            new ServerOptions { DataFolder = server.DataFolder, PostgreSql = server.Options.PostgreSql },
            builder => builder.Services.AddSingleton(provider =>
                new DatabaseTime(provider.GetRequiredService<Database>(), clock)));
        await using var serverWithCorrectTime = await StartServerAsync(TimeProvider.System);
        await using var serverWithWrongTime = await StartServerAsync(wrongClock);
        var player1 = await TestPlayer.CreateAsync(new(serverWithCorrectTime.Address));
        var player2 = await TestPlayer.CreateAsync(new(serverWithWrongTime.Address));
        await BefriendAsync(player1, player2);
        foreach (var player in new[] { player1, player2 })
            await player.RunAsync("UpdateGameStatus", (int)FriendGameState.Busy);

        Assert.Equal([FriendGameState.Busy, FriendGameState.Busy],
            [(await GetOnlyFriendStateAsync(player1)).GameState, (await GetOnlyFriendStateAsync(player2)).GameState]);
    }

    [Fact]
    public async Task Two_players_can_send_each_other_friend_requests_at_the_same_moment()
    {
        var (player1, player2) = (await NewPlayerAsync("Gravy"), await NewPlayerAsync("Crumpet"));

        for (var i = 0; i < 100; i++)
        {
            Assert.Equal(["200", "200"],
                await Task.WhenAll(player1.RunAsync("SendFriendRequest", RequestTo(player2.Id)),
                    player2.RunAsync("SendFriendRequest", RequestTo(player1.Id))));
            Assert.Equal("200", await player1.RunAsync("RemoveFriend", RequestTo(player2.Id)));
        }
    }

    [Fact]
    public async Task A_blocked_player_cannot_send_friend_requests()
    {
        var (player1, player2) = (await NewPlayerAsync("Olive"), await NewPlayerAsync("Mustard"));
        await BefriendAsync(player1, player2);

        Assert.Equal("200", await player1.RunAsync("BlockPlayer", player2.Id));
        Assert.Equal("4092", await player1.RunAsync("BlockPlayer", player2.Id));
        Assert.Equal("[]", await player2.RunAsync("GetFriendsList"));
        Assert.Equal("4092", await player2.RunAsync("SendFriendRequest", RequestTo(player1.Id)));
        Assert.True(
            RecordJson.Read<BlockedUsers>(await player1.RunAsync("GetBlockedPlayers")).ContainsUser(player2.Id));

        Assert.Equal("200", await player1.RunAsync("UnblockPlayer", player2.Id));
        Assert.Equal("200", await player2.RunAsync("SendFriendRequest", RequestTo(player1.Id)));
    }

    [Fact]
    public async Task A_friend_link_works_for_a_day()
    {
        var (player1, player2) = (await NewPlayerAsync("Waffle"), await NewPlayerAsync("Syrup"));
        var link = await player1.RunAsync("GenerateDeepLink");

        Assert.Equal("400", await player1.RunAsync("ConsumeDeepLink", link));
        Assert.Equal("4042", await player2.RunAsync("ConsumeDeepLink", link + "x"));
        Assert.Equal("200", await player2.RunAsync("ConsumeDeepLink", link));
        Assert.Equal(FriendStatus.RequestReceived, (await GetOnlyFriendStateAsync(player1)).Status);

        server.Time.Now += TimeSpan.FromHours(25);
        Assert.Equal("4042", await player2.RunAsync("ConsumeDeepLink", link));
    }

    [Fact]
    public async Task Players_can_challenge_only_friends_and_recent_opponents()
    {
        var (player1, player2, player3) =
            (await NewPlayerAsync("Nacho"), await NewPlayerAsync("Salsa"), await NewPlayerAsync("Dip"));
        object CreateChallenge(TestPlayer invited, string roomName = "room-1") => new ChallengeRequest
        {
            roomToJoin = new MatchmakingRoom
            {
                roomID = roomName,
                // The server ignores this false creator.
                creatorID = player3.Id, creatorDisplayName = "Somebody else",
            },
            invitedUserID = invited.Id,
        };
        await BefriendAsync(player1, player2);
        await ReadNotificationsAsync(player2);

        Assert.Equal("4041", await player1.RunAsync("ChallengePlayer", CreateChallenge(player3)));
        var presence = server.Host.Services.GetRequiredService<Presence>();
        await presence.SetAsync(player2.Id, FriendGameState.Busy);
        Assert.Equal("400", await player1.RunAsync("ChallengePlayer", CreateChallenge(player2)));
        await presence.SetAsync(player2.Id, FriendGameState.InMenus);
        Assert.Equal("200", await player1.RunAsync("ChallengePlayer", CreateChallenge(player2, "room-0")));
        Assert.Equal("200", await player1.RunAsync("ChallengePlayer", CreateChallenge(player2)));

        var notification = Assert.Single(await ReadNotificationsAsync(player2));
        Assert.Equal((NotificationType.Challenge, "\"room-1\""), (notification.type, notification.content));
        var invitation =
            JsonConvert.DeserializeObject<MatchmakingRoom>(await player2.RunAsync("GetPrivateRoom", "room-1"))!;
        Assert.Equal((player1.Id, "Nacho"), (invitation.creatorID, invitation.creatorDisplayName.Split('#')[0]));
        Assert.Equal("", await player3.RunAsync("GetPrivateRoom", "room-1"));

        // A match makes player1 and player3 recent opponents.
        var room = Room.Create(new(Lobbies.Unranked, new(), "match"), "");
        var matches = server.Host.Services.GetRequiredService<MatchStore>();
        foreach (var player in new[] { player1, player3 })
            await server.Host.Services.GetRequiredService<Database>().WriteAsync(connection =>
                matches.RegisterAsync(connection, room, player.Id, new(1, 1, "Player", [new object?[] { 0 }])));
        Assert.Equal("200", await player1.RunAsync("ChallengePlayer", CreateChallenge(player3)));
        await player3.RunAsync("BlockPlayer", player1.Id);
        Assert.Equal("4041", await player1.RunAsync("ChallengePlayer", CreateChallenge(player3)));
    }

    [Fact]
    public async Task A_friends_list_holds_at_most_two_hundred_players()
    {
        var popularPlayer = await NewPlayerAsync("Popular");
        var friends = await Task.WhenAll(Enumerable.Range(0, 201).Select(_ => server.NewPlayerAsync()));
        foreach (var friend in friends[..200])
            Assert.Equal("200", await popularPlayer.RunAsync("SendFriendRequest", RequestTo(friend.Id)));

        Assert.Equal("4093", await popularPlayer.RunAsync("SendFriendRequest", RequestTo(friends[200].Id)));
        Assert.Equal("4094", await friends[200].RunAsync("SendFriendRequest", RequestTo(popularPlayer.Id)));
    }

    [Fact]
    public async Task A_friend_request_arrives_even_after_two_hundred_others()
    {
        var (popularPlayer, friend) = (await NewPlayerAsync("Popular"), await NewPlayerAsync("Zorro"));
        foreach (var stranger in await Task.WhenAll(Enumerable.Range(0, 210).Select(_ => server.NewPlayerAsync())))
            Assert.Equal("200", await stranger.RunAsync("SendFriendRequest", RequestTo(popularPlayer.Id)));
        server.Time.Now += TimeSpan.FromSeconds(1);
        Assert.Equal("200", await friend.RunAsync("SendFriendRequest", RequestTo(popularPlayer.Id)));

        var list = JsonConvert.DeserializeObject<List<FriendDetails>>(await popularPlayer.RunAsync("GetFriendsList"))!;
        Assert.Equal(200, list.Count);
        Assert.Contains(list, entry => entry.Id == friend.Id);
        Assert.Equal("200", await popularPlayer.RunAsync("AcceptFriendRequest", RequestTo(friend.Id)));
    }

    static FriendRequestData RequestTo(string id) => new() { userID = id };

    async Task<TestPlayer> NewPlayerAsync(string name)
    {
        var player = await server.NewPlayerAsync();
        await player.CallAsync(new SetDisplayName($"{name}#{Random.Shared.Next(9999)}"));
        return player;
    }

    static async Task BefriendAsync(TestPlayer player1, TestPlayer player2)
    {
        await player1.RunAsync("SendFriendRequest", RequestTo(player2.Id));
        await player2.RunAsync("SendFriendRequest", RequestTo(player1.Id));
    }

    static async Task<(FriendStatus Status, FriendGameState GameState)> GetOnlyFriendStateAsync(TestPlayer player)
    {
        var friend = await GetOnlyFriendAsync(player);
        return (friend.Status, friend.GameState);
    }

    static async Task<FriendDetails> GetOnlyFriendAsync(TestPlayer player) =>
        JsonConvert.DeserializeObject<List<FriendDetails>>(await player.RunAsync("GetFriendsList"))!.Single();

    static async Task<List<Notification>> ReadNotificationsAsync(TestPlayer player) =>
        JsonConvert.DeserializeObject<List<Notification>>(await player.RunAsync("GetNotifications"))!;
}
