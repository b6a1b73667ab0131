using Dapper;
using Korvu.Realtime;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Server.Tests.Rooms;

public sealed class RoomTests(TestServer server) : IClassFixture<TestServer>
{
    static readonly RoomOptions Level10 = new()
    {
        Properties = new Dictionary<string, object?> { ["C1"] = 10, ["C0"] = 40 },
        LobbyProperties = ["C1", "C0"],
    };

    [Fact]
    public void Strangers_meet_where_the_filter_fits() => TestThread.Run(async thread =>
    {
        var (one, two) = (await EnterAsync(thread), await EnterAsync(thread));
        one.Client.CreateRoom(new(Lobbies.Ranked, Level10));
        await one.HearsAsync("joined");

        two.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 11 AND 12"));
        await two.HearsAsync("no match");
        two.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 8 AND 12 AND C0 BETWEEN 40 AND 40"));
        await two.HearsAsync("joined");
        await one.HearsAsync("2 entered");

        Assert.Equal(["created", "joined", "2 entered"], one.Diary);
        Assert.Equal((1, 2, 2), (one.Client.LocalPlayer!.ActorNumber, two.Client.LocalPlayer!.ActorNumber, two.Client.Room!.PlayerCount));
        Assert.True(one.Client.IsMasterClient && !two.Client.IsMasterClient);
    });

    [Fact]
    public void Strangers_meet_who_look_for_each_other_at_the_same_moment() => TestThread.Run(async thread =>
    {
        var (one, two) = (await EnterAsync(thread), await EnterAsync(thread));
        foreach (var guest in new[] { one, two })
        {
            guest.Client.JoinRandomRoom(new(Lobbies.Ranked, "C1 BETWEEN 10 AND 10 AND C0 BETWEEN 40 AND 40"));
            await guest.HearsAsync("no match");
        }
        one.Client.CreateRoom(new(Lobbies.Ranked, Level10));
        await one.HearsAsync("joined");
        two.Client.CreateRoom(new(Lobbies.Ranked, Level10));
        await one.HearsAsync("2 entered");
        await two.HearsAsync("joined");
        Assert.DoesNotContain("created", two.Diary);
    });

    [Fact]
    public void Only_the_invited_enter_a_private_room() => TestThread.Run(async thread =>
    {
        var (one, two, three) = (await EnterAsync(thread), await EnterAsync(thread), await EnterAsync(thread));
        var name = Guid.NewGuid().ToString();
        one.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, name));
        await one.HearsAsync("joined");

        two.Client.JoinRandomRoom(new(Lobbies.Private));
        await two.HearsAsync("no match");
        two.Client.CreateRoom(new(Lobbies.Private, new(), name));
        await two.HearsAsync("not created");
        two.Client.JoinRoom(name);
        await two.HearsAsync("joined");
        three.Client.JoinRoom(name);
        await three.HearsAsync("not joined");
    });

    [Fact]
    public void Nobody_enters_without_signing_in() => TestThread.Run(async thread =>
    {
        var stranger = await new Guest(thread, server.Game.Address, player: null).ConnectAsync();
        stranger.Client.CreateRoom(new(Lobbies.Ranked, new()));
        await stranger.HearsAsync("not created");
    });

    [Fact]
    public void A_broken_request_spoils_nothing_for_others() => TestThread.Run(async thread =>
    {
        var (broken, one, two) = (await EnterAsync(thread), await EnterAsync(thread), await EnterAsync(thread));
        foreach (var request in new EnterRoomParams[] { new(Lobbies.Unranked, null!), new(Lobbies.Unranked, new() { Properties = null! }), new("Elsewhere", new()) })
        {
            broken.Diary.Clear();
            broken.Client.CreateRoom(request);
            await broken.HearsAsync("not created");
        }

        one.Client.CreateRoom(new(Lobbies.Unranked, new()));
        await one.HearsAsync("joined");
        two.Client.JoinRandomRoom(new(Lobbies.Unranked));
        await two.HearsAsync("joined");
        await one.HearsAsync("2 entered");
        two.Client.CreateObject(null!, []);
        two.Client.CreateObject("Player", []);
        await thread.UntilAsync(() => one.Objects.Count == 1);
    });

    [Fact]
    public void Events_reach_whom_they_are_meant_for_with_their_types() => TestThread.Run(async thread =>
    {
        var (master, other) = await MeetAsync(thread);
        object?[] content = [1, true, "Momo", null, new object?[] { 70_000, -1, false }, Array.Empty<object?>()];

        other.Client.Raise(1, content, ReceiverGroup.MasterClient);
        other.Client.Raise(2, receivers: ReceiverGroup.Others);
        other.Client.Raise(3, receivers: ReceiverGroup.All);
        other.Client.Raise(4, receivers: ReceiverGroup.Others, targets: 2);
        other.Client.Raise(5, receivers: ReceiverGroup.All, targets: 1);
        Assert.Empty(other.Events);
        await thread.UntilAsync(() => master.Events.Count == 4 && other.Events.Count == 2);

        Assert.Equal([1, 2, 3, 5], master.Events.Select(data => data.Code));
        Assert.Equal([3, 4], other.Events.Select(data => data.Code));
        Assert.Equal(2, master.Events[0].Sender);
        Assert.Equal(content, master.Events[0].Content);
        Assert.Throws<MessagePack.MessagePackSerializationException>(() => other.Client.Raise(6, 1.5));
    });

    [Fact]
    public void Whoever_leaves_takes_his_objects_and_hands_the_room_over() => TestThread.Run(async thread =>
    {
        var (master, other) = await MeetAsync(thread);
        master.Client.CreateObject("Player", [new object?[] { 17, "id" }]);
        other.Client.CreateObject("Player", []);
        await thread.UntilAsync(() => master.Objects.Count == 2 && other.Objects.Count == 2);
        var mine = other.Objects.Single(item => item.Owner == 1);
        Assert.Equal([new object?[] { 17, "id" }], mine.Data);
        Assert.DoesNotContain(other.Objects, item => item.ViewId == 0);
        other.Client.DestroyObject(mine.ViewId);
        master.Client.ChangeRoom(new() { IsOpen = false, Properties = new Dictionary<string, object?> { ["EnvID"] = 3 } });
        await other.HearsAsync("properties");
        Assert.Equal((3, false, 2), (other.Client.Room!.Properties["EnvID"], other.Client.Room.IsOpen, other.Objects.Count));

        other.Diary.Clear();
        master.Client.LeaveRoom();
        await other.HearsAsync("2 is master");
        await master.HearsAsync("left");

        Assert.Equal([$"no object {mine.ViewId}", "1 left", "2 is master"], other.Diary);
        Assert.True(other.Client.IsMasterClient);
        Assert.Empty(master.Objects);
        Assert.Equal(ClientState.ConnectedToMaster, master.Client.State);
    });

    [Fact]
    public void Nobody_notices_when_a_socket_is_replaced() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var (one, two) = await MeetAsync(thread, firstAddress: cable.Address);
        one.Diary.Clear();
        two.Diary.Clear();

        for (var i = 0; i < 50; i++)
        {
            if (i % 10 == 5)
                cable.PullOut();
            two.Client.Raise((byte)i);
            one.Client.Raise((byte)i);
            if (i % 10 == 9)
            {
                cable.PlugIn();
                await thread.UntilAsync(() => one.Events.Count == i + 1 && two.Events.Count == i + 1);
            }
        }

        Assert.Equal(Enumerable.Range(0, 50), one.Events.Select(data => (int)data.Code));
        Assert.Equal(Enumerable.Range(0, 50), two.Events.Select(data => (int)data.Code));
        Assert.Empty(one.Diary.Concat(two.Diary));
    });

    [Fact]
    public void Nobody_waits_for_a_player_who_does_not_read() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var (one, two) = await MeetAsync(thread, firstAddress: cable.Address);
        cable.Clog();
        for (var i = 0; i < 800; i++)
            two.Client.Raise(1, new string('x', 300), ReceiverGroup.All);
        await thread.UntilAsync(() => two.Events.Count == 800);
    });

    [Fact]
    public void Whoever_was_away_too_long_gets_his_seat_back() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var (one, two) = await MeetAsync(thread, firstAddress: cable.Address, patience: TimeSpan.FromSeconds(3));
        one.Client.CreateObject("Player", []);
        await thread.UntilAsync(() => two.Objects.Count == 1 && one.Objects.Count == 1);
        one.Diary.Clear();
        two.Diary.Clear();
        one.WhenDisconnected = _ => one.Client.ReconnectAndRejoin();

        cable.PullOut();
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
    public void Whoever_gives_his_match_up_does_not_come_back_to_it() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var (one, _) = await MeetAsync(thread, firstAddress: cable.Address, patience: TimeSpan.FromSeconds(3));
        one.WhenDisconnected = _ =>
        {
            one.Client.LeaveRoom();
            one.Client.ReconnectAndRejoin();
        };
        one.Diary.Clear();
        cable.PullOut();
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
        var (one, two) = await MeetAsync(thread, second: player);
        one.Client.Raise(1);
        two.Client.Raise(2);
        await thread.UntilAsync(() => one.Events.Count == 1 && two.Events.Count == 1);

        var next = await EnterAsync(thread, player);
        next.Client.JoinRoom(one.Client.Room!.Name);
        await two.HearsAsync("left");
        await next.HearsAsync("joined");
        next.Client.Raise(3);
        await thread.UntilAsync(() => one.Events.Count == 2);
        one.Client.Raise(4);
        await thread.UntilAsync(() => next.Events.Count == 1);
    });

    [Fact]
    public void A_message_that_the_server_cannot_read_costs_nobody_his_seat() => TestThread.Run(async thread =>
    {
        var (one, two) = await MeetAsync(thread);
        one.Diary.Clear();
        two.Diary.Clear();
        one.WhenDisconnected = _ => one.Client.ReconnectAndRejoin();

        Assert.False(one.Client.Raise(1, new string('x', 100_000)));
        one.Client.CreateObject(new string('x', 100_000), []);
        await one.HearsAsync("joined");

        Assert.Equal(["disconnected: ClientTimeout", "joined"], one.Diary);
        Assert.True(one.Client.IsMasterClient);
        one.Client.Raise(2);
        await thread.UntilAsync(() => two.Events.Count == 1);
        Assert.Empty(two.Diary);
    });

    [Fact]
    public void A_player_who_disconnects_has_left() => TestThread.Run(async thread =>
    {
        var (one, two) = await MeetAsync(thread);
        one.Client.Raise(7);
        one.Client.Disconnect();
        await two.HearsAsync("1 left");
        await one.HearsAsync("disconnected: DisconnectByClientLogic");

        Assert.Equal(["left", "disconnected: DisconnectByClientLogic"], one.Diary.TakeLast(2));
        Assert.Single(two.Events);
    });

    [Fact]
    public void What_the_server_could_not_pass_on_is_told_again() => TestThread.Run(async thread =>
    {
        var (one, two) = await MeetAsync(thread);
        await RenameAsync("connections", "away");
        one.Client.Raise(1, receivers: ReceiverGroup.All);
        one.Client.Raise(2);
        await Task.Delay(500);
        await RenameAsync("away", "connections");

        one.Client.Raise(3, receivers: ReceiverGroup.All);
        await thread.UntilAsync(() => one.Events.Count == 2 && two.Events.Count == 3);
        Assert.Equal([1, 2, 3], two.Events.Select(data => data.Code));
        Assert.Equal([1, 3], one.Events.Select(data => data.Code));
    });

    [Fact]
    public void Whoever_leaves_while_the_database_is_away_has_left_when_it_is_back() => TestThread.Run(async thread =>
    {
        var (one, two) = await MeetAsync(thread);
        var services = server.Game.Services;
        await RenameAsync("connections", "away");
        one.Client.Disconnect();
        await one.HearsAsync("disconnected: DisconnectByClientLogic");
        await Task.Delay(500);
        Assert.DoesNotContain("1 left", two.Diary);
        await RenameAsync("away", "connections");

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
        var guest = await EnterAsync(thread);
        guest.Client.JoinRoom("orphaned");
        await guest.HearsAsync("joined");

        server.Time.Now += TimeSpan.FromMinutes(1);
        await server.Game.Services.GetRequiredService<Reception>().MakeRoundAsync();

        await guest.HearsAsync("1 left");
        Assert.True(guest.Client.IsMasterClient);
    });

    Task<int> RenameAsync(string from, string to) => server.Game.Services.GetRequiredService<Database>()
        .WriteAsync(connection => connection.ExecuteAsync($"ALTER TABLE {from} RENAME TO {to}"));

    async Task<Guest> EnterAsync(TestThread thread, TestPlayer? player = null, string? address = null, TimeSpan? patience = null) =>
        await new Guest(thread, address ?? server.Game.Address, player ?? await server.NewPlayerAsync(), patience).ConnectAsync();

    /// <summary>Two players in one room; the first is master.</summary>
    async Task<(Guest, Guest)> MeetAsync(
        TestThread thread, TestPlayer? first = null, TestPlayer? second = null, string? firstAddress = null, TimeSpan? patience = null)
    {
        var (one, two) = (await EnterAsync(thread, first, firstAddress, patience), await EnterAsync(thread, second));
        var name = Guid.NewGuid().ToString();
        one.Client.CreateRoom(new(Lobbies.Ranked, new() { IsVisible = false }, name));
        await one.HearsAsync("joined");
        two.Client.JoinRoom(name);
        await two.HearsAsync("joined");
        await one.HearsAsync("2 entered");
        return (one, two);
    }
}
