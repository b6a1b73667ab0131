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
    public async Task Two_players_become_friends_and_part_again()
    {
        var (one, two) = (await NewPlayerAsync("Biscuit"), await NewPlayerAsync("Pickle"));

        Assert.Equal("4041", await one.RunAsync("SendFriendRequest", RequestTo("nobody")));
        Assert.Equal("200", await one.RunAsync("SendFriendRequest", RequestTo(two.Id)));
        Assert.Equal("4041", await one.RunAsync("AcceptFriendRequest", RequestTo(two.Id)));
        Assert.Equal((FriendStatus.RequestReceived, FriendGameState.Offline), await GetFriendStateAsync(two));
        Assert.Equal("Requester", Assert.Single((await two.CallAsync(new GetFriends())).Single().Tags));
        Assert.Equal("200", await two.RunAsync("DeclineFriendRequest", RequestTo(one.Id)));
        Assert.Equal("200", await one.RunAsync("SendFriendRequest", RequestTo(two.Id)));
        Assert.Equal(NotificationType.FriendSync, Assert.Single(await ReadMessagesAsync(two)).type);
        Assert.Equal("", await two.RunAsync("GetNotifications"));

        Assert.Equal("200", await two.RunAsync("AcceptFriendRequest", RequestTo(one.Id)));
        Assert.Equal("4091", await one.RunAsync("SendFriendRequest", RequestTo(two.Id)));

        var creatureId = await two.CreateCreatureAsync();
        Assert.Equal($"{creatureId}", (await GetOnlyFriendAsync(one)).CustomData[ServerConstants.FRIEND_KORVU_KEY]);

        await two.RunAsync("UpdateGameStatus", (int)FriendGameState.Busy);
        Assert.Equal((FriendStatus.ConfirmedFriend, FriendGameState.Busy), await GetFriendStateAsync(one));
        server.Time.Now += TimeSpan.FromMinutes(2);
        Assert.Equal((FriendStatus.ConfirmedFriend, FriendGameState.Offline), await GetFriendStateAsync(one));

        Assert.Equal("200", await one.RunAsync("RemoveFriend", RequestTo(two.Id)));
        Assert.Equal("[]", await two.RunAsync("GetFriendsList"));
    }

    [Fact]
    public async Task Friends_on_two_servers_see_each_other_though_one_server_has_the_wrong_time()
    {
        var fastClock = new ManualTime { Now = DateTimeOffset.UtcNow + TimeSpan.FromMinutes(2) };
        Task<GameServer> StartServerAsync(TimeProvider clock) => GameServer.StartAsync(
            new ServerOptions { DataFolder = server.DataFolder, PostgreSql = server.Options.PostgreSql },
            builder => builder.Services.AddSingleton(provider =>
                new DatabaseTime(provider.GetRequiredService<Database>(), clock)));
        await using var correctServer = await StartServerAsync(TimeProvider.System);
        await using var fastServer = await StartServerAsync(fastClock);
        var one = await TestPlayer.CreateAsync(new(correctServer.Address));
        var two = await TestPlayer.CreateAsync(new(fastServer.Address));
        await BefriendAsync(one, two);
        foreach (var player in new[] { one, two })
            await player.RunAsync("UpdateGameStatus", (int)FriendGameState.Busy);

        Assert.Equal([FriendGameState.Busy, FriendGameState.Busy],
            [(await GetFriendStateAsync(one)).GameState, (await GetFriendStateAsync(two)).GameState]);
    }

    [Fact]
    public async Task Two_players_can_send_each_other_friend_requests_at_the_same_moment()
    {
        var (one, two) = (await NewPlayerAsync("Gravy"), await NewPlayerAsync("Crumpet"));

        for (var i = 0; i < 100; i++)
        {
            Assert.Equal(["200", "200"],
                await Task.WhenAll(one.RunAsync("SendFriendRequest", RequestTo(two.Id)),
                    two.RunAsync("SendFriendRequest", RequestTo(one.Id))));
            Assert.Equal("200", await one.RunAsync("RemoveFriend", RequestTo(two.Id)));
        }
    }

    [Fact]
    public async Task A_blocked_player_cannot_send_friend_requests()
    {
        var (one, two) = (await NewPlayerAsync("Olive"), await NewPlayerAsync("Mustard"));
        await BefriendAsync(one, two);

        Assert.Equal("200", await one.RunAsync("BlockPlayer", two.Id));
        Assert.Equal("4092", await one.RunAsync("BlockPlayer", two.Id));
        Assert.Equal("[]", await two.RunAsync("GetFriendsList"));
        Assert.Equal("4092", await two.RunAsync("SendFriendRequest", RequestTo(one.Id)));
        Assert.True(RecordJson.Read<BlockedUsers>(await one.RunAsync("GetBlockedPlayers")).ContainsUser(two.Id));

        Assert.Equal("200", await one.RunAsync("UnblockPlayer", two.Id));
        Assert.Equal("200", await two.RunAsync("SendFriendRequest", RequestTo(one.Id)));
    }

    [Fact]
    public async Task A_friend_link_works_for_a_day()
    {
        var (one, two) = (await NewPlayerAsync("Waffle"), await NewPlayerAsync("Syrup"));
        var link = await one.RunAsync("GenerateDeepLink");

        Assert.Equal("400", await one.RunAsync("ConsumeDeepLink", link));
        Assert.Equal("4042", await two.RunAsync("ConsumeDeepLink", link + "x"));
        Assert.Equal("200", await two.RunAsync("ConsumeDeepLink", link));
        Assert.Equal(FriendStatus.RequestReceived, (await GetFriendStateAsync(one)).Status);

        server.Time.Now += TimeSpan.FromHours(25);
        Assert.Equal("4042", await two.RunAsync("ConsumeDeepLink", link));
    }

    [Fact]
    public async Task Players_can_challenge_only_friends_and_recent_opponents()
    {
        var (one, two, three) =
            (await NewPlayerAsync("Nacho"), await NewPlayerAsync("Salsa"), await NewPlayerAsync("Dip"));
        object CreateChallenge(TestPlayer invited, string roomName = "room-1") => new ChallengeRequest
        {
            roomToJoin = new MatchmakingRoom
            {
                roomID = roomName,
                // The server ignores this false creator.
                creatorID = three.Id, creatorDisplayName = "Somebody else",
            },
            invitedUserID = invited.Id,
        };
        await BefriendAsync(one, two);
        await ReadMessagesAsync(two);

        Assert.Equal("4041", await one.RunAsync("ChallengePlayer", CreateChallenge(three)));
        var presence = server.Host.Services.GetRequiredService<Presence>();
        await presence.SetAsync(two.Id, FriendGameState.Busy);
        Assert.Equal("400", await one.RunAsync("ChallengePlayer", CreateChallenge(two)));
        await presence.SetAsync(two.Id, FriendGameState.InMenus);
        Assert.Equal("200", await one.RunAsync("ChallengePlayer", CreateChallenge(two, "room-0")));
        Assert.Equal("200", await one.RunAsync("ChallengePlayer", CreateChallenge(two)));

        var message = Assert.Single(await ReadMessagesAsync(two));
        Assert.Equal((NotificationType.Challenge, "\"room-1\""), (message.type, message.content));
        var invitation =
            JsonConvert.DeserializeObject<MatchmakingRoom>(await two.RunAsync("GetPrivateRoom", "room-1"))!;
        Assert.Equal((one.Id, "Nacho"), (invitation.creatorID, invitation.creatorDisplayName.Split('#')[0]));
        Assert.Equal("", await three.RunAsync("GetPrivateRoom", "room-1"));

        // After a match, the two players are recent opponents.
        var room = Room.Create(new(Lobbies.Unranked, new(), "match"), "");
        var matches = server.Host.Services.GetRequiredService<MatchStore>();
        foreach (var player in new[] { one, three })
            await server.Host.Services.GetRequiredService<Database>().WriteAsync(connection =>
                matches.RegisterAsync(connection, room, player.Id, new(1, 1, "Player", [new object?[] { 0 }])));
        Assert.Equal("200", await one.RunAsync("ChallengePlayer", CreateChallenge(three)));
        await three.RunAsync("BlockPlayer", one.Id);
        Assert.Equal("4041", await one.RunAsync("ChallengePlayer", CreateChallenge(three)));
    }

    [Fact]
    public async Task A_friends_list_holds_at_most_two_hundred_players()
    {
        var popular = await NewPlayerAsync("Popular");
        var friends = await Task.WhenAll(Enumerable.Range(0, 201).Select(_ => server.NewPlayerAsync()));
        foreach (var friend in friends[..200])
            Assert.Equal("200", await popular.RunAsync("SendFriendRequest", RequestTo(friend.Id)));

        Assert.Equal("4093", await popular.RunAsync("SendFriendRequest", RequestTo(friends[200].Id)));
        Assert.Equal("4094", await friends[200].RunAsync("SendFriendRequest", RequestTo(popular.Id)));
    }

    [Fact]
    public async Task A_friend_request_arrives_even_after_two_hundred_others()
    {
        var (popular, friend) = (await NewPlayerAsync("Popular"), await NewPlayerAsync("Zorro"));
        foreach (var stranger in await Task.WhenAll(Enumerable.Range(0, 210).Select(_ => server.NewPlayerAsync())))
            Assert.Equal("200", await stranger.RunAsync("SendFriendRequest", RequestTo(popular.Id)));
        server.Time.Now += TimeSpan.FromSeconds(1);
        Assert.Equal("200", await friend.RunAsync("SendFriendRequest", RequestTo(popular.Id)));

        var list = JsonConvert.DeserializeObject<List<FriendReply>>(await popular.RunAsync("GetFriendsList"))!;
        Assert.Equal(200, list.Count);
        Assert.Contains(list, entry => entry.Id == friend.Id);
        Assert.Equal("200", await popular.RunAsync("AcceptFriendRequest", RequestTo(friend.Id)));
    }

    static FriendRequestData RequestTo(string id) => new() { userID = id };

    async Task<TestPlayer> NewPlayerAsync(string name)
    {
        var player = await server.NewPlayerAsync();
        await player.CallAsync(new SetDisplayName($"{name}#{Random.Shared.Next(9999)}"));
        return player;
    }

    static async Task BefriendAsync(TestPlayer one, TestPlayer two)
    {
        await one.RunAsync("SendFriendRequest", RequestTo(two.Id));
        await two.RunAsync("SendFriendRequest", RequestTo(one.Id));
    }

    static async Task<(FriendStatus Status, FriendGameState GameState)> GetFriendStateAsync(TestPlayer player)
    {
        var friend = await GetOnlyFriendAsync(player);
        return (friend.Status, friend.GameState);
    }

    static async Task<FriendReply> GetOnlyFriendAsync(TestPlayer player) =>
        JsonConvert.DeserializeObject<List<FriendReply>>(await player.RunAsync("GetFriendsList"))!.Single();

    static async Task<List<Notification>> ReadMessagesAsync(TestPlayer player) =>
        JsonConvert.DeserializeObject<List<Notification>>(await player.RunAsync("GetNotifications"))!;
}
