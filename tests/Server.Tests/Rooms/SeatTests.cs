/*
 * Checks who holds a place in a room when connections break, players leave, the database fails or
 * a node is declared dead. The tests share one server and its database, so a renamed table must
 * get its name back. Tests with devices run inside TestThread.Run, which resumes their awaits on
 * one thread. They usually get a room from CreateRoomForTwoAsync, disturb the proxy, a table or
 * some rows, and then wait for entries in Log, for Events or for client state.
 */
using Korvu.Server.Rooms;

namespace Korvu.Server.Tests.Rooms;

public sealed class SeatTests(TestServer server) : IClassFixture<TestServer>
{
    /// <summary>
    /// Log entry for the departure of actor number 1, the player who created the room.
    /// </summary>
    const string Player1Left = "1 left";

    [Fact]
    public void No_event_is_lost_when_a_connection_breaks_repeatedly() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var (device1, device2) = await server.CreateRoomForTwoAsync(thread, addressForFirstPlayer: proxy.Address);
        // Removes the entries from joining, so that the final check for empty logs covers only the
        // time of the breaks.
        device1.Log.Clear();
        device2.Log.Clear();

        for (var i = 0; i < 50; i++)
        {
            // Each round of ten sends five events over an open connection and five over a blocked
            // one. In the first round the block starts before code 105 and ends after code 109.
            if (i % 10 == 5)
                proxy.BlockConnections();
            device2.Client.SendEvent((byte)(i + 100));
            device1.Client.SendEvent((byte)(i + 100));
            if (i % 10 == 9)
            {
                proxy.AllowConnections();
                // Everything must arrive before the next block, for example 10 events per device
                // when i is 9. The lambda reads the loop variable itself, which does not change
                // until the wait is over.
                await thread.WaitUntilAsync(() => device1.Events.Count == i + 1 && device2.Events.Count == i + 1);
            }
        }

        // Compares the order too, so a lost, repeated or swapped event fails the test.
        Assert.Equal(Enumerable.Range(100, 50), device1.Events.Select(data => (int)data.Code));
        Assert.Equal(Enumerable.Range(100, 50), device2.Events.Select(data => (int)data.Code));
        // The breaks must not surface at all: a single entry about a disconnect or a departure
        // fails the test.
        Assert.Empty(device1.Log.Concat(device2.Log));
    });

    [Fact]
    public void A_player_is_told_when_the_opponent_disconnects_and_returns() =>
        TestThread.Run(async thread =>
        {
            using var proxy = new UnreliableProxy(server.Host.Address);
            var (_, device2) = await server.CreateRoomForTwoAsync(thread, addressForFirstPlayer: proxy.Address);
            proxy.BlockConnections();
            // The pattern does not match null, so the silent player must still be found in the
            // room.
            await thread.WaitUntilAsync(() => device2.Client.Room!.Find(actorNumber: 1) is { IsSilent: true });
            proxy.AllowConnections();
            await thread.WaitUntilAsync(() => device2.Client.Room!.Find(actorNumber: 1) is { IsSilent: false });
            // The second device is not behind the proxy, so its own player must not be marked.
            Assert.False(device2.Client.LocalPlayer!.IsSilent);
        });

    [Fact]
    public void A_player_who_does_not_receive_messages_does_not_delay_others() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var (_, device2) = await server.CreateRoomForTwoAsync(thread, addressForFirstPlayer: proxy.Address);
        // Stalls only the first player's connection, and only after both players have joined.
        proxy.Stall();
        for (var i = 1; i <= 800; i++)
        {
            // The sender is among the receivers, so device2 can measure the server's progress by
            // its own events. If the server waited for the stalled player, the count would stop
            // short of i and the test would time out.
            device2.Client.SendEvent(1, new string('x', 300), ReceiverGroup.All);
            // Lets device2 catch up, so that the server does not disconnect device2 for receiving too slowly.
            if (i % 100 == 0)
                await thread.WaitUntilAsync(() => device2.Events.Count == i);
        }
    });

    [Fact]
    public void A_player_who_reconnects_gets_the_seat_back() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var (device1, device2) = await server.CreateRoomForTwoAsync(thread, addressForFirstPlayer: proxy.Address);
        device1.Client.CreateNetworkObject("Player", []);
        // Both devices must know object 1 before the logs are cleared. Otherwise its entry could
        // appear later and break the exact comparisons below.
        await thread.WaitUntilAsync(() => device2.Objects.Count == 1 && device1.Objects.Count == 1);
        device1.Log.Clear();
        device2.Log.Clear();
        // Has to be set before the connection is lost, because the rejoin starts from this
        // handler.
        device1.DisconnectHandler = _ => device1.Client.ReconnectAndRejoin();

        device1.LoseConnection(proxy);
        await device1.WaitForAsync("disconnected: ClientTimeout");
        // Created after device1 has noticed the loss and before it can return, so device1 can
        // learn of the object only by rejoining.
        device2.Client.CreateNetworkObject("Player", []);
        proxy.AllowConnections();
        await device1.WaitForAsync("joined");

        Assert.True(device1.Client.LocalPlayer is { ActorNumber: 1, HasRejoined: true });
        // The role of master client must not have passed to device2 in the meantime.
        Assert.True(device1.Client.IsMasterClient);
        // Object 2 was created while device1 was disconnected.
        Assert.Equal(["object 2", "joined"], device1.Log.Where(entry => !entry.StartsWith("disconnected")));
        // Only its own new object is logged: device2 must not see the break as a departure.
        Assert.Equal(["object 2"], device2.Log);
        device2.Client.SendEvent(9);
        await thread.WaitUntilAsync(() => device1.Events.Count == 1);
    });

    [Fact]
    public void A_player_who_returns_during_a_database_outage_still_has_the_seat() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var (device1, _) = await server.CreateRoomForTwoAsync(thread, addressForFirstPlayer: proxy.Address);
        device1.DisconnectHandler = _ => device1.Client.ReconnectAndRejoin();
        device1.Log.Clear();
        device1.LoseConnection(proxy);
        await device1.WaitForAsync("disconnected: ClientTimeout");
        // The table disappears before connections are allowed again, so the rejoin is bound to
        // fall into the outage.
        await server.RenameTableAsync("rooms", "away");
        proxy.AllowConnections();
        // Makes sure that the client is already trying to join while the table is missing.
        await thread.WaitUntilAsync(() => device1.Client.State == ClientState.JoiningRoom);
        // Leaves the server time to run into the missing table. If the name came back at once, the
        // outage could pass unnoticed.
        await Task.Delay(500);
        await server.RenameTableAsync("away", "rooms");
        await device1.WaitForAsync("joined");
        // The client may time out more than once before it reconnects.
        Assert.Equal(["disconnected: ClientTimeout", "joined"], device1.Log.Distinct());
    });

    [Fact]
    public void A_player_who_leaves_while_disconnected_does_not_rejoin() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var (device1, _) = await server.CreateRoomForTwoAsync(thread, addressForFirstPlayer: proxy.Address);
        // The order matters: the client gives up the room first, so the reconnect that follows has
        // no seat to return to.
        device1.DisconnectHandler = _ =>
        {
            device1.Client.LeaveRoom();
            device1.Client.ReconnectAndRejoin();
        };
        device1.Log.Clear();
        device1.LoseConnection(proxy);
        await device1.WaitForAsync("disconnected: ClientTimeout");
        proxy.AllowConnections();
        // Waits until the reconnect has ended outside a room. Without this, the check for a
        // missing "joined" could run too early and prove nothing.
        await thread.WaitUntilAsync(() => device1.Client.State == ClientState.ConnectedOutsideRoom);
        // Looks at the first two entries only, since later ones may follow while the client
        // reconnects.
        Assert.Equal(["disconnected: ClientTimeout", "left"], device1.Log.Take(2));
        Assert.DoesNotContain("joined", device1.Log);
    });

    [Fact]
    public void A_player_can_move_to_another_device_and_keep_the_seat() => TestThread.Run(async thread =>
    {
        // Created separately, because two devices have to connect as the same player.
        var secondPlayer = await server.NewPlayerAsync();
        var (device1, device2) = await server.CreateRoomForTwoAsync(thread, secondPlayer: secondPlayer);
        device1.Client.SendEvent(1);
        device2.Client.SendEvent(2);
        await thread.WaitUntilAsync(() => device1.Events.Count == 1 && device2.Events.Count == 1);

        var newDevice = await server.ConnectAsync(thread, secondPlayer);
        newDevice.Client.JoinRoom(device1.Client.Room!.Name);
        // The old device is told that it is out of the room, while the new one joins in its place.
        await device2.WaitForAsync("left");
        await newDevice.WaitForAsync("joined");
        newDevice.Client.SendEvent(3);
        // The event from the old device was the first, so the one from the new device is the
        // second. The next two lines test the opposite direction.
        await thread.WaitUntilAsync(() => device1.Events.Count == 2);
        device1.Client.SendEvent(4);
        await thread.WaitUntilAsync(() => newDevice.Events.Count == 1);
    });

    [Fact]
    public void A_player_whose_message_is_refused_as_too_large_keeps_the_seat() =>
        TestThread.Run(async thread =>
        {
            var (device1, device2) = await server.CreateRoomForTwoAsync(thread);
            device1.Log.Clear();

            // Each of the three calls carries 100,000 characters in a different place: event data,
            // object name and room property. The refusal shows in the return value.
            Assert.False(device1.Client.SendEvent(1, new string('x', 100_000)));
            Assert.False(device1.Client.CreateNetworkObject(new string('x', 100_000), []));
            Assert.False(device1.Client.ChangeRoom(new()
            {
                Properties = new Dictionary<string, object?> { ["x"] = new string('x', 100_000) },
            }));

            device1.Client.SendEvent(2);
            // A small event must still get through, and it must be the only one that arrives. The
            // empty log then shows that the refusals did not cost the connection.
            await thread.WaitUntilAsync(() => device2.Events.Count == 1);
            Assert.Empty(device1.Log);
        });

    [Fact]
    public void A_player_who_disconnects_on_purpose_leaves_the_room() => TestThread.Run(async thread =>
    {
        var (device1, device2) = await server.CreateRoomForTwoAsync(thread);
        device1.Client.SendEvent(7);
        // Follows the event directly, without waiting. The event must still reach device2, which
        // the last assertion checks.
        device1.Client.Disconnect();
        await device2.WaitForAsync(Player1Left);
        await device1.WaitForAsync("disconnected: DisconnectByClientLogic");

        // Takes the last two entries because the log still holds those from joining.
        Assert.Equal(["left", "disconnected: DisconnectByClientLogic"], device1.Log.TakeLast(2));
        Assert.Single(device2.Events);
    });

    [Fact]
    public void A_player_who_leaves_during_a_database_outage_is_removed_afterwards() => TestThread.Run(async thread =>
    {
        var (device1, device2) = await server.CreateRoomForTwoAsync(thread);
        await server.RenameTableAsync("connections", "away");
        device1.Client.Disconnect();
        await device1.WaitForAsync("disconnected: DisconnectByClientLogic");
        // Gives the server time to try to remove the player while the table is missing, so that
        // the next check means something.
        await Task.Delay(500);
        Assert.DoesNotContain(Player1Left, device2.Log);
        await server.RenameTableAsync("away", "connections");

        // Makes up for the removal that the outage prevented, and so has to run after the table
        // has its name back.
        await server.Host.Services.GetRequiredService<RoomConnections>().CleanUpAsync();
        await device2.WaitForAsync(Player1Left);
    });

    [Fact]
    public void Players_on_a_dead_node_are_removed_from_their_rooms() => TestThread.Run(async thread =>
    {
        var store = server.Host.Services.GetRequiredService<RoomStore>();
        var player = await server.NewPlayerAsync();
        var identity = new PlayerIdentity(Ticket: "", "Momo", "Prod1.2.5");
        // Builds a player without a client, on a node that no process runs. The connection must be
        // stored before the room is created, because an unknown connection gets null instead of a
        // seat.
        await store.KeepNodeAliveAsync("dead node");
        await store.AddConnectionAsync("lost", "dead node");
        var update = await store.CreateRoomOrFindOpponentAsync(
            "lost", player.Id, identity, new(Lobbies.Private, new(), "orphaned"));
        Assert.NotNull(update);
        var device = await server.ConnectAsync(thread);
        device.Client.JoinRoom("orphaned");
        await device.WaitForAsync("joined");

        // The node counts as dead if it was last seen a minute ago.
        await server.ExecuteSqlAsync("UPDATE nodes SET seen = seen - 60000 WHERE id = 'dead node'");
        // Only the row of 'dead node' was set back, so the server's own node and the device
        // connected to it stay.
        await server.Host.Services.GetRequiredService<RoomConnections>().CleanUpAsync();

        await device.WaitForAsync(Player1Left);
        // The creator of the room is gone, so the role passes to the remaining player.
        Assert.True(device.Client.IsMasterClient);
    });

    /// <summary>
    /// No connection named "deleted" is ever added, so the result must be null both without and
    /// with a lobby filter. No device takes part, so the test needs no TestThread.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("C0 BETWEEN 0 AND 9")]
    public async Task A_connection_that_is_no_longer_stored_gets_no_seat(string? lobbyFilter)
    {
        var store = server.Host.Services.GetRequiredService<RoomStore>();
        var player = await server.NewPlayerAsync();
        var identity = new PlayerIdentity(Ticket: "", "Momo", "Prod1.2.5");
        Assert.Null(await store.CreateRoomOrFindOpponentAsync("deleted", player.Id, identity,
            new(Lobbies.Ranked, new(), "haunted"), lobbyFilter == null ? null : LobbyFilter.Parse(lobbyFilter)));
    }

    [Fact]
    public void The_first_node_to_recover_from_a_database_outage_does_not_declare_the_others_dead() =>
        TestThread.Run(async thread =>
        {
            var store = server.Host.Services.GetRequiredService<RoomStore>();
            await store.KeepNodeAliveAsync("other node");
            await store.AddConnectionAsync("elsewhere", "other node");
            var device = await server.ConnectAsync(thread);

            // Sets back all nodes by a minute, as if an outage had kept every one of them from
            // reporting. The age of a row alone must then not count as death.
            await server.ExecuteSqlAsync("UPDATE nodes SET seen = seen - 60000");
            await server.Host.Services.GetRequiredService<RoomConnections>().CleanUpAsync();

            // The other node's connection must still be stored, and the server's own client must
            // still be connected.
            Assert.Single(await store.FindConnectionsAsync("other node"));
            Assert.True(device.Client.IsConnected);
        });

    [Fact]
    public void Players_on_a_node_that_was_declared_dead_are_disconnected() =>
        TestThread.Run(async thread =>
        {
            var (device1, device2) = await server.CreateRoomForTwoAsync(thread);
            // Together the three deletions leave the database as if another node had declared this
            // one dead and removed its players and rooms.
            await server.ExecuteSqlAsync("DELETE FROM nodes");
            await server.ExecuteSqlAsync("DELETE FROM connections");
            await server.ExecuteSqlAsync("DELETE FROM rooms");
            await server.Host.Services.GetRequiredService<RoomConnections>().CleanUpAsync();

            await device1.WaitForAsync("disconnected: ServerTimeout");
            await device2.WaitForAsync("disconnected: ServerTimeout");
            // The server must accept new players and a new room afterwards.
            await server.CreateRoomForTwoAsync(thread);
        });
}
