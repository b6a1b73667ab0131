using System.Diagnostics;
using Microsoft.AspNetCore.Http.Connections;

namespace Korvu.Server.Tests.Rooms;

public sealed class ConnectionTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public void The_client_distinguishes_a_full_server_from_a_missing_one() => TestThread.Run(async thread =>
    {
        await using var full = await StartNodeAsync(new() { PlayersAtOnce = 0 });
        var (one, two) =
            (new Guest(thread, full.Address, player: null), new Guest(thread, "http://127.0.0.1:1", player: null));
        one.Client.Connect();
        two.Client.Connect();
        await one.HearsAsync("disconnected: MaxCcuReached");
        await two.HearsAsync("disconnected: ExceptionOnConnect");
        Assert.Equal(ClientState.Disconnected, one.Client.State);

        two.Client.Connect();
        two.Client.Disconnect();
        await two.HearsAsync("disconnected: DisconnectByClientLogic");
    });

    [Fact]
    public void A_server_that_does_not_return_the_greeting_is_not_waited_for() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        cable.Clog();
        var client = new RealtimeClient(new()
        {
            Address = () => cable.Address, AnswerTimeout = TimeSpan.FromSeconds(1),
        });
        client.Connect();
        await thread.UntilAsync(() => client.State == ClientState.Disconnected);
        Assert.Equal(DisconnectCause.ExceptionOnConnect, client.DisconnectedCause);
    });

    [Fact]
    public void A_player_who_is_away_for_too_long_has_left() => TestThread.Run(async thread =>
    {
        await using var node = await StartNodeAsync(new(), TimeSpan.FromSeconds(3));
        using var cable = new Cable(node.Address);
        var one = await new Guest(thread, cable.Address, await server.NewPlayerAsync()).ConnectAsync();
        var two = await new Guest(thread, node.Address, await server.NewPlayerAsync()).ConnectAsync();
        one.Client.CreateRoom(new(Lobbies.Unranked, new()));
        await one.HearsAsync("joined");
        two.Client.JoinRandomRoom(new(Lobbies.Unranked));
        await one.HearsAsync("2 entered");

        cable.PullOut();
        await two.HearsAsync("1 left");
        cable.PlugIn();

        await one.HearsAsync("disconnected: ServerTimeout");
        Assert.Equal("left", one.Diary[^2]);
    });

    [Fact]
    public void A_player_who_cannot_leave_the_room_is_disconnected() => TestThread.Run(async thread =>
    {
        await using var strict = await StartNodeAsync(new() { CallsPerSecond = 1 });
        var guest = await new Guest(thread, strict.Address, await server.NewPlayerAsync()).ConnectAsync();
        guest.Client.CreateRoom(new(Lobbies.Private, new()));
        await guest.HearsAsync("joined");

        for (var i = 0; i < 100; i++)
            guest.Client.Raise(1, receivers: ReceiverGroup.All);
        guest.Client.LeaveRoom();

        await thread.UntilAsync(() => guest.Client.State == ClientState.Disconnected);
        Assert.Equal("left", guest.Diary[^2]);
    });

    [Fact]
    public void A_player_who_floods_a_room_does_not_block_the_opponents_connection() => TestThread.Run(async thread =>
    {
        await using var strict = await StartNodeAsync(new());
        var one = await new Guest(thread, strict.Address, await server.NewPlayerAsync()).ConnectAsync();
        var two = await new Guest(thread, strict.Address, await server.NewPlayerAsync()).ConnectAsync();
        one.Client.CreateRoom(new(Lobbies.Private, new(), "flooded"));
        await one.HearsAsync("joined");
        two.Client.JoinRoom("flooded");
        await one.HearsAsync("2 entered");

        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < 20; i++)
            one.Client.Raise(1, new string('x', 10_000));
        await thread.UntilAsync(() => two.Events.Count == 3);
        Assert.True(Stopwatch.GetElapsedTime(start) > TimeSpan.FromSeconds(1), "240 KB come in a second.");
    });

    [Fact]
    public void A_player_who_disconnects_while_joining_is_told_that_it_failed() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var guest = await new Guest(thread, cable.Address, await server.NewPlayerAsync()).ConnectAsync();
        cable.Clog();
        guest.Client.CreateRoom(new(Lobbies.Private, new()));
        guest.GiveUp(cable);
        await guest.HearsAsync("not created");
        await guest.HearsAsync("disconnected: ClientTimeout");
    });

    [Fact]
    public void Players_learn_that_the_server_shuts_down() => TestThread.Run(async thread =>
    {
        var node = await StartNodeAsync(new());
        var guest = await new Guest(thread, node.Address, player: null).ConnectAsync();
        await node.DisposeAsync();
        await guest.HearsAsync("disconnected: DisconnectByServerLogic");
    });

    /// <summary>Another server with the same players.</summary>
    Task<GameServer> StartNodeAsync(ServerOptions options, TimeSpan? patience = null)
    {
        options.DataFolder = server.DataFolder;
        options.PostgreSql = server.Options.PostgreSql;
        return GameServer.StartAsync(options, builder =>
        {
            builder.Services.AddSingleton<TimeProvider>(server.Time);
            if (patience is { } time)
                builder.Services.Configure<ConnectionOptions>(connection => connection.DisconnectTimeout = time);
        });
    }
}
