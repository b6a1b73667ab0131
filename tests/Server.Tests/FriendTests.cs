/*
 * Tests friend requests, blocking, friend links, online status, notifications and challenges
 * between players of a shared test server. Many of these functions answer with a code as plain
 * text, so the tests compare strings instead of expecting exceptions. A friendship arises when a
 * request is accepted or when both players have sent one, which is the shortcut that the helper
 * BefriendAsync takes. Tests about expiry move the server's manual clock, and each test creates
 * its own players because lists and notifications belong to a player.
 */
using Korvu.Server.Matches;
using Korvu.Server.Social;
using Korvu.Server.Storage;
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class FriendTests(TestServer server) : IClassFixture<TestServer>
{
    /// <summary>
    /// The four-digit codes distinguish cases with the same first three digits, such as 4041 for a
    /// missing player and 4042 for a missing link.
    /// </summary>
    const string Success = "200", Failure = "400", UserNotFound = "4041", LinkNotFound = "4042",
        AlreadyFriends = "4091", AlreadyBlocked = "4092", FriendsListFull = "4093", OtherFriendsListFull = "4094";

    [Fact]
    public async Task A_friend_request_to_an_unknown_player_fails()
    {
        var player = await NewPlayerAsync("Biscuit");

        Assert.Equal(UserNotFound, await player.CallAndGetTextAsync("SendFriendRequest", WithPlayer("nobody")));
    }

    [Fact]
    public async Task Only_the_receiver_of_a_friend_request_can_accept_it()
    {
        var (sender, receiver) = (await NewPlayerAsync("Biscuit"), await NewPlayerAsync("Pickle"));

        Assert.Equal(Success, await sender.CallAndGetTextAsync("SendFriendRequest", WithPlayer(receiver.Id)));
        // The sender has received no request from the other player, so there is nothing to accept
        // and the answer is the same as for an unknown player.
        Assert.Equal(UserNotFound, await sender.CallAndGetTextAsync("AcceptFriendRequest", WithPlayer(receiver.Id)));
        Assert.Equal((FriendStatus.RequestReceived, FriendGameState.Offline),
            await GetStateOfOnlyFriendAsync(receiver));
        // GetFriends is a second view of the same list, which marks the pending request with a tag
        // instead of a status.
        Assert.Equal("Requester", Assert.Single((await receiver.CallAsync(new GetFriends())).Single().Tags));

        Assert.Equal(Success, await receiver.CallAndGetTextAsync("AcceptFriendRequest", WithPlayer(sender.Id)));
        // The sender did nothing after the request, yet counts as a friend too: accepting creates
        // the friendship for both sides.
        Assert.Equal(AlreadyFriends, await sender.CallAndGetTextAsync("SendFriendRequest", WithPlayer(receiver.Id)));
    }

    [Fact]
    public async Task A_declined_friend_request_can_be_sent_again()
    {
        var (sender, receiver) = (await NewPlayerAsync("Biscuit"), await NewPlayerAsync("Pickle"));

        Assert.Equal(Success, await sender.CallAndGetTextAsync("SendFriendRequest", WithPlayer(receiver.Id)));
        Assert.Equal(Success, await receiver.CallAndGetTextAsync("DeclineFriendRequest", WithPlayer(sender.Id)));
        Assert.Equal(Success, await sender.CallAndGetTextAsync("SendFriendRequest", WithPlayer(receiver.Id)));
        // Accepting succeeds only if the repeated request really exists, so this checks more than
        // the answer to sending it.
        Assert.Equal(Success, await receiver.CallAndGetTextAsync("AcceptFriendRequest", WithPlayer(sender.Id)));
    }

    [Fact]
    public async Task Repeated_friend_requests_leave_one_notification_which_is_delivered_once()
    {
        var (sender, receiver) = (await NewPlayerAsync("Biscuit"), await NewPlayerAsync("Pickle"));
        await sender.CallAndGetTextAsync("SendFriendRequest", WithPlayer(receiver.Id));
        await receiver.CallAndGetTextAsync("DeclineFriendRequest", WithPlayer(sender.Id));
        await sender.CallAndGetTextAsync("SendFriendRequest", WithPlayer(receiver.Id));

        // Two requests and a refusal leave a single notification, because it only tells the game
        // to load the friends list again.
        Assert.Equal(NotificationType.FriendSync, Assert.Single(await TakeNotificationsAsync(receiver)).type);
        // Reading the notifications removes them. When none are left the answer is an empty text
        // and not an empty JSON list.
        Assert.Equal("", await receiver.CallAndGetTextAsync("GetNotifications"));
    }

    [Fact]
    public async Task Friends_see_each_others_korvu_and_status()
    {
        var (player, friend) = (await NewPlayerAsync("Biscuit"), await NewPlayerAsync("Pickle"));
        await BefriendAsync(player, friend);

        var korvuId = await friend.CreateKorvuAsync();
        // The Korvu was created after the friendship began, so the list must show the friend's
        // current data. Custom data holds texts, hence the conversion of the id.
        Assert.Equal($"{korvuId}", (await GetOnlyFriendAsync(player)).CustomData[ServerConstants.FRIEND_KORVU_KEY]);

        await friend.CallAndGetTextAsync("UpdateGameStatus", (int)FriendGameState.Busy);
        Assert.Equal((FriendStatus.ConfirmedFriend, FriendGameState.Busy), await GetStateOfOnlyFriendAsync(player));
        // A friend whose game has not reported anything for 90 seconds counts as offline.
        server.Time.Now += TimeSpan.FromMinutes(2);
        // 120 seconds have passed, more than the 90 allowed. Only the game state changes, while
        // the friendship stays confirmed.
        Assert.Equal((FriendStatus.ConfirmedFriend, FriendGameState.Offline), await GetStateOfOnlyFriendAsync(player));
    }

    [Fact]
    public async Task A_friendship_ends_for_both_players_when_one_removes_the_other()
    {
        var (player, friend) = (await NewPlayerAsync("Biscuit"), await NewPlayerAsync("Pickle"));
        await BefriendAsync(player, friend);

        Assert.Equal(Success, await player.CallAndGetTextAsync("RemoveFriend", WithPlayer(friend.Id)));
        // The list of the other player is checked, since that player did not ask for the removal.
        Assert.Equal("[]", await friend.CallAndGetTextAsync("GetFriendsList"));
    }

    /// <summary>
    /// Two more servers run on the database of the shared one, and only their clocks differ. Each
    /// player uses another server, so a status written by one server is judged by the other.
    /// </summary>
    [Fact]
    public async Task Friends_see_each_others_status_though_one_of_two_servers_has_the_wrong_time()
    {
        // The error of 120 seconds exceeds the 90 seconds after which a status is outdated. If
        // servers compared their own clocks, the fast one would take a fresh report from the other
        // for two minutes old and show that player as offline.
        var wrongClock = new ManualTime { Now = DateTimeOffset.UtcNow + TimeSpan.FromMinutes(2) };
        // Gives the server a DatabaseTime built on the chosen clock, which is the class that has
        // to make up for the wrong time.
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
            await player.CallAndGetTextAsync("UpdateGameStatus", (int)FriendGameState.Busy);

        // Both directions are checked because a clock that runs ahead would spoil only one of
        // them.
        Assert.Equal([FriendGameState.Busy, FriendGameState.Busy],
            [(await GetStateOfOnlyFriendAsync(player1)).GameState,
                (await GetStateOfOnlyFriendAsync(player2)).GameState]);
    }

    [Fact]
    public async Task Two_players_can_send_each_other_friend_requests_at_the_same_moment()
    {
        var (player1, player2) = (await NewPlayerAsync("Gravy"), await NewPlayerAsync("Crumpet"));

        // Requests that cross do not collide in every round, so the test repeats them to make a
        // conflict likely.
        for (var i = 0; i < 100; i++)
        {
            // Whichever request is handled second meets the first one and completes the
            // friendship. Neither may fail because of the other.
            Assert.Equal([Success, Success],
                await Task.WhenAll(player1.CallAndGetTextAsync("SendFriendRequest", WithPlayer(player2.Id)),
                    player2.CallAndGetTextAsync("SendFriendRequest", WithPlayer(player1.Id))));
            // Ends the friendship so that the next round starts afresh. Otherwise its requests
            // would be answered with AlreadyFriends.
            Assert.Equal(Success, await player1.CallAndGetTextAsync("RemoveFriend", WithPlayer(player2.Id)));
        }
    }

    [Fact]
    public async Task Blocking_ends_a_friendship_and_prevents_friend_requests_until_unblocking()
    {
        var (player1, player2) = (await NewPlayerAsync("Olive"), await NewPlayerAsync("Mustard"));
        await BefriendAsync(player1, player2);

        // The blocking functions take the bare player id, unlike the friend functions, which take
        // a FriendRequestData.
        Assert.Equal(Success, await player1.CallAndGetTextAsync("BlockPlayer", player2.Id));
        Assert.Equal(AlreadyBlocked, await player1.CallAndGetTextAsync("BlockPlayer", player2.Id));
        Assert.Equal("[]", await player2.CallAndGetTextAsync("GetFriendsList"));
        // The blocked player gets the same code for a friend request as the blocker gets for
        // blocking twice.
        Assert.Equal(AlreadyBlocked, await player2.CallAndGetTextAsync("SendFriendRequest", WithPlayer(player1.Id)));
        Assert.True(
            RecordJson.Read<BlockedUsers>(await player1.CallAndGetTextAsync("GetBlockedPlayers"))
                .ContainsUser(player2.Id));

        Assert.Equal(Success, await player1.CallAndGetTextAsync("UnblockPlayer", player2.Id));
        // Success instead of AlreadyFriends shows that unblocking permits new requests but does
        // not bring the old friendship back.
        Assert.Equal(Success, await player2.CallAndGetTextAsync("SendFriendRequest", WithPlayer(player1.Id)));
    }

    [Fact]
    public async Task A_friend_link_works_for_a_day()
    {
        var (player1, player2) = (await NewPlayerAsync("Waffle"), await NewPlayerAsync("Syrup"));
        var link = await player1.CallAndGetTextAsync("GenerateDeepLink");

        // Players cannot use their own link.
        Assert.Equal(Failure, await player1.CallAndGetTextAsync("ConsumeDeepLink", link));
        Assert.Equal(LinkNotFound, await player2.CallAndGetTextAsync("ConsumeDeepLink", link + "x"));
        Assert.Equal(Success, await player2.CallAndGetTextAsync("ConsumeDeepLink", link));
        // Using a link sends a friend request to the player who made it, and that player still has
        // to accept.
        Assert.Equal(FriendStatus.RequestReceived, (await GetStateOfOnlyFriendAsync(player1)).Status);

        // One hour more than the day for which a link is valid. An expired link gets the same
        // answer as one that never existed.
        server.Time.Now += TimeSpan.FromHours(25);
        Assert.Equal(LinkNotFound, await player2.CallAndGetTextAsync("ConsumeDeepLink", link));
    }

    [Fact]
    public async Task Players_can_challenge_only_friends_and_recent_opponents()
    {
        var (player1, player2, player3) =
            (await NewPlayerAsync("Nacho"), await NewPlayerAsync("Salsa"), await NewPlayerAsync("Dip"));
        await BefriendAsync(player1, player2);

        Assert.Equal(Success,
            await player1.CallAndGetTextAsync("ChallengePlayer", CreateChallenge(player2, roomName: "friends")));
        // Neither a friend nor a recent opponent, so the player is answered as if the other did
        // not exist.
        Assert.Equal(UserNotFound,
            await player1.CallAndGetTextAsync("ChallengePlayer", CreateChallenge(player3, roomName: "strangers")));

        // A match makes player1 and player3 recent opponents.
        var room = Room.Create(new(Lobbies.Unranked, new(), Name: "match"), appVersion: "");
        // Registers both players in one room directly in the store, which makes them recent
        // opponents without playing a match.
        var matches = server.Host.Services.GetRequiredService<MatchStore>();
        const int korvuId = 0;
        foreach (var player in new[] { player1, player3 })
            await server.Host.Services.GetRequiredService<Database>().WriteAsync(connection =>
                matches.RegisterAsync(connection, room, player.Id,
                    new(ViewId: 1, Owner: 1, "Player", [new object?[] { korvuId }])));
        Assert.Equal(Success,
            await player1.CallAndGetTextAsync("ChallengePlayer", CreateChallenge(player3, roomName: "opponents")));
        // A block outweighs the recent match, and the challenger gets the same answer as for a
        // stranger.
        await player3.CallAndGetTextAsync("BlockPlayer", player1.Id);
        Assert.Equal(UserNotFound,
            await player1.CallAndGetTextAsync("ChallengePlayer", CreateChallenge(player3, roomName: "blocked")));
    }

    [Fact]
    public async Task A_busy_friend_cannot_be_challenged()
    {
        var (player, friend) = (await NewPlayerAsync("Nacho"), await NewPlayerAsync("Salsa"));
        await BefriendAsync(player, friend);
        var presence = server.Host.Services.GetRequiredService<Presence>();

        // Sets the status directly in the server's service, without a call from the friend's game.
        await presence.SetAsync(friend.Id, FriendGameState.Busy);
        Assert.Equal(Failure,
            await player.CallAndGetTextAsync("ChallengePlayer", CreateChallenge(friend, roomName: "busy")));
        // Only the status differs from the refused challenge, so it alone decided the answer.
        await presence.SetAsync(friend.Id, FriendGameState.InMenus);
        Assert.Equal(Success,
            await player.CallAndGetTextAsync("ChallengePlayer", CreateChallenge(friend, roomName: "in-menus")));
    }

    [Fact]
    public async Task Only_the_latest_challenge_of_a_friend_is_delivered()
    {
        var (player, friend) = (await NewPlayerAsync("Nacho"), await NewPlayerAsync("Salsa"));
        await BefriendAsync(player, friend);
        // Becoming friends has left notifications behind. Taking them now means that only
        // challenges can appear below.
        await TakeNotificationsAsync(friend);

        foreach (var roomName in new[] { "first", "latest" })
            Assert.Equal(Success,
                await player.CallAndGetTextAsync("ChallengePlayer", CreateChallenge(friend, roomName)));
        var notification = Assert.Single(await TakeNotificationsAsync(friend));
        // The content is itself JSON, so the name of the room arrives in quotes. Both challenges
        // succeeded, but the later one has replaced the earlier.
        Assert.Equal((NotificationType.Challenge, "\"latest\""), (notification.type, notification.content));
    }

    [Fact]
    public async Task The_invited_player_sees_the_real_challenger_and_a_stranger_sees_nothing()
    {
        var (challenger, invited, stranger) =
            (await NewPlayerAsync("Nacho"), await NewPlayerAsync("Salsa"), await NewPlayerAsync("Dip"));
        await BefriendAsync(challenger, invited);
        var challenge = CreateChallenge(invited, roomName: "forged");
        // The server must replace this false creator by the real one.
        (challenge.roomToJoin.creatorID, challenge.roomToJoin.creatorDisplayName) = (stranger.Id, "Somebody else");

        Assert.Equal(Success, await challenger.CallAndGetTextAsync("ChallengePlayer", challenge));
        // The invited player looks the room up by its name, which is the content that a challenge
        // notification carries.
        var room =
            JsonConvert.DeserializeObject<MatchmakingRoom>(await invited.CallAndGetTextAsync(
                "GetPrivateRoom", "forged"))!;
        // Display names end in # and a random number, so only the part before it is compared.
        Assert.Equal((challenger.Id, "Nacho"), (room.creatorID, room.creatorDisplayName.Split('#')[0]));
        // A player who was not invited gets an empty text, the same way as when there are no
        // notifications.
        Assert.Equal("", await stranger.CallAndGetTextAsync("GetPrivateRoom", "forged"));
    }

    [Fact]
    public async Task Friends_and_sent_requests_together_are_limited_to_two_hundred()
    {
        var sender = await NewPlayerAsync("Popular");
        // 200 players fill the list, and the one at index 200 is the first too many.
        var otherPlayers = await Task.WhenAll(Enumerable.Range(0, 201).Select(_ => server.NewPlayerAsync()));
        var lastPlayer = otherPlayers[200];
        // Nobody accepts these requests, so sent requests alone are enough to reach the limit.
        foreach (var friend in otherPlayers[..200])
            Assert.Equal(Success, await sender.CallAndGetTextAsync("SendFriendRequest", WithPlayer(friend.Id)));

        Assert.Equal(FriendsListFull,
            await sender.CallAndGetTextAsync("SendFriendRequest", WithPlayer(lastPlayer.Id)));
        // The limit holds in the other direction as well: this player's own list is empty, but the
        // receiver's is full. The two codes tell whose list is the reason.
        Assert.Equal(OtherFriendsListFull,
            await lastPlayer.CallAndGetTextAsync("SendFriendRequest", WithPlayer(sender.Id)));
    }

    [Fact]
    public async Task A_friend_request_arrives_even_after_two_hundred_others()
    {
        var (popularPlayer, friend) = (await NewPlayerAsync("Popular"), await NewPlayerAsync("Zorro"));
        // All 210 requests succeed although the limit is 200, so received requests do not count
        // towards it.
        foreach (var stranger in await Task.WhenAll(Enumerable.Range(0, 210).Select(_ => server.NewPlayerAsync())))
            Assert.Equal(Success,
                await stranger.CallAndGetTextAsync("SendFriendRequest", WithPlayer(popularPlayer.Id)));
        // The friends list shows only the latest 200 requests, so the friend's request must be later than the others.
        server.Time.Now += TimeSpan.FromSeconds(1);
        Assert.Equal(Success, await friend.CallAndGetTextAsync("SendFriendRequest", WithPlayer(popularPlayer.Id)));

        var friendsList =
            JsonConvert.DeserializeObject<List<FriendDetails>>(await popularPlayer.CallAndGetTextAsync("GetFriendsList"))!;
        // 211 requests are waiting, but the list is cut to 200. The next check shows that the
        // latest one is among them.
        Assert.Equal(200, friendsList.Count);
        Assert.Contains(friendsList, entry => entry.Id == friend.Id);
        // Accepting still works while more than 200 received requests are waiting.
        Assert.Equal(Success, await popularPlayer.CallAndGetTextAsync("AcceptFriendRequest", WithPlayer(friend.Id)));
    }

    /// <summary>
    /// Names only the other player, since the server knows the caller from the connection.
    /// </summary>
    static FriendRequestData WithPlayer(string otherPlayerId) => new() { userID = otherPlayerId };

    /// <summary>
    /// Leaves the creator of the room empty, because the server fills it in from the caller.
    /// </summary>
    static ChallengeRequest CreateChallenge(TestPlayer invited, string roomName) => new()
    {
        roomToJoin = new MatchmakingRoom { roomID = roomName }, invitedUserID = invited.Id,
    };

    /// <summary>
    /// Adds # and a number from 0 to 9998 to the name, so that players with the same name in
    /// different tests rarely share a full display name.
    /// </summary>
    async Task<TestPlayer> NewPlayerAsync(string name)
    {
        var player = await server.NewPlayerAsync();
        await player.CallAsync(new SetDisplayName($"{name}#{Random.Shared.Next(9999)}"));
        return player;
    }

    /// <summary>
    /// The second request answers the first and so completes the friendship without an explicit
    /// acceptance. Both calls can leave notifications, which tests that count them must take first.
    /// </summary>
    static async Task BefriendAsync(TestPlayer player1, TestPlayer player2)
    {
        await player1.CallAndGetTextAsync("SendFriendRequest", WithPlayer(player2.Id));
        await player2.CallAndGetTextAsync("SendFriendRequest", WithPlayer(player1.Id));
    }

    static async Task<(FriendStatus Status, FriendGameState GameState)> GetStateOfOnlyFriendAsync(TestPlayer player)
    {
        var friend = await GetOnlyFriendAsync(player);
        return (friend.Status, friend.GameState);
    }

    /// <summary>
    /// Throws unless the list has exactly one entry. A pending request counts as an entry too, so
    /// this also works before a friendship is confirmed.
    /// </summary>
    static async Task<FriendDetails> GetOnlyFriendAsync(TestPlayer player) =>
        JsonConvert.DeserializeObject<List<FriendDetails>>(await player.CallAndGetTextAsync("GetFriendsList"))!.Single();

    /// <summary>
    /// Empties the player's notifications on the server. If there are none, the empty answer is
    /// read as null and not as an empty list, so call this only when at least one is expected or
    /// the result is ignored.
    /// </summary>
    static async Task<List<Notification>> TakeNotificationsAsync(TestPlayer player) =>
        JsonConvert.DeserializeObject<List<Notification>>(await player.CallAndGetTextAsync("GetNotifications"))!;
}
