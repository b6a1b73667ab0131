using System.Diagnostics;
using Microsoft.AspNetCore.Http.Connections;

namespace Korvu.Server.Tests.Rooms;

public sealed class ConnectionTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public void The_client_distinguishes_a_full_server_from_an_unreachable_one() => TestThread.Run(async thread =>
    {
        await using var fullServer = await StartServerAsync(new() { PlayersAtOnce = 0 });
        var player1 = new Guest(thread, fullServer.Address, player: null);
        var player2 = new Guest(thread, "http://127.0.0.1:1", player: null);
        player1.Client.Connect();
        player2.Client.Connect();
        await player1.WaitForAsync("disconnected: MaxCcuReached");
        await player2.WaitForAsync("disconnected: ExceptionOnConnect");
        Assert.Equal(ClientState.Disconnected, player1.Client.State);
    });

    [Fact]
    public void The_client_can_disconnect_while_it_is_connecting() => TestThread.Run(async thread =>
    {
        var guest = new Guest(thread, "http://127.0.0.1:1", player: null);
        guest.Client.Connect();
        guest.Client.Disconnect();
        await guest.WaitForAsync("disconnected: DisconnectByClientLogic");
    });

    [Fact]
    public void The_client_gives_up_if_the_server_does_not_respond() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        proxy.Stall();
        var client = new RealtimeClient(
            new() { Address = () => proxy.Address, AnswerTimeout = TimeSpan.FromSeconds(1) });
        client.Connect();
        await thread.WaitUntilAsync(() => client.State == ClientState.Disconnected);
        Assert.Equal(DisconnectCause.ExceptionOnConnect, client.DisconnectedCause);
    });

    [Fact]
    public void A_player_who_is_disconnected_for_too_long_has_left_the_room() => TestThread.Run(async thread =>
    {
        await using var otherServer = await StartServerAsync(new(), TimeSpan.FromSeconds(3));
        using var proxy = new UnreliableProxy(otherServer.Address);
        var player1 = await new Guest(thread, proxy.Address, await server.NewPlayerAsync()).ConnectAsync();
        var player2 = await new Guest(thread, otherServer.Address, await server.NewPlayerAsync()).ConnectAsync();
        player1.Client.CreateRoom(new(Lobbies.Unranked, new()));
        await player1.WaitForAsync("joined");
        player2.Client.JoinRandomRoom(new(Lobbies.Unranked));
        await player1.WaitForAsync("2 entered");

        proxy.Disconnect();
        await player2.WaitForAsync("1 left");
        proxy.Reconnect();

        await player1.WaitForAsync("disconnected: ServerTimeout");
        Assert.Equal("left", player1.Log[^2]);
    });

    [Fact]
    public void A_player_whose_request_to_leave_the_room_fails_is_disconnected() => TestThread.Run(async thread =>
    {
        await using var strictServer = await StartServerAsync(new() { CallsPerSecond = 1 });
        var guest = await new Guest(thread, strictServer.Address, await server.NewPlayerAsync()).ConnectAsync();
        guest.Client.CreateRoom(new(Lobbies.Private, new()));
        await guest.WaitForAsync("joined");

        for (var i = 0; i < 100; i++)
            guest.Client.SendEvent(1, receivers: ReceiverGroup.All);
        guest.Client.LeaveRoom();

        await thread.WaitUntilAsync(() => guest.Client.State == ClientState.Disconnected);
        Assert.Equal("left", guest.Log[^2]);
    });

    [Fact]
    public void The_server_slows_down_players_who_send_much_data() => TestThread.Run(async thread =>
    {
        await using var otherServer = await StartServerAsync(new());
        var player1 = await new Guest(thread, otherServer.Address, await server.NewPlayerAsync()).ConnectAsync();
        var player2 = await new Guest(thread, otherServer.Address, await server.NewPlayerAsync()).ConnectAsync();
        player1.Client.CreateRoom(new(Lobbies.Private, new(), "flooded"));
        await player1.WaitForAsync("joined");
        player2.Client.JoinRoom("flooded");
        await player1.WaitForAsync("2 entered");

        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < 20; i++)
            player1.Client.SendEvent(1, new string('x', 10_000));
        await thread.WaitUntilAsync(() => player2.Events.Count == 3);
        Assert.True(Stopwatch.GetElapsedTime(start) > TimeSpan.FromSeconds(1),
            "Much data was forwarded in less than a second.");
    });

    [Fact]
    public void Creating_a_room_fails_if_the_connection_breaks() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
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
        var otherServer = await StartServerAsync(new());
        var guest = await new Guest(thread, otherServer.Address, player: null).ConnectAsync();
        await otherServer.DisposeAsync();
        await guest.WaitForAsync("disconnected: DisconnectByServerLogic");
    });

    /// <summary>Starts another server with the same database.</summary>
    Task<GameServer> StartServerAsync(ServerOptions options, TimeSpan? disconnectTimeout = null)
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
