/*
 * Checks how players find, enter, use and leave rooms, with real clients against a real server.
 * Each test connects its own devices, calls their clients and then waits for an entry in the log,
 * an event or an object, because the answers arrive later. Some tests reach past the clients into
 * the database or the RoomStore, to move time forward or to cause a failure. The server is shared
 * by the tests of the class, so a test must undo whatever it changes for everyone.
 */
using Dapper;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

public sealed class RoomTests(TestServer server) : IClassFixture<TestServer>
{
    /// <summary>
    /// The numbers are actor numbers. The creator of a room is 1, and the player who enters next is
    /// 2.
    /// </summary>
    const string Player2Entered = "2 entered", Player1Left = "1 left", Player2IsMasterClient = "2 is master";

    /// <summary>C1 is the player's level, and C0 is the rank.</summary>
    static readonly RoomOptions optionsForLevel10 = new()
    {
        Properties = new Dictionary<string, object?> { ["C1"] = 10, ["C0"] = 40 },
        LobbyProperties = ["C1", "C0"],
    };

    [Fact]
    public void Only_a_matching_room_is_found_and_its_creator_is_the_master_client() => TestThread.Run(async thread =>
    {
        var (player1, player2) = (await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        player1.Client.CreateRoom(new(Lobbies.Ranked, optionsForLevel10));
        await player1.WaitForAsync("joined");

        // The room has level 10, which lies outside 11 to 12. The second search includes it, and
        // its C0 of 40 fits as well.
        player2.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 11 AND 12"));
        await player2.WaitForAsync("no room found");
        player2.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 8 AND 12 AND C0 BETWEEN 40 AND 40"));
        await player2.WaitForAsync("joined");
        await player1.WaitForAsync(Player2Entered);

        Assert.Equal(["created", "joined", Player2Entered], player1.Log);
        Assert.Equal((1, 2, 2),
            (player1.Client.LocalPlayer!.ActorNumber, player2.Client.LocalPlayer!.ActorNumber,
                player2.Client.Room!.PlayerCount));
        Assert.True(player1.Client.IsMasterClient && !player2.Client.IsMasterClient);
    });

    [Fact]
    public void Two_players_who_search_at_the_same_moment_meet() => TestThread.Run(async thread =>
    {
        var (player1, player2) = (await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        // Both searches must fail before either player creates a room. This is the situation of
        // two players who search at the same moment.
        foreach (var player in new[] { player1, player2 })
        {
            player.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 10 AND 10 AND C0 BETWEEN 40 AND 40"));
            await player.WaitForAsync("no room found");
        }
        player1.Client.CreateRoom(new(Lobbies.Ranked, optionsForLevel10));
        await player1.WaitForAsync("joined");
        // Before the server creates a second room, it searches once more and finds the first one.
        player2.Client.CreateRoom(new(Lobbies.Ranked, optionsForLevel10));
        await player1.WaitForAsync(Player2Entered);
        await player2.WaitForAsync("joined");
        // Player 2 asked for a new room but was put into the existing one, so he is told that he
        // joined, not that he created it.
        Assert.DoesNotContain("created", player2.Log);
    });

    [Fact]
    public void A_private_room_can_only_be_entered_by_name() => TestThread.Run(async thread =>
    {
        var (player1, player2, player3) =
            (await server.ConnectAsync(thread), await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        // A random name cannot collide with a room of another test on the same server.
        var name = Guid.NewGuid().ToString();
        player1.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, name));
        await player1.WaitForAsync("joined");

        player2.Client.JoinRandomRoom(new(Lobbies.Private));
        await player2.WaitForAsync("no room found");
        // The name is taken, so no second room is created, and the player is not put into the
        // existing one either.
        player2.Client.CreateRoom(new(Lobbies.Private, new(), name));
        await player2.WaitForAsync("not created");
        player2.Client.JoinRoom(name);
        await player2.WaitForAsync("joined");
        // The name is right, but the room already has its two players.
        player3.Client.JoinRoom(name);
        await player3.WaitForAsync("not joined");
    });

    [Fact]
    public void A_ranked_room_cannot_be_entered_by_name() => TestThread.Run(async thread =>
    {
        var (player1, player2) = (await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        // This differs from the private room above in its lobby: here even the right name does not
        // open the room.
        player1.Client.CreateRoom(new(Lobbies.Ranked, new() { IsVisible = false }, "between friends"));
        await player1.WaitForAsync("joined");
        player2.Client.JoinRoom("between friends");
        await player2.WaitForAsync("not joined");
    });

    [Fact]
    public void Strangers_who_left_without_playing_do_not_meet_again_for_five_minutes() =>
        TestThread.Run(async thread =>
        {
            var (host, seeker) = (await server.ConnectAsync(thread), await server.ConnectAsync(thread));
            var thirdPlayer = await server.ConnectAsync(thread);
            async Task CreateRoomAsync(Device player)
            {
                // The log is cleared because an entry from an earlier call would end the wait at
                // once.
                player.Log.Clear();
                player.Client.CreateRoom(new(Lobbies.Unranked, optionsForLevel10));
                await player.WaitForAsync("joined");
            }
            async Task<bool> TryJoinRoomAsync(Device player)
            {
                player.Log.Clear();
                player.Client.JoinRandomRoom(new(Lobbies.Unranked, "C1 BETWEEN 10 AND 10"));
                // Waits for either answer, and Room then tells which one it was.
                await thread.WaitUntilAsync(() => player.Log.Intersect(["joined", "no room found"]).Any());
                return player.Client.Room != null;
            }
            async Task LeaveAsync(Device player)
            {
                player.Client.LeaveRoom();
                await player.WaitForAsync("left");
            }

            await CreateRoomAsync(host);
            Assert.True(await TryJoinRoomAsync(seeker));
            await LeaveAsync(seeker);
            // The host's room has a free seat again, but the seeker has just left it without
            // playing.
            Assert.False(await TryJoinRoomAsync(seeker));
            // Before the server creates a room, it searches once more. This search must not find the host either.
            await CreateRoomAsync(seeker);
            // A count of 1 proves that the seeker got a room of his own instead of the host's.
            Assert.Equal(1, seeker.Client.Room!.PlayerCount);
            await LeaveAsync(seeker);
            // A third player can enter, so the host's room is still open and was hidden from the
            // seeker alone. He leaves again to free the seat for the last step.
            Assert.True(await TryJoinRoomAsync(thirdPlayer));
            await LeaveAsync(thirdPlayer);

            // Moving the stored times back by 5 × 60 × 1000 milliseconds has the same effect as
            // waiting for five minutes.
            const int fiveMinutesInMilliseconds = 300_000;
            // The column "missed" contains the time at which the players left without playing.
            await server.ExecuteSqlAsync($"UPDATE missed_matches SET missed = missed - {fiveMinutesInMilliseconds}");
            Assert.True(await TryJoinRoomAsync(seeker));
        });

    [Fact]
    public void Strangers_who_have_played_can_meet_again_immediately() => TestThread.Run(async thread =>
    {
        // The match is started but not finished. That is already enough for the players to count
        // as having played.
        var pair = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
        var (player1, player2) = (pair.Referee.Device, pair.Opponent.Device);
        foreach (var player in new[] { player1, player2 })
        {
            player.Client.LeaveRoom();
            await player.WaitForAsync("left");
        }
        // The log still contains "joined" and "2 entered" from the first room, which would satisfy
        // the waits below.
        player1.Log.Clear();
        player1.Client.CreateRoom(new(Lobbies.Ranked, optionsForLevel10));
        await player1.WaitForAsync("joined");
        player2.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 10 AND 10"));
        await player1.WaitForAsync(Player2Entered);
    });

    [Fact]
    public void A_player_in_the_menu_is_notified_of_a_challenge() => TestThread.Run(async thread =>
    {
        var (challenger, friend) = (await server.NewPlayerAsync(), await server.NewPlayerAsync());
        // A request in each direction makes the two players friends.
        await challenger.CallAndGetTextAsync("SendFriendRequest", new FriendRequestData { userID = friend.Id });
        await friend.CallAndGetTextAsync("SendFriendRequest", new FriendRequestData { userID = challenger.Id });
        var friendInMenu = await server.ConnectAsync(thread, friend);
        // The challenge is announced to connections outside rooms, so the test waits until the
        // store lists the friend's connection.
        while (!(await server.Host.Services.GetRequiredService<RoomStore>()
            .FindConnectionsOutsideRoomsAsync(friend.Id)).Any())
            await Task.Delay(100);
        await challenger.CallAndGetTextAsync("ChallengePlayer",
            new ChallengeRequest { roomToJoin = new() { roomID = "room" }, invitedUserID = friend.Id });
        await friendInMenu.WaitForAsync("inbox message");
    });

    [Fact]
    public void Only_signed_in_players_can_create_a_room() => TestThread.Run(async thread =>
    {
        // A device without a player can connect, so it is the creation of the room that is
        // refused.
        var stranger = await new Device(thread, server.Host.Address, player: null).ConnectAsync();
        stranger.Client.CreateRoom(new(Lobbies.Ranked, new()));
        await stranger.WaitForAsync("not created");
    });

    [Fact]
    public void An_invalid_request_does_not_affect_other_players() => TestThread.Run(async thread =>
    {
        var (faultyPlayer, player1, player2) =
            (await server.ConnectAsync(thread), await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        // The three requests have no options, no properties and an unknown lobby. Each must be
        // answered with a refusal instead of breaking the connection, which the next request uses
        // again.
        foreach (var request in new EnterRoomParams[] { new(Lobbies.Unranked, null!),
            new(Lobbies.Unranked, new() { Properties = null! }), new("Elsewhere", new()) })
        {
            faultyPlayer.Log.Clear();
            faultyPlayer.Client.CreateRoom(request);
            await faultyPlayer.WaitForAsync("not created");
        }

        player1.Client.CreateRoom(new(Lobbies.Unranked, new()));
        await player1.WaitForAsync("joined");
        player2.Client.JoinRandomRoom(new(Lobbies.Unranked));
        await player2.WaitForAsync("joined");
        await player1.WaitForAsync(Player2Entered);
        // The object without a template must be dropped, and the valid one after it must still
        // arrive. So player 1 ends with exactly one object.
        player2.Client.CreateNetworkObject(null!, []);
        player2.Client.CreateNetworkObject("Player", []);
        await thread.WaitUntilAsync(() => player1.Objects.Count == 1);
    });

    [Fact]
    public void A_player_cannot_block_the_search_with_an_oversized_room() => TestThread.Run(async thread =>
    {
        var (greedyPlayer, seeker, lateSeeker) =
            (await server.ConnectAsync(thread), await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        IReadOnlyDictionary<string, object?> largeProperties =
            new Dictionary<string, object?> { ["large"] = new string('x', 10_000) };
        // Rooms that are too large from the start are refused: one has too many seats, the other
        // too much data.
        foreach (var options in new RoomOptions[] { new() { MaxPlayers = 1000 },
            new() { Properties = largeProperties } })
        {
            greedyPlayer.Log.Clear();
            greedyPlayer.Client.CreateRoom(new(Lobbies.Unranked, options));
            await greedyPlayer.WaitForAsync("not created");
        }
        greedyPlayer.Client.CreateRoom(new(Lobbies.Unranked, new()));
        await greedyPlayer.WaitForAsync("joined");
        // Now the player tries to enlarge a valid room afterwards, with large properties and 100
        // objects of 200 characters each. The search must still find the room, and others must
        // still be able to enter it.
        greedyPlayer.Client.ChangeRoom(new() { Properties = largeProperties });
        for (var i = 0; i < 100; i++)
            greedyPlayer.Client.CreateNetworkObject("Player", [new string('x', 200)]);

        // The search skips a room that is just being changed, so the test searches repeatedly.
        await thread.WaitUntilAsync(() =>
        {
            seeker.Client.JoinRandomRoom(new(Lobbies.Unranked));
            return seeker.Client.Room != null;
        }, "a seat in the room");
        // The seeker can still create an object, so the many objects of the other player have not
        // used up his share.
        seeker.Client.CreateNetworkObject("Player", []);
        await thread.WaitUntilAsync(() => seeker.Objects.Exists(item => item.Owner == 2));
        // The search still answers, but finds nothing, because the room is full.
        lateSeeker.Client.JoinRandomRoom(new(Lobbies.Unranked));
        await lateSeeker.WaitForAsync("no room found");
    });

    [Fact]
    public void An_invalid_message_cannot_use_much_memory()
    {
        // The message consists of nested lists. Each claims to have one item for every byte that follows.
        const byte listMarker = 0xDD;
        // Each list header takes 5 bytes: the marker and a count of 4 bytes. So there are 12,000
        // nested lists, of which the first claims 59,995 items and the last none. A reader that
        // reserved space for each claim would need room for about 360 million items.
        var message = new byte[60_000];
        for (var i = 0; i + 5 <= message.Length; i += 5)
        {
            message[i] = listMarker;
            System.Buffers.Binary.BinaryPrimitives.WriteInt32BigEndian(message.AsSpan(i + 1), message.Length - i - 5);
        }
        // Counts only this thread, so tests that run in parallel do not distort the result. Both
        // reads together may allocate 2 MB.
        var allocatedBytesBefore = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<MessagePack.MessagePackSerializationException>(() => RealtimeFormat.Read<object?>(message));
        Assert.Throws<MessagePack.MessagePackSerializationException>(() => RealtimeFormat.Read<PackedData>(message));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - allocatedBytesBefore, 0, 2_000_000);
    }

    [Fact]
    public void Events_reach_their_receivers_with_unchanged_content() => TestThread.Run(async thread =>
    {
        var (master, other) = await server.CreateRoomForTwoAsync(thread);
        // Covers the kinds of values that must survive the way through the server, including null,
        // a nested list and an empty one.
        object?[] content = [1, true, "Momo", null, new object?[] { 70_000, -1, false }, Array.Empty<object?>()];

        // The sender is actor 2. Events 41, 42, 43 and 45 reach the master, and 43 and 44 come
        // back to the sender.
        other.Client.SendEvent(41, content, ReceiverGroup.MasterClient);
        other.Client.SendEvent(42, receivers: ReceiverGroup.Others);
        other.Client.SendEvent(43, receivers: ReceiverGroup.All);
        // targetActors overrides receivers.
        other.Client.SendEvent(44, receivers: ReceiverGroup.Others, targetActors: 2);
        other.Client.SendEvent(45, receivers: ReceiverGroup.All, targetActors: 1);
        // Unlike in offline mode, even an event to the sender himself does not arrive within the
        // call.
        Assert.Empty(other.Events);
        await thread.WaitUntilAsync(() => master.Events.Count == 4 && other.Events.Count == 2);

        Assert.Equal([41, 42, 43, 45], master.Events.Select(data => data.Code));
        Assert.Equal([43, 44], other.Events.Select(data => data.Code));
        Assert.Equal(2, master.Events[0].Sender);
        Assert.Equal(content, master.Events[0].Content);
    });

    [Fact]
    public void An_event_cannot_contain_a_fraction() => TestThread.Run(async thread =>
    {
        var (player, _) = await server.CreateRoomForTwoAsync(thread);
        // The exception comes from SendEvent itself, so the sender notices the mistake at once and
        // nothing reaches the other player.
        Assert.Throws<MessagePack.MessagePackSerializationException>(() => player.Client.SendEvent(46, 1.5));
    });

    [Fact]
    public void When_the_master_client_leaves_the_other_player_takes_over() =>
        TestThread.Run(async thread =>
        {
            var (master, other) = await server.CreateRoomForTwoAsync(thread);
            master.Client.CreateNetworkObject("Player", [new object?[] { 17, "id" }]);
            other.Client.CreateNetworkObject("Player", []);
            await thread.WaitUntilAsync(() => master.Objects.Count == 2 && other.Objects.Count == 2);
            var mastersObject = other.Objects.Single(item => item.Owner == 1);
            Assert.Equal([new object?[] { 17, "id" }], mastersObject.Data);
            // An id of 0 would be ambiguous, because RefereeCopy uses 0 for a match that nobody
            // has lost.
            Assert.DoesNotContain(other.Objects, item => item.ViewId == 0);
            // Only the owner of an object can destroy the object, so this request has no effect.
            other.Client.DestroyNetworkObject(mastersObject.ViewId);
            master.Client.ChangeRoom(new()
            {
                IsOpen = false, Properties = new Dictionary<string, object?> { ["EnvID"] = 3 },
            });
            await other.WaitForAsync("properties");
            // Two objects are left, so the request to destroy the master's object had no effect.
            Assert.Equal((3, false, 2),
                (other.Client.Room!.Properties["EnvID"], other.Client.Room.IsOpen, other.Objects.Count));

            other.Log.Clear();
            master.Client.LeaveRoom();
            await other.WaitForAsync(Player2IsMasterClient);
            await master.WaitForAsync("left");

            var mastersObjectDestroyed = $"no object {mastersObject.ViewId}";
            // The objects of the player disappear first, then he leaves, and then the master
            // client changes. A listener can rely on this order.
            Assert.Equal([mastersObjectDestroyed, Player1Left, Player2IsMasterClient], other.Log);
            Assert.True(other.Client.IsMasterClient);
            // Whoever leaves a room loses its objects too, but stays connected and can enter
            // another room.
            Assert.Empty(master.Objects);
            Assert.Equal(ClientState.ConnectedOutsideRoom, master.Client.State);
        });

    [Fact]
    public void Messages_that_the_server_could_not_deliver_are_sent_again() => TestThread.Run(async thread =>
    {
        var (player1, player2) = await server.CreateRoomForTwoAsync(thread);
        // Without this table the server cannot look up the receivers, so delivery fails until the
        // table gets its name back. The other tests need the table as well.
        await server.RenameTableAsync("connections", "unavailable_connections");
        player1.Client.SendEvent(1, receivers: ReceiverGroup.All);
        player1.Client.SendEvent(2);
        player2.Client.CreateNetworkObject("Player", []);
        player2.Client.CreateNetworkObject("Power", []);
        // Leaves the server time to try and fail. Without the pause, the messages might be
        // delivered normally after the table is back.
        await Task.Delay(500);
        await server.RenameTableAsync("unavailable_connections", "connections");

        // The exact counts prove that nothing was delivered twice. Event 1 goes to both players,
        // event 2 only to player 2, and both objects must appear at player 1.
        await thread.WaitUntilAsync(() =>
            player1.Events.Count == 1 && player2.Events.Count == 2 && player1.Objects.Count == 2);
        Assert.Equal([1, 2], player2.Events.Select(data => data.Code));
        Assert.Equal(["Player", "Power"], player1.Objects.Select(item => item.Template));
    });

    [Fact]
    public void A_player_who_missed_a_change_of_the_room_still_learns_of_it() => TestThread.Run(async thread =>
    {
        var (player1, player2) = await server.CreateRoomForTwoAsync(thread);
        var roomStore = server.Host.Services.GetRequiredService<RoomStore>();
        // Sorted by actor, so the first id belongs to player 1.
        var connectionIds = await server.Host.Services.GetRequiredService<Database>().ReadAsync(db =>
            db.QueryAsync<string>("SELECT id FROM connections WHERE room = @Name ORDER BY actor",
                new { player2.Client.Room!.Name }));
        // LeaveAsync only changes the database and does not notify the players.
        await roomStore.LeaveAsync(connectionIds.First());
        await player2.WaitForAsync(Player1Left);
        // The client reports a lost seat as a timeout.
        await player1.WaitForAsync("disconnected: ServerTimeout");
    });
}
