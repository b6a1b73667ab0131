using System.Diagnostics;
using Microsoft.AspNetCore.Http.Connections;

namespace Korvu.Server.Tests.Rooms;

public sealed class ConnectionTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public void The_client_distinguishes_a_full_server_from_an_unreachable_one() => TestThread.Run(async thread =>
    {
        await using var full = await StartNodeAsync(new() { PlayersAtOnce = 0 });
        var (one, two) =
            (new Guest(thread, full.Address, player: null), new Guest(thread, "http://127.0.0.1:1", player: null));
        one.Client.Connect();
        two.Client.Connect();
        await one.WaitForAsync("disconnected: MaxCcuReached");
        await two.WaitForAsync("disconnected: ExceptionOnConnect");
        Assert.Equal(ClientState.Disconnected, one.Client.State);

        two.Client.Connect();
        two.Client.Disconnect();
        await two.WaitForAsync("disconnected: DisconnectByClientLogic");
    });

    [Fact]
    public void The_client_gives_up_if_the_server_does_not_respond() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Game.Address);
        proxy.Stall();
        var client = new RealtimeClient(new() { Address = () => proxy.Address, AnswerTimeout = TimeSpan.FromSeconds(1) });
        client.Connect();
        await thread.WaitUntilAsync(() => client.State == ClientState.Disconnected);
        Assert.Equal(DisconnectCause.ExceptionOnConnect, client.DisconnectedCause);
    });

    [Fact]
    public void A_player_who_is_away_for_too_long_has_left() => TestThread.Run(async thread =>
    {
        await using var node = await StartNodeAsync(new(), TimeSpan.FromSeconds(3));
        using var proxy = new UnreliableProxy(node.Address);
        var one = await new Guest(thread, proxy.Address, await server.NewPlayerAsync()).ConnectAsync();
        var two = await new Guest(thread, node.Address, await server.NewPlayerAsync()).ConnectAsync();
        one.Client.CreateRoom(new(Lobbies.Unranked, new()));
        await one.WaitForAsync("joined");
        two.Client.JoinRandomRoom(new(Lobbies.Unranked));
        await one.WaitForAsync("2 entered");

        proxy.Disconnect();
        await two.WaitForAsync("1 left");
        proxy.Reconnect();

        await one.WaitForAsync("disconnected: ServerTimeout");
        Assert.Equal("left", one.Log[^2]);
    });

    [Fact]
    public void A_player_who_cannot_leave_the_room_is_disconnected() => TestThread.Run(async thread =>
    {
        await using var strict = await StartNodeAsync(new() { CallsPerSecond = 1 });
        var guest = await new Guest(thread, strict.Address, await server.NewPlayerAsync()).ConnectAsync();
        guest.Client.CreateRoom(new(Lobbies.Private, new()));
        await guest.WaitForAsync("joined");

        for (var i = 0; i < 100; i++)
            guest.Client.Raise(1, receivers: ReceiverGroup.All);
        guest.Client.LeaveRoom();

        await thread.WaitUntilAsync(() => guest.Client.State == ClientState.Disconnected);
        Assert.Equal("left", guest.Log[^2]);
    });

    [Fact]
    public void A_player_who_floods_a_room_does_not_block_the_opponents_connection() => TestThread.Run(async thread =>
    {
        await using var strict = await StartNodeAsync(new());
        var one = await new Guest(thread, strict.Address, await server.NewPlayerAsync()).ConnectAsync();
        var two = await new Guest(thread, strict.Address, await server.NewPlayerAsync()).ConnectAsync();
        one.Client.CreateRoom(new(Lobbies.Private, new(), "flooded"));
        await one.WaitForAsync("joined");
        two.Client.JoinRoom("flooded");
        await one.WaitForAsync("2 entered");

        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < 20; i++)
            one.Client.Raise(1, new string('x', 10_000));
        await thread.WaitUntilAsync(() => two.Events.Count == 3);
        Assert.True(Stopwatch.GetElapsedTime(start) > TimeSpan.FromSeconds(1),
            "Much data was forwarded in less than a second.");
    });

    [Fact]
    public void A_player_who_disconnects_while_creating_a_room_learns_that_it_failed() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Game.Address);
        var guest = await new Guest(thread, proxy.Address, await server.NewPlayerAsync()).ConnectAsync();
        proxy.Stall();
        guest.Client.CreateRoom(new(Lobbies.Private, new()));
        guest.DisconnectAndTimeOut(proxy);
        await guest.WaitForAsync("not created");
        await guest.WaitForAsync("disconnected: ClientTimeout");
    });

    [Fact]
    public void Players_learn_that_the_server_shuts_down() => TestThread.Run(async thread =>
    {
        var node = await StartNodeAsync(new());
        var guest = await new Guest(thread, node.Address, player: null).ConnectAsync();
        await node.DisposeAsync();
        await guest.WaitForAsync("disconnected: DisconnectByServerLogic");
    });

    /// <summary>Starts another server with the same database.</summary>
    Task<GameServer> StartNodeAsync(ServerOptions options, TimeSpan? disconnectTimeout = null)
    {
        options.DataFolder = server.DataFolder;
        options.PostgreSql = server.Options.PostgreSql;
        return GameServer.StartAsync(options, builder =>
        {
            builder.Services.AddSingleton<TimeProvider>(server.Time);
            if (disconnectTimeout is { } timeout)
                builder.Services.Configure<ConnectionOptions>(connection => connection.DisconnectTimeout = timeout);
        });
    }
}
