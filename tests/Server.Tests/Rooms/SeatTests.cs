using Korvu.Server.Rooms;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Who keeps his seat in a room when lines break, and who has left.</summary>
public sealed class SeatTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public void A_replaced_socket_does_not_interrupt_the_connection() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var (one, two) = await server.MeetAsync(thread, firstAddress: cable.Address);
        one.Diary.Clear();
        two.Diary.Clear();

        for (var i = 0; i < 50; i++)
        {
            if (i % 10 == 5)
                cable.PullOut();
            two.Client.Raise((byte)(i + 100));
            one.Client.Raise((byte)(i + 100));
            if (i % 10 == 9)
            {
                cable.PlugIn();
                await thread.UntilAsync(() => one.Events.Count == i + 1 && two.Events.Count == i + 1);
            }
        }

        Assert.Equal(Enumerable.Range(100, 50), one.Events.Select(data => (int)data.Code));
        Assert.Equal(Enumerable.Range(100, 50), two.Events.Select(data => (int)data.Code));
        Assert.Empty(one.Diary.Concat(two.Diary));
    });

    [Fact]
    public void A_player_is_told_when_the_opponent_disconnects_and_returns() =>
        TestThread.Run(async thread =>
        {
            using var cable = new Cable(server.Game.Address);
            var (_, two) = await server.MeetAsync(thread, firstAddress: cable.Address);
            cable.PullOut();
            await thread.UntilAsync(() => two.Client.Room!.Find(1) is { IsSilent: true });
            cable.PlugIn();
            await thread.UntilAsync(() => two.Client.Room!.Find(1) is { IsSilent: false });
            Assert.False(two.Client.LocalPlayer!.IsSilent);
        });

    [Fact]
    public void A_player_who_does_not_read_holds_up_no_one() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var (one, two) = await server.MeetAsync(thread, firstAddress: cable.Address);
        cable.Clog();
        for (var i = 1; i <= 800; i++)
        {
            two.Client.Raise(1, new string('x', 300), ReceiverGroup.All);
            // On a busy machine he, too, could fall so far behind that he is taken for one who does not read.
            if (i % 100 == 0)
                await thread.UntilAsync(() => two.Events.Count == i);
        }
    });

    [Fact]
    public void A_player_who_reconnects_gets_the_seat_back() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var (one, two) = await server.MeetAsync(thread, firstAddress: cable.Address);
        one.Client.CreateObject("Player", []);
        await thread.UntilAsync(() => two.Objects.Count == 1 && one.Objects.Count == 1);
        one.Diary.Clear();
        two.Diary.Clear();
        one.WhenDisconnected = _ => one.Client.ReconnectAndRejoin();

        one.GiveUp(cable);
        await one.HearsAsync("disconnected: ClientTimeout");
        two.Client.CreateObject("Player", []);
        cable.PlugIn();
        await one.HearsAsync("joined");

        Assert.True(one.Client.LocalPlayer is { ActorNumber: 1, HasRejoined: true });
        Assert.True(one.Client.IsMasterClient);
        Assert.Equal(["object 2", "joined"], one.Diary.Where(entry => !entry.StartsWith("disconnected")));
        Assert.Equal(["object 2"], two.Diary);
        two.Client.Raise(9);
        await thread.UntilAsync(() => one.Events.Count == 1);
    });

    [Fact]
    public void A_player_who_returns_during_a_database_outage_still_has_the_seat() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var (one, _) = await server.MeetAsync(thread, firstAddress: cable.Address);
        one.WhenDisconnected = _ => one.Client.ReconnectAndRejoin();
        one.Diary.Clear();
        one.GiveUp(cable);
        await one.HearsAsync("disconnected: ClientTimeout");
        await server.RenameAsync("rooms", "away");
        cable.PlugIn();
        await thread.UntilAsync(() => one.Client.State == ClientState.Joining);
        await Task.Delay(500);
        await server.RenameAsync("away", "rooms");
        await one.HearsAsync("joined");
        // He may have knocked once before the cable was in again.
        Assert.Equal(["disconnected: ClientTimeout", "joined"], one.Diary.Distinct());
    });

    [Fact]
    public void A_player_who_gives_up_does_not_return_to_the_match() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var (one, _) = await server.MeetAsync(thread, firstAddress: cable.Address);
        one.WhenDisconnected = _ =>
        {
            one.Client.LeaveRoom();
            one.Client.ReconnectAndRejoin();
        };
        one.Diary.Clear();
        one.GiveUp(cable);
        await one.HearsAsync("disconnected: ClientTimeout");
        cable.PlugIn();
        await thread.UntilAsync(() => one.Client.State == ClientState.ConnectedToMaster);
        Assert.Equal(["disconnected: ClientTimeout", "left"], one.Diary.Take(2));
        Assert.DoesNotContain("joined", one.Diary);
    });

    [Fact]
    public void A_seat_can_be_taken_over_on_another_device() => TestThread.Run(async thread =>
    {
        var player = await server.NewPlayerAsync();
        var (one, two) = await server.MeetAsync(thread, second: player);
        one.Client.Raise(1);
        two.Client.Raise(2);
        await thread.UntilAsync(() => one.Events.Count == 1 && two.Events.Count == 1);

        var next = await server.EnterAsync(thread, player);
        next.Client.JoinRoom(one.Client.Room!.Name);
        await two.HearsAsync("left");
        await next.HearsAsync("joined");
        next.Client.Raise(3);
        await thread.UntilAsync(() => one.Events.Count == 2);
        one.Client.Raise(4);
        await thread.UntilAsync(() => next.Events.Count == 1);
    });

    [Fact]
    public void The_client_never_sends_a_message_that_the_server_would_disconnect_it_for() =>
        TestThread.Run(async thread =>
        {
            var (one, two) = await server.MeetAsync(thread);
            one.Diary.Clear();

            Assert.False(one.Client.Raise(1, new string('x', 100_000)));
            Assert.False(one.Client.CreateObject(new string('x', 100_000), []));
            Assert.False(one.Client.ChangeRoom(new()
            {
                Properties =
                new Dictionary<string, object?> { ["x"] = new string('x', 100_000) }
            }));

            one.Client.Raise(2);
            await thread.UntilAsync(() => two.Events.Count == 1);
            Assert.Empty(one.Diary);
        });

    [Fact]
    public void A_player_who_disconnects_has_left() => TestThread.Run(async thread =>
    {
        var (one, two) = await server.MeetAsync(thread);
        one.Client.Raise(7);
        one.Client.Disconnect();
        await two.HearsAsync("1 left");
        await one.HearsAsync("disconnected: DisconnectByClientLogic");

        Assert.Equal(["left", "disconnected: DisconnectByClientLogic"], one.Diary.TakeLast(2));
        Assert.Single(two.Events);
    });

    [Fact]
    public void A_player_who_leaves_during_a_database_outage_has_left_afterwards() => TestThread.Run(async thread =>
    {
        var (one, two) = await server.MeetAsync(thread);
        var services = server.Game.Services;
        await server.RenameAsync("connections", "away");
        one.Client.Disconnect();
        await one.HearsAsync("disconnected: DisconnectByClientLogic");
        await Task.Delay(500);
        Assert.DoesNotContain("1 left", two.Diary);
        await server.RenameAsync("away", "connections");

        await services.GetRequiredService<Reception>().MakeRoundAsync();
        await two.HearsAsync("1 left");
    });

    [Fact]
    public void Players_of_a_node_that_died_leave_their_rooms() => TestThread.Run(async thread =>
    {
        var store = server.Game.Services.GetRequiredService<RoomStore>();
        var player = await server.NewPlayerAsync();
        var visitor = new Visitor("", "Momo", "Prod1.2.5");
        await store.ReportAsync("dead node");
        await store.ConnectAsync("lost", "dead node");
        var news = await store.CreateAsync("lost", player.Id, visitor, new(Lobbies.Private, new(), "orphaned"));
        Assert.NotNull(news);
        var guest = await server.EnterAsync(thread);
        guest.Client.JoinRoom("orphaned");
        await guest.HearsAsync("joined");

        await server.ExecuteAsync("UPDATE nodes SET seen = seen - 60000 WHERE id = 'dead node'");
        await server.Game.Services.GetRequiredService<Reception>().MakeRoundAsync();

        await guest.HearsAsync("1 left");
        Assert.True(guest.Client.IsMasterClient);
    });

    [Fact]
    public void The_first_server_to_recover_from_an_outage_does_not_declare_the_others_dead() =>
        TestThread.Run(async thread =>
        {
            var store = server.Game.Services.GetRequiredService<RoomStore>();
            await store.ReportAsync("other node");
            await store.ConnectAsync("elsewhere", "other node");
            var guest = await server.EnterAsync(thread);

            await server.ExecuteAsync("UPDATE nodes SET seen = seen - 60000");
            await server.Game.Services.GetRequiredService<Reception>().MakeRoundAsync();

            Assert.Single(await store.FindConnectionsAsync("other node"));
            Assert.True(guest.Client.IsConnected);
        });

    [Fact]
    public void Players_on_a_server_that_was_declared_dead_are_told_that_their_seats_are_lost() =>
        TestThread.Run(async thread =>
        {
            var (one, two) = await server.MeetAsync(thread);
            await server.ExecuteAsync("DELETE FROM nodes");
            await server.ExecuteAsync("DELETE FROM connections");
            await server.ExecuteAsync("DELETE FROM rooms");
            await server.Game.Services.GetRequiredService<Reception>().MakeRoundAsync();

            await one.HearsAsync("disconnected: ServerTimeout");
            await two.HearsAsync("disconnected: ServerTimeout");
            await server.MeetAsync(thread);
        });
}
