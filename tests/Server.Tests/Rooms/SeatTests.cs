using Korvu.Server.Rooms;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Checks when a player with a broken connection keeps his seat in a room, and when he loses it.</summary>
public sealed class SeatTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public void No_event_is_lost_when_a_socket_breaks_and_is_replaced() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Game.Address);
        var (one, two) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
        one.Log.Clear();
        two.Log.Clear();

        for (var i = 0; i < 50; i++)
        {
            if (i % 10 == 5)
                proxy.Disconnect();
            two.Client.Raise((byte)(i + 100));
            one.Client.Raise((byte)(i + 100));
            if (i % 10 == 9)
            {
                proxy.Reconnect();
                await thread.WaitUntilAsync(() => one.Events.Count == i + 1 && two.Events.Count == i + 1);
            }
        }

        Assert.Equal(Enumerable.Range(100, 50), one.Events.Select(data => (int)data.Code));
        Assert.Equal(Enumerable.Range(100, 50), two.Events.Select(data => (int)data.Code));
        Assert.Empty(one.Log.Concat(two.Log));
    });

    [Fact]
    public void A_player_is_told_when_the_opponent_disconnects_and_returns() =>
        TestThread.Run(async thread =>
        {
            using var proxy = new UnreliableProxy(server.Game.Address);
            var (_, two) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
            proxy.Disconnect();
            await thread.WaitUntilAsync(() => two.Client.Room!.Find(1) is { IsSilent: true });
            proxy.Reconnect();
            await thread.WaitUntilAsync(() => two.Client.Room!.Find(1) is { IsSilent: false });
            Assert.False(two.Client.LocalPlayer!.IsSilent);
        });

    [Fact]
    public void A_player_who_does_not_receive_messages_does_not_delay_others() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Game.Address);
        var (one, two) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
        proxy.Stall();
        for (var i = 1; i <= 800; i++)
        {
            two.Client.Raise(1, new string('x', 300), ReceiverGroup.All);
            // On a busy machine, the sender's own messages could also pile up until the server disconnects him.
            if (i % 100 == 0)
                await thread.WaitUntilAsync(() => two.Events.Count == i);
        }
    });

    [Fact]
    public void A_player_who_reconnects_gets_the_seat_back() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Game.Address);
        var (one, two) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
        one.Client.CreateObject("Player", []);
        await thread.WaitUntilAsync(() => two.Objects.Count == 1 && one.Objects.Count == 1);
        one.Log.Clear();
        two.Log.Clear();
        one.DisconnectHandler = _ => one.Client.ReconnectAndRejoin();

        one.DisconnectAndTimeOut(proxy);
        await one.WaitForAsync("disconnected: ClientTimeout");
        two.Client.CreateObject("Player", []);
        proxy.Reconnect();
        await one.WaitForAsync("joined");

        Assert.True(one.Client.LocalPlayer is { ActorNumber: 1, HasRejoined: true });
        Assert.True(one.Client.IsMasterClient);
        Assert.Equal(["object 2", "joined"], one.Log.Where(entry => !entry.StartsWith("disconnected")));
        Assert.Equal(["object 2"], two.Log);
        two.Client.Raise(9);
        await thread.WaitUntilAsync(() => one.Events.Count == 1);
    });

    [Fact]
    public void A_player_who_returns_during_a_database_outage_still_has_the_seat() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Game.Address);
        var (one, _) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
        one.DisconnectHandler = _ => one.Client.ReconnectAndRejoin();
        one.Log.Clear();
        one.DisconnectAndTimeOut(proxy);
        await one.WaitForAsync("disconnected: ClientTimeout");
        await server.RenameTableAsync("rooms", "away");
        proxy.Reconnect();
        await thread.WaitUntilAsync(() => one.Client.State == ClientState.Joining);
        await Task.Delay(500);
        await server.RenameTableAsync("away", "rooms");
        await one.WaitForAsync("joined");
        // The client may have failed to reconnect once while the proxy was still disconnected.
        Assert.Equal(["disconnected: ClientTimeout", "joined"], one.Log.Distinct());
    });

    [Fact]
    public void A_player_who_gives_up_does_not_return_to_the_match() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Game.Address);
        var (one, _) = await server.CreateRoomForTwoAsync(thread, firstAddress: proxy.Address);
        one.DisconnectHandler = _ =>
        {
            one.Client.LeaveRoom();
            one.Client.ReconnectAndRejoin();
        };
        one.Log.Clear();
        one.DisconnectAndTimeOut(proxy);
        await one.WaitForAsync("disconnected: ClientTimeout");
        proxy.Reconnect();
        await thread.WaitUntilAsync(() => one.Client.State == ClientState.ConnectedToMaster);
        Assert.Equal(["disconnected: ClientTimeout", "left"], one.Log.Take(2));
        Assert.DoesNotContain("joined", one.Log);
    });

    [Fact]
    public void A_seat_can_be_taken_over_on_another_device() => TestThread.Run(async thread =>
    {
        var player = await server.NewPlayerAsync();
        var (one, two) = await server.CreateRoomForTwoAsync(thread, second: player);
        one.Client.Raise(1);
        two.Client.Raise(2);
        await thread.WaitUntilAsync(() => one.Events.Count == 1 && two.Events.Count == 1);

        var next = await server.ConnectAsync(thread, player);
        next.Client.JoinRoom(one.Client.Room!.Name);
        await two.WaitForAsync("left");
        await next.WaitForAsync("joined");
        next.Client.Raise(3);
        await thread.WaitUntilAsync(() => one.Events.Count == 2);
        one.Client.Raise(4);
        await thread.WaitUntilAsync(() => next.Events.Count == 1);
    });

    [Fact]
    public void The_client_refuses_to_send_messages_that_are_too_large() =>
        TestThread.Run(async thread =>
        {
            var (one, two) = await server.CreateRoomForTwoAsync(thread);
            one.Log.Clear();

            Assert.False(one.Client.Raise(1, new string('x', 100_000)));
            Assert.False(one.Client.CreateObject(new string('x', 100_000), []));
            Assert.False(one.Client.ChangeRoom(new()
            {
                Properties = new Dictionary<string, object?> { ["x"] = new string('x', 100_000) },
            }));

            one.Client.Raise(2);
            await thread.WaitUntilAsync(() => two.Events.Count == 1);
            Assert.Empty(one.Log);
        });

    [Fact]
    public void A_player_who_disconnects_leaves_the_room() => TestThread.Run(async thread =>
    {
        var (one, two) = await server.CreateRoomForTwoAsync(thread);
        one.Client.Raise(7);
        one.Client.Disconnect();
        await two.WaitForAsync("1 left");
        await one.WaitForAsync("disconnected: DisconnectByClientLogic");

        Assert.Equal(["left", "disconnected: DisconnectByClientLogic"], one.Log.TakeLast(2));
        Assert.Single(two.Events);
    });

    [Fact]
    public void A_player_who_leaves_during_a_database_outage_is_removed_afterwards() => TestThread.Run(async thread =>
    {
        var (one, two) = await server.CreateRoomForTwoAsync(thread);
        var services = server.Game.Services;
        await server.RenameTableAsync("connections", "away");
        one.Client.Disconnect();
        await one.WaitForAsync("disconnected: DisconnectByClientLogic");
        await Task.Delay(500);
        Assert.DoesNotContain("1 left", two.Log);
        await server.RenameTableAsync("away", "connections");

        await services.GetRequiredService<RoomConnections>().CleanUpAsync();
        await two.WaitForAsync("1 left");
    });

    [Fact]
    public void Players_of_a_node_that_died_leave_their_rooms() => TestThread.Run(async thread =>
    {
        var store = server.Game.Services.GetRequiredService<RoomStore>();
        var player = await server.NewPlayerAsync();
        var visitor = new Visitor("", "Momo", "Prod1.2.5");
        await store.KeepNodeAliveAsync("dead node");
        await store.ConnectAsync("lost", "dead node");
        var news = await store.CreateAsync("lost", player.Id, visitor, new(Lobbies.Private, new(), "orphaned"));
        Assert.NotNull(news);
        var guest = await server.ConnectAsync(thread);
        guest.Client.JoinRoom("orphaned");
        await guest.WaitForAsync("joined");

        await server.ExecuteSqlAsync("UPDATE nodes SET seen = seen - 60000 WHERE id = 'dead node'");
        await server.Game.Services.GetRequiredService<RoomConnections>().CleanUpAsync();

        await guest.WaitForAsync("1 left");
        Assert.True(guest.Client.IsMasterClient);
    });

    [Fact]
    public void The_first_server_to_recover_from_an_outage_does_not_declare_the_others_dead() =>
        TestThread.Run(async thread =>
        {
            var store = server.Game.Services.GetRequiredService<RoomStore>();
            await store.KeepNodeAliveAsync("other node");
            await store.ConnectAsync("elsewhere", "other node");
            var guest = await server.ConnectAsync(thread);

            await server.ExecuteSqlAsync("UPDATE nodes SET seen = seen - 60000");
            await server.Game.Services.GetRequiredService<RoomConnections>().CleanUpAsync();

            Assert.Single(await store.FindConnectionsAsync("other node"));
            Assert.True(guest.Client.IsConnected);
        });

    [Fact]
    public void Players_on_a_server_that_was_declared_dead_are_told_that_their_seats_are_lost() =>
        TestThread.Run(async thread =>
        {
            var (one, two) = await server.CreateRoomForTwoAsync(thread);
            await server.ExecuteSqlAsync("DELETE FROM nodes");
            await server.ExecuteSqlAsync("DELETE FROM connections");
            await server.ExecuteSqlAsync("DELETE FROM rooms");
            await server.Game.Services.GetRequiredService<RoomConnections>().CleanUpAsync();

            await one.WaitForAsync("disconnected: ServerTimeout");
            await two.WaitForAsync("disconnected: ServerTimeout");
            await server.CreateRoomForTwoAsync(thread);
        });
}
