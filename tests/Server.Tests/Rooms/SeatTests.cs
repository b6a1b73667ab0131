using Korvu.Server.Rooms;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Checks when a player with a broken connection keeps his seat in a room, and when he loses it.</summary>
public sealed class SeatTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public void No_event_is_lost_when_a_connection_breaks_repeatedly() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var (player1, player2) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
        player1.Log.Clear();
        player2.Log.Clear();

        for (var i = 0; i < 50; i++)
        {
            if (i % 10 == 5)
                proxy.Disconnect();
            player2.Client.SendEvent((byte)(i + 100));
            player1.Client.SendEvent((byte)(i + 100));
            if (i % 10 == 9)
            {
                proxy.Reconnect();
                await thread.WaitUntilAsync(() => player1.Events.Count == i + 1 && player2.Events.Count == i + 1);
            }
        }

        Assert.Equal(Enumerable.Range(100, 50), player1.Events.Select(data => (int)data.Code));
        Assert.Equal(Enumerable.Range(100, 50), player2.Events.Select(data => (int)data.Code));
        Assert.Empty(player1.Log.Concat(player2.Log));
    });

    [Fact]
    public void A_player_is_told_when_the_opponent_disconnects_and_returns() =>
        TestThread.Run(async thread =>
        {
            using var proxy = new UnreliableProxy(server.Host.Address);
            var (_, player2) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
            proxy.Disconnect();
            await thread.WaitUntilAsync(() => player2.Client.Room!.Find(1) is { IsSilent: true });
            proxy.Reconnect();
            await thread.WaitUntilAsync(() => player2.Client.Room!.Find(1) is { IsSilent: false });
            Assert.False(player2.Client.LocalPlayer!.IsSilent);
        });

    [Fact]
    public void A_player_who_does_not_receive_messages_does_not_delay_others() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var (_, player2) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
        proxy.Stall();
        for (var i = 1; i <= 800; i++)
        {
            player2.Client.SendEvent(1, new string('x', 300), ReceiverGroup.All);
            // Without this wait, the sender's own messages could pile up on a busy machine until he is disconnected.
            if (i % 100 == 0)
                await thread.WaitUntilAsync(() => player2.Events.Count == i);
        }
    });

    [Fact]
    public void A_player_who_reconnects_gets_the_seat_back() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var (player1, player2) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
        player1.Client.CreateObject("Player", []);
        await thread.WaitUntilAsync(() => player2.Objects.Count == 1 && player1.Objects.Count == 1);
        player1.Log.Clear();
        player2.Log.Clear();
        player1.DisconnectHandler = _ => player1.Client.ReconnectAndRejoin();

        player1.DisconnectAndTimeOut(proxy);
        await player1.WaitForAsync("disconnected: ClientTimeout");
        player2.Client.CreateObject("Player", []);
        proxy.Reconnect();
        await player1.WaitForAsync("joined");

        Assert.True(player1.Client.LocalPlayer is { ActorNumber: 1, HasRejoined: true });
        Assert.True(player1.Client.IsMasterClient);
        Assert.Equal(["object 2", "joined"], player1.Log.Where(entry => !entry.StartsWith("disconnected")));
        Assert.Equal(["object 2"], player2.Log);
        player2.Client.SendEvent(9);
        await thread.WaitUntilAsync(() => player1.Events.Count == 1);
    });

    [Fact]
    public void A_player_who_returns_during_a_database_outage_still_has_the_seat() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var (player1, _) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
        player1.DisconnectHandler = _ => player1.Client.ReconnectAndRejoin();
        player1.Log.Clear();
        player1.DisconnectAndTimeOut(proxy);
        await player1.WaitForAsync("disconnected: ClientTimeout");
        await server.RenameTableAsync("rooms", "away");
        proxy.Reconnect();
        await thread.WaitUntilAsync(() => player1.Client.State == ClientState.Joining);
        await Task.Delay(500);
        await server.RenameTableAsync("away", "rooms");
        await player1.WaitForAsync("joined");
        // The client may have failed to reconnect once while the proxy was still disconnected.
        Assert.Equal(["disconnected: ClientTimeout", "joined"], player1.Log.Distinct());
    });

    [Fact]
    public void A_player_who_gives_up_does_not_return_to_the_match() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var (player1, _) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
        player1.DisconnectHandler = _ =>
        {
            player1.Client.LeaveRoom();
            player1.Client.ReconnectAndRejoin();
        };
        player1.Log.Clear();
        player1.DisconnectAndTimeOut(proxy);
        await player1.WaitForAsync("disconnected: ClientTimeout");
        proxy.Reconnect();
        await thread.WaitUntilAsync(() => player1.Client.State == ClientState.ConnectedToMaster);
        Assert.Equal(["disconnected: ClientTimeout", "left"], player1.Log.Take(2));
        Assert.DoesNotContain("joined", player1.Log);
    });

    [Fact]
    public void A_seat_can_be_taken_over_on_another_device() => TestThread.Run(async thread =>
    {
        var secondAccount = await server.NewPlayerAsync();
        var (player1, player2) = await server.CreateRoomForTwoAsync(thread, second: secondAccount);
        player1.Client.SendEvent(1);
        player2.Client.SendEvent(2);
        await thread.WaitUntilAsync(() => player1.Events.Count == 1 && player2.Events.Count == 1);

        var newDevice = await server.ConnectAsync(thread, secondAccount);
        newDevice.Client.JoinRoom(player1.Client.Room!.Name);
        await player2.WaitForAsync("left");
        await newDevice.WaitForAsync("joined");
        newDevice.Client.SendEvent(3);
        await thread.WaitUntilAsync(() => player1.Events.Count == 2);
        player1.Client.SendEvent(4);
        await thread.WaitUntilAsync(() => newDevice.Events.Count == 1);
    });

    [Fact]
    public void A_message_that_is_too_large_is_refused_but_does_not_cost_the_seat() =>
        TestThread.Run(async thread =>
        {
            var (player1, player2) = await server.CreateRoomForTwoAsync(thread);
            player1.Log.Clear();

            Assert.False(player1.Client.SendEvent(1, new string('x', 100_000)));
            Assert.False(player1.Client.CreateObject(new string('x', 100_000), []));
            Assert.False(player1.Client.ChangeRoom(new()
            {
                Properties = new Dictionary<string, object?> { ["x"] = new string('x', 100_000) },
            }));

            player1.Client.SendEvent(2);
            await thread.WaitUntilAsync(() => player2.Events.Count == 1);
            Assert.Empty(player1.Log);
        });

    [Fact]
    public void A_player_who_disconnects_on_purpose_leaves_the_room() => TestThread.Run(async thread =>
    {
        var (player1, player2) = await server.CreateRoomForTwoAsync(thread);
        player1.Client.SendEvent(7);
        player1.Client.Disconnect();
        await player2.WaitForAsync("1 left");
        await player1.WaitForAsync("disconnected: DisconnectByClientLogic");

        Assert.Equal(["left", "disconnected: DisconnectByClientLogic"], player1.Log.TakeLast(2));
        Assert.Single(player2.Events);
    });

    [Fact]
    public void A_player_who_leaves_during_a_database_outage_is_removed_afterwards() => TestThread.Run(async thread =>
    {
        var (player1, player2) = await server.CreateRoomForTwoAsync(thread);
        await server.RenameTableAsync("connections", "away");
        player1.Client.Disconnect();
        await player1.WaitForAsync("disconnected: DisconnectByClientLogic");
        await Task.Delay(500);
        Assert.DoesNotContain("1 left", player2.Log);
        await server.RenameTableAsync("away", "connections");

        await server.Host.Services.GetRequiredService<RoomConnections>().CleanUpAsync();
        await player2.WaitForAsync("1 left");
    });

    [Fact]
    public void Players_on_a_server_that_has_died_leave_their_rooms() => TestThread.Run(async thread =>
    {
        var store = server.Host.Services.GetRequiredService<RoomStore>();
        var player = await server.NewPlayerAsync();
        var visitor = new Visitor("", "Momo", "Prod1.2.5");
        await store.KeepNodeAliveAndCountUnseatedPlayersAsync("dead node");
        await store.AddConnectionAsync("lost", "dead node");
        var update = await store.CreateRoomOrFindOpponentAsync(
            "lost", player.Id, visitor, new(Lobbies.Private, new(), "orphaned"));
        Assert.NotNull(update);
        var guest = await server.ConnectAsync(thread);
        guest.Client.JoinRoom("orphaned");
        await guest.WaitForAsync("joined");

        await server.ExecuteSqlAsync("UPDATE nodes SET seen = seen - 60000 WHERE id = 'dead node'");
        await server.Host.Services.GetRequiredService<RoomConnections>().CleanUpAsync();

        await guest.WaitForAsync("1 left");
        Assert.True(guest.Client.IsMasterClient);
    });

    [Theory]
    [InlineData(null)]
    [InlineData("C0 BETWEEN 0 AND 9")]
    public async Task A_connection_that_is_no_longer_stored_gets_no_seat(string? filter)
    {
        var store = server.Host.Services.GetRequiredService<RoomStore>();
        var player = await server.NewPlayerAsync();
        Assert.Null(await store.CreateRoomOrFindOpponentAsync("deleted", player.Id, new Visitor("", "Momo", "Prod1.2.5"),
            new(Lobbies.Ranked, new(), "haunted"), filter == null ? null : LobbyFilter.Parse(filter)));
    }

    [Fact]
    public void The_first_server_to_recover_from_an_outage_does_not_declare_the_others_dead() =>
        TestThread.Run(async thread =>
        {
            var store = server.Host.Services.GetRequiredService<RoomStore>();
            await store.KeepNodeAliveAndCountUnseatedPlayersAsync("other node");
            await store.AddConnectionAsync("elsewhere", "other node");
            var guest = await server.ConnectAsync(thread);

            await server.ExecuteSqlAsync("UPDATE nodes SET seen = seen - 60000");
            await server.Host.Services.GetRequiredService<RoomConnections>().CleanUpAsync();

            Assert.Single(await store.FindConnectionsAsync("other node"));
            Assert.True(guest.Client.IsConnected);
        });

    [Fact]
    public void Players_on_a_server_that_was_declared_dead_are_told_that_their_seats_are_lost() =>
        TestThread.Run(async thread =>
        {
            var (player1, player2) = await server.CreateRoomForTwoAsync(thread);
            await server.ExecuteSqlAsync("DELETE FROM nodes");
            await server.ExecuteSqlAsync("DELETE FROM connections");
            await server.ExecuteSqlAsync("DELETE FROM rooms");
            await server.Host.Services.GetRequiredService<RoomConnections>().CleanUpAsync();

            await player1.WaitForAsync("disconnected: ServerTimeout");
            await player2.WaitForAsync("disconnected: ServerTimeout");
            await server.CreateRoomForTwoAsync(thread);
        });
}
