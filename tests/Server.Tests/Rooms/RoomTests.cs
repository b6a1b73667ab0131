using Dapper;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

public sealed class RoomTests(TestServer server) : IClassFixture<TestServer>
{
    static readonly RoomOptions Level10 = new()
    {
        Properties = new Dictionary<string, object?> { ["C1"] = 10, ["C0"] = 40 },
        LobbyProperties = ["C1", "C0"],
    };

    [Fact]
    public void A_search_finds_a_room_only_if_the_filter_matches() => TestThread.Run(async thread =>
    {
        var (one, two) = (await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        one.Client.CreateRoom(new(Lobbies.Ranked, Level10));
        await one.WaitForAsync("joined");

        two.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 11 AND 12"));
        await two.WaitForAsync("no match");
        two.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 8 AND 12 AND C0 BETWEEN 40 AND 40"));
        await two.WaitForAsync("joined");
        await one.WaitForAsync("2 entered");

        Assert.Equal(["created", "joined", "2 entered"], one.Log);
        Assert.Equal((1, 2, 2),
            (one.Client.LocalPlayer!.ActorNumber, two.Client.LocalPlayer!.ActorNumber, two.Client.Room!.PlayerCount));
        Assert.True(one.Client.IsMasterClient && !two.Client.IsMasterClient);
    });

    [Fact]
    public void Two_players_who_search_at_the_same_moment_meet() => TestThread.Run(async thread =>
    {
        var (one, two) = (await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        foreach (var guest in new[] { one, two })
        {
            guest.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 10 AND 10 AND C0 BETWEEN 40 AND 40"));
            await guest.WaitForAsync("no match");
        }
        one.Client.CreateRoom(new(Lobbies.Ranked, Level10));
        await one.WaitForAsync("joined");
        two.Client.CreateRoom(new(Lobbies.Ranked, Level10));
        await one.WaitForAsync("2 entered");
        await two.WaitForAsync("joined");
        Assert.DoesNotContain("created", two.Log);
    });

    [Fact]
    public void A_private_room_can_only_be_entered_by_name() => TestThread.Run(async thread =>
    {
        var (one, two, three) =
            (await server.ConnectAsync(thread), await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        var name = Guid.NewGuid().ToString();
        one.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, name));
        await one.WaitForAsync("joined");

        two.Client.JoinRandomRoom(new(Lobbies.Private));
        await two.WaitForAsync("no match");
        two.Client.CreateRoom(new(Lobbies.Private, new(), name));
        await two.WaitForAsync("not created");
        two.Client.JoinRoom(name);
        await two.WaitForAsync("joined");
        three.Client.JoinRoom(name);
        await three.WaitForAsync("not joined");
    });

    [Fact]
    public void A_ranked_room_cannot_be_entered_by_name() => TestThread.Run(async thread =>
    {
        var (one, two) = (await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        one.Client.CreateRoom(new(Lobbies.Ranked, new() { IsVisible = false }, "between friends"));
        await one.WaitForAsync("joined");
        two.Client.JoinRoom("between friends");
        await two.WaitForAsync("not joined");
    });

    [Fact]
    public void Strangers_who_left_without_playing_do_not_meet_again_for_some_minutes() =>
        TestThread.Run(async thread =>
        {
            var (silent, seeker) = (await server.ConnectAsync(thread), await server.ConnectAsync(thread));
            var other = await server.ConnectAsync(thread);
            async Task CreateRoomAsync(Guest guest)
            {
                guest.Log.Clear();
                guest.Client.CreateRoom(new(Lobbies.Unranked, Level10));
                await guest.WaitForAsync("joined");
            }
            async Task<bool> FindRoomAsync(Guest guest)
            {
                guest.Log.Clear();
                guest.Client.JoinRandomRoom(new(Lobbies.Unranked, "C1 BETWEEN 10 AND 10"));
                await thread.WaitUntilAsync(() => guest.Log.Intersect(["joined", "no match"]).Any());
                return guest.Client.Room != null;
            }
            async Task LeaveAsync(Guest guest)
            {
                guest.Client.LeaveRoom();
                await guest.WaitForAsync("left");
            }

            await CreateRoomAsync(silent);
            Assert.True(await FindRoomAsync(seeker));
            await LeaveAsync(seeker);
            Assert.False(await FindRoomAsync(seeker));
            // The same holds when the player creates a room, as the game does after a search without result.
            await CreateRoomAsync(seeker);
            Assert.Equal(1, seeker.Client.Room!.PlayerCount);
            await LeaveAsync(seeker);
            Assert.True(await FindRoomAsync(other));
            await LeaveAsync(other);

            await server.ExecuteSqlAsync("UPDATE missed_matches SET missed = missed - 300000");
            Assert.True(await FindRoomAsync(seeker));
        });

    [Fact]
    public void Strangers_who_have_played_can_meet_again_immediately() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        var (one, two) = (duel.Master.Guest, duel.Other.Guest);
        foreach (var guest in new[] { one, two })
        {
            guest.Client.LeaveRoom();
            await guest.WaitForAsync("left");
        }
        one.Log.Clear();
        one.Client.CreateRoom(new(Lobbies.Ranked, Level10));
        await one.WaitForAsync("joined");
        two.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 10 AND 10"));
        await one.WaitForAsync("2 entered");
    });

    [Fact]
    public void A_player_in_the_menu_is_notified_of_a_challenge() => TestThread.Run(async thread =>
    {
        var (one, two) = (await server.NewPlayerAsync(), await server.NewPlayerAsync());
        await one.RunAsync("SendFriendRequest", new FriendRequestData { userID = two.Id });
        await two.RunAsync("SendFriendRequest", new FriendRequestData { userID = one.Id });
        var guest = await server.ConnectAsync(thread, two);
        // The server stores the player's id a moment after the connection is open.
        while (!(await server.Game.Services.GetRequiredService<RoomStore>().FindIdleConnectionsAsync(two.Id)).Any())
            await Task.Delay(100);
        await one.RunAsync("ChallengePlayer",
            new ChallengeRequest { roomToJoin = new() { roomID = "room" }, invitedUserID = two.Id });
        await guest.WaitForAsync("news");
    });

    [Fact]
    public void Only_signed_in_players_can_enter() => TestThread.Run(async thread =>
    {
        var stranger = await new Guest(thread, server.Game.Address, player: null).ConnectAsync();
        stranger.Client.CreateRoom(new(Lobbies.Ranked, new()));
        await stranger.WaitForAsync("not created");
    });

    [Fact]
    public void An_invalid_request_does_not_affect_other_players() => TestThread.Run(async thread =>
    {
        var (broken, one, two) =
            (await server.ConnectAsync(thread), await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        foreach (var request in new EnterRoomParams[] { new(Lobbies.Unranked, null!),
            new(Lobbies.Unranked, new() { Properties = null! }), new("Elsewhere", new()) })
        {
            broken.Log.Clear();
            broken.Client.CreateRoom(request);
            await broken.WaitForAsync("not created");
        }

        one.Client.CreateRoom(new(Lobbies.Unranked, new()));
        await one.WaitForAsync("joined");
        two.Client.JoinRandomRoom(new(Lobbies.Unranked));
        await two.WaitForAsync("joined");
        await one.WaitForAsync("2 entered");
        two.Client.CreateObject(null!, []);
        two.Client.CreateObject("Player", []);
        await thread.WaitUntilAsync(() => one.Objects.Count == 1);
    });

    [Fact]
    public void A_player_cannot_block_the_search_with_an_unusual_room() => TestThread.Run(async thread =>
    {
        var (greedy, one, two) =
            (await server.ConnectAsync(thread), await server.ConnectAsync(thread), await server.ConnectAsync(thread));
        IReadOnlyDictionary<string, object?> largeProperties =
            new Dictionary<string, object?> { ["large"] = new string('x', 10_000) };
        foreach (var options in new RoomOptions[] { new() { MaxPlayers = 1000 },
            new() { Properties = largeProperties } })
        {
            greedy.Log.Clear();
            greedy.Client.CreateRoom(new(Lobbies.Unranked, options));
            await greedy.WaitForAsync("not created");
        }
        greedy.Client.CreateRoom(new(Lobbies.Unranked, new()));
        await greedy.WaitForAsync("joined");
        greedy.Client.ChangeRoom(new() { Properties = largeProperties });
        for (var i = 0; i < 100; i++)
            greedy.Client.CreateObject("Player", [new string('x', 200)]);

        // The search skips a room while it is being changed.
        await thread.WaitUntilAsync(() =>
        {
            one.Client.JoinRandomRoom(new(Lobbies.Unranked));
            return one.Client.Room != null;
        }, "a seat in the room");
        one.Client.CreateObject("Player", []);
        await thread.WaitUntilAsync(() => one.Objects.Exists(item => item.Owner == 2));
        two.Client.JoinRandomRoom(new(Lobbies.Unranked));
        await two.WaitForAsync("no match");
    });

    [Fact]
    public void A_message_uses_no_more_memory_than_its_length()
    {
        // Nested lists. Each claims to have as many items as there are bytes left.
        var message = new byte[60_000];
        for (var i = 0; i + 5 <= message.Length; i += 5)
        {
            message[i] = 0xDD;
            System.Buffers.Binary.BinaryPrimitives.WriteInt32BigEndian(message.AsSpan(i + 1), message.Length - i - 5);
        }
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<MessagePack.MessagePackSerializationException>(() => RealtimeFormat.Read<object?>(message));
        Assert.Throws<MessagePack.MessagePackSerializationException>(() => RealtimeFormat.Read<Packed>(message));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 2_000_000);
    }

    [Fact]
    public void Events_reach_their_receivers_with_all_types_intact() => TestThread.Run(async thread =>
    {
        var (master, other) = await server.CreateRoomForTwoAsync(thread);
        object?[] content = [1, true, "Momo", null, new object?[] { 70_000, -1, false }, Array.Empty<object?>()];

        other.Client.Raise(41, content, ReceiverGroup.MasterClient);
        other.Client.Raise(42, receivers: ReceiverGroup.Others);
        other.Client.Raise(43, receivers: ReceiverGroup.All);
        other.Client.Raise(44, receivers: ReceiverGroup.Others, targets: 2);
        other.Client.Raise(45, receivers: ReceiverGroup.All, targets: 1);
        Assert.Empty(other.Events);
        await thread.WaitUntilAsync(() => master.Events.Count == 4 && other.Events.Count == 2);

        Assert.Equal([41, 42, 43, 45], master.Events.Select(data => data.Code));
        Assert.Equal([43, 44], other.Events.Select(data => data.Code));
        Assert.Equal(2, master.Events[0].Sender);
        Assert.Equal(content, master.Events[0].Content);
        Assert.Throws<MessagePack.MessagePackSerializationException>(() => other.Client.Raise(46, 1.5));
    });

    [Fact]
    public void When_the_master_client_leaves_his_objects_disappear_and_the_other_player_takes_over() =>
        TestThread.Run(async thread =>
        {
            var (master, other) = await server.CreateRoomForTwoAsync(thread);
            master.Client.CreateObject("Player", [new object?[] { 17, "id" }]);
            other.Client.CreateObject("Player", []);
            await thread.WaitUntilAsync(() => master.Objects.Count == 2 && other.Objects.Count == 2);
            var mine = other.Objects.Single(item => item.Owner == 1);
            Assert.Equal([new object?[] { 17, "id" }], mine.Data);
            Assert.DoesNotContain(other.Objects, item => item.ViewId == 0);
            other.Client.DestroyObject(mine.ViewId);
            master.Client.ChangeRoom(new()
            {
                IsOpen = false, Properties = new Dictionary<string, object?> { ["EnvID"] = 3 },
            });
            await other.WaitForAsync("properties");
            Assert.Equal((3, false, 2),
                (other.Client.Room!.Properties["EnvID"], other.Client.Room.IsOpen, other.Objects.Count));

            other.Log.Clear();
            master.Client.LeaveRoom();
            await other.WaitForAsync("2 is master");
            await master.WaitForAsync("left");

            Assert.Equal([$"no object {mine.ViewId}", "1 left", "2 is master"], other.Log);
            Assert.True(other.Client.IsMasterClient);
            Assert.Empty(master.Objects);
            Assert.Equal(ClientState.ConnectedToMaster, master.Client.State);
        });

    [Fact]
    public void An_event_that_the_server_could_not_deliver_is_sent_again() => TestThread.Run(async thread =>
    {
        var (one, two) = await server.CreateRoomForTwoAsync(thread);
        await server.RenameTableAsync("connections", "away");
        one.Client.Raise(1, receivers: ReceiverGroup.All);
        one.Client.Raise(2);
        two.Client.CreateObject("Player", []);
        two.Client.CreateObject("Power", []);
        await Task.Delay(500);
        await server.RenameTableAsync("away", "connections");

        // The clients repeat their events without further calls.
        await thread.WaitUntilAsync(() => one.Events.Count == 1 && two.Events.Count == 2 && one.Objects.Count == 2);
        Assert.Equal([1, 2], two.Events.Select(data => data.Code));
        Assert.Equal(["Player", "Power"], one.Objects.Select(item => item.Template));
    });

    [Fact]
    public void A_player_who_missed_a_change_of_the_room_still_learns_of_it() => TestThread.Run(async thread =>
    {
        var (one, two) = await server.CreateRoomForTwoAsync(thread);
        var store = server.Game.Services.GetRequiredService<RoomStore>();
        var members = await server.Game.Services.GetRequiredService<Database>().ReadAsync(db =>
            db.QueryAsync<string>("SELECT id FROM connections WHERE room = @Name ORDER BY actor",
                new { two.Client.Room!.Name }));
        // The store does not notify the players, as if the message between two servers were lost.
        await store.LeaveAsync(members.First());
        await two.WaitForAsync("1 left");
        await one.WaitForAsync("disconnected: ServerTimeout");
    });
}
