using Korvu.Server.Matches;
using Korvu.Server.Social;
using Korvu.Server.Storage;
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class FriendTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task Accepting_a_request_makes_both_players_friends()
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

        var korvu = await two.CreateCreatureAsync();
        Assert.Equal($"{korvu}", (await GetOnlyFriendAsync(one)).CustomData[ServerConstants.FRIEND_KORVU_KEY]);

        await two.RunAsync("UpdateGameStatus", (int)FriendGameState.Busy);
        Assert.Equal((FriendStatus.ConfirmedFriend, FriendGameState.Busy), await GetFriendStateAsync(one));
        server.Time.Now += TimeSpan.FromMinutes(2);
        Assert.Equal((FriendStatus.ConfirmedFriend, FriendGameState.Offline), await GetFriendStateAsync(one));

        Assert.Equal("200", await one.RunAsync("RemoveFriend", RequestTo(two.Id)));
        Assert.Equal("[]", await two.RunAsync("GetFriendsList"));
    }

    [Fact]
    public async Task Friends_on_two_servers_see_each_other_though_one_has_the_wrong_time()
    {
        var wrong = new ManualTime { Now = DateTimeOffset.UtcNow + TimeSpan.FromMinutes(2) };
        Task<GameServer> StartAsync(TimeProvider clock) => GameServer.StartAsync(
            new ServerOptions { DataFolder = server.DataFolder, PostgreSql = server.Options.PostgreSql },
            builder => builder.Services.AddSingleton(provider =>
                new DatabaseTime(provider.GetRequiredService<Database>(), clock)));
        await using var right = await StartAsync(TimeProvider.System);
        await using var ahead = await StartAsync(wrong);
        var one = await TestPlayer.CreateAsync(new(right.Address));
        var two = await TestPlayer.CreateAsync(new(ahead.Address));
        await BefriendAsync(one, two);
        foreach (var player in new[] { one, two })
            await player.RunAsync("UpdateGameStatus", (int)FriendGameState.Busy);

        Assert.Equal([FriendGameState.Busy, FriendGameState.Busy],
            [(await GetFriendStateAsync(one)).Item2, (await GetFriendStateAsync(two)).Item2]);
    }

    [Fact]
    public async Task Two_players_may_ask_each_other_at_the_same_moment()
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
    public async Task A_blocked_player_cannot_ask_again()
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
        Assert.Equal(FriendStatus.RequestReceived, (await GetFriendStateAsync(one)).Item1);

        server.Time.Now += TimeSpan.FromHours(25);
        Assert.Equal("4042", await two.RunAsync("ConsumeDeepLink", link));
    }

    [Fact]
    public async Task Only_a_friend_or_a_recent_opponent_is_challenged_and_only_those_two_know_the_room()
    {
        var (one, two, third) =
            (await NewPlayerAsync("Nacho"), await NewPlayerAsync("Salsa"), await NewPlayerAsync("Dip"));
        object Challenge(TestPlayer to, string room = "room-1") => new ChallengeRequest
        {
            roomToJoin = new MatchmakingRoom
            {
                roomID = room, creatorID = third.Id, creatorDisplayName = "Somebody else",
            },
            invitedUserID = to.Id,
        };
        await BefriendAsync(one, two);
        await ReadMessagesAsync(two);

        Assert.Equal("4041", await one.RunAsync("ChallengePlayer", Challenge(third)));
        var presence = server.Game.Services.GetRequiredService<Presence>();
        await presence.SetAsync(two.Id, FriendGameState.Busy);
        Assert.Equal("400", await one.RunAsync("ChallengePlayer", Challenge(two)));
        await presence.SetAsync(two.Id, FriendGameState.InMenus);
        Assert.Equal("200", await one.RunAsync("ChallengePlayer", Challenge(two, "room-0")));
        Assert.Equal("200", await one.RunAsync("ChallengePlayer", Challenge(two)));

        var message = Assert.Single(await ReadMessagesAsync(two));
        Assert.Equal((NotificationType.Challenge, "\"room-1\""), (message.type, message.content));
        var invitation =
            JsonConvert.DeserializeObject<MatchmakingRoom>(await two.RunAsync("GetPrivateRoom", "room-1"))!;
        Assert.Equal((one.Id, "Nacho"), (invitation.creatorID, invitation.creatorDisplayName.Split('#')[0]));
        Assert.Equal("", await third.RunAsync("GetPrivateRoom", "room-1"));

        var room = Room.Create(new(Lobbies.Unranked, new(), "met"), "");
        var matches = server.Game.Services.GetRequiredService<MatchStore>();
        foreach (var player in new[] { one, third })
            await server.Game.Services.GetRequiredService<Database>().WriteAsync(connection =>
                matches.RegisterAsync(connection, room, player.Id, new(1, 1, "Player", [new object?[] { 0 }])));
        Assert.Equal("200", await one.RunAsync("ChallengePlayer", Challenge(third)));
        await third.RunAsync("BlockPlayer", one.Id);
        Assert.Equal("4041", await one.RunAsync("ChallengePlayer", Challenge(third)));
    }

    [Fact]
    public async Task A_list_holds_two_hundred_friends()
    {
        var full = await NewPlayerAsync("Popular");
        var friends = await Task.WhenAll(Enumerable.Range(0, 201).Select(_ => server.NewPlayerAsync()));
        foreach (var friend in friends[..200])
            Assert.Equal("200", await full.RunAsync("SendFriendRequest", RequestTo(friend.Id)));

        Assert.Equal("4093", await full.RunAsync("SendFriendRequest", RequestTo(friends[200].Id)));
        Assert.Equal("4094", await friends[200].RunAsync("SendFriendRequest", RequestTo(full.Id)));
    }

    [Fact]
    public async Task A_friend_request_arrives_even_after_two_hundred_others()
    {
        var (asked, friend) = (await NewPlayerAsync("Popular"), await NewPlayerAsync("Zorro"));
        foreach (var stranger in await Task.WhenAll(Enumerable.Range(0, 210).Select(_ => server.NewPlayerAsync())))
            Assert.Equal("200", await stranger.RunAsync("SendFriendRequest", RequestTo(asked.Id)));
        server.Time.Now += TimeSpan.FromSeconds(1);
        Assert.Equal("200", await friend.RunAsync("SendFriendRequest", RequestTo(asked.Id)));

        var list = JsonConvert.DeserializeObject<List<FriendReply>>(await asked.RunAsync("GetFriendsList"))!;
        Assert.Equal(200, list.Count);
        Assert.Contains(list, entry => entry.Id == friend.Id);
        Assert.Equal("200", await asked.RunAsync("AcceptFriendRequest", RequestTo(friend.Id)));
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

    static async Task<(FriendStatus, FriendGameState)> GetFriendStateAsync(TestPlayer player)
    {
        var friend = await GetOnlyFriendAsync(player);
        return (friend.Status, friend.GameState);
    }

    static async Task<FriendReply> GetOnlyFriendAsync(TestPlayer player) =>
        JsonConvert.DeserializeObject<List<FriendReply>>(await player.RunAsync("GetFriendsList"))!.Single();

    static async Task<List<Notification>> ReadMessagesAsync(TestPlayer player) =>
        JsonConvert.DeserializeObject<List<Notification>>(await player.RunAsync("GetNotifications"))!;
}
