using System.Diagnostics;
using Microsoft.AspNetCore.Http.Connections;

namespace Korvu.Server.Tests.Rooms;

public sealed class ConnectionTests(TestServer server) : IClassFixture<TestServer>
{
    const string UnreachableAddress = "http://127.0.0.1:1";

    [Fact]
    public void The_client_distinguishes_a_full_server_from_an_unreachable_one() => TestThread.Run(async thread =>
    {
        await using var fullServer = await StartServerWithSameDatabaseAsync(new() { PlayersAtOnce = 0 });
        var rejectedDevice = new Device(thread, fullServer.Address, player: null);
        var offlineDevice = new Device(thread, UnreachableAddress, player: null);
        rejectedDevice.Client.Connect();
        offlineDevice.Client.Connect();
        await rejectedDevice.WaitForAsync("disconnected: MaxCcuReached");
        await offlineDevice.WaitForAsync("disconnected: ExceptionOnConnect");
        Assert.Equal(ClientState.Disconnected, rejectedDevice.Client.State);
    });

    [Fact]
    public void The_client_can_disconnect_while_it_is_connecting() => TestThread.Run(async thread =>
    {
        var device = new Device(thread, UnreachableAddress, player: null);
        device.Client.Connect();
        device.Client.Disconnect();
        await device.WaitForAsync("disconnected: DisconnectByClientLogic");
    });

    [Fact]
    public void The_client_gives_up_if_the_server_does_not_respond() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        proxy.Stall();
        var client = new RealtimeClient(
            new() { GetServerAddress = () => proxy.Address, AnswerTimeout = TimeSpan.FromSeconds(1) });
        client.Connect();
        await thread.WaitUntilAsync(() => client.State == ClientState.Disconnected);
        Assert.Equal(DisconnectCause.ExceptionOnConnect, client.LastDisconnectCause);
    });

    [Fact]
    public void A_player_disconnected_for_too_long_loses_the_seat_and_learns_it() => TestThread.Run(async thread =>
    {
        await using var impatientServer =
            await StartServerWithSameDatabaseAsync(new(), disconnectTimeout: TimeSpan.FromSeconds(3));
        using var proxy = new UnreliableProxy(impatientServer.Address);
        var player1 = await new Device(thread, proxy.Address, await server.NewPlayerAsync()).ConnectAsync();
        var player2 = await new Device(thread, impatientServer.Address, await server.NewPlayerAsync()).ConnectAsync();
        player1.Client.CreateRoom(new(Lobbies.Unranked, new()));
        await player1.WaitForAsync("joined");
        player2.Client.JoinRandomRoom(new(Lobbies.Unranked));
        await player1.WaitForAsync("2 entered");

        proxy.BlockConnections();
        await player2.WaitForAsync("1 left");
        proxy.AllowConnections();

        await player1.WaitForAsync("disconnected: ServerTimeout");
        var entryBeforeDisconnection = player1.Log[^2];
        Assert.Equal("left", entryBeforeDisconnection);
    });

    [Fact]
    public void The_client_does_not_reconnect_to_a_room_that_it_was_leaving() => TestThread.Run(async thread =>
    {
        await using var strictServer = await StartServerWithSameDatabaseAsync(new() { CallsPerSecond = 1 });
        var device = await new Device(thread, strictServer.Address, await server.NewPlayerAsync()).ConnectAsync();
        device.Client.CreateRoom(new(Lobbies.Private, new()));
        await device.WaitForAsync("joined");

        // The server disconnects players who send so many events.
        for (var i = 0; i < 100; i++)
            device.Client.SendEvent(1, receivers: ReceiverGroup.All);
        device.Client.LeaveRoom();

        await thread.WaitUntilAsync(() => device.Client.State == ClientState.Disconnected);
        var entryBeforeDisconnection = device.Log[^2];
        Assert.Equal("left", entryBeforeDisconnection);
    });

    [Fact]
    public void The_server_slows_down_players_who_send_much_data() => TestThread.Run(async thread =>
    {
        await using var serverWithDefaultLimits = await StartServerWithSameDatabaseAsync(new());
        var player1 =
            await new Device(thread, serverWithDefaultLimits.Address, await server.NewPlayerAsync()).ConnectAsync();
        var player2 =
            await new Device(thread, serverWithDefaultLimits.Address, await server.NewPlayerAsync()).ConnectAsync();
        player1.Client.CreateRoom(new(Lobbies.Private, new(), "flooded"));
        await player1.WaitForAsync("joined");
        player2.Client.JoinRoom("flooded");
        await player1.WaitForAsync("2 entered");

        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < 20; i++)
            player1.Client.SendEvent(1, new string('x', 10_000));
        // It would take almost a minute to receive all 20 events.
        await thread.WaitUntilAsync(() => player2.Events.Count == 3);
        Assert.True(Stopwatch.GetElapsedTime(start) > TimeSpan.FromSeconds(1),
            "Much data was forwarded in less than a second.");
    });

    [Fact]
    public void Creating_a_room_fails_if_the_connection_breaks() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var device = await new Device(thread, proxy.Address, await server.NewPlayerAsync()).ConnectAsync();
        proxy.Stall();
        device.Client.CreateRoom(new(Lobbies.Private, new()));
        device.LoseConnection(proxy);
        await device.WaitForAsync("not created");
        await device.WaitForAsync("disconnected: ClientTimeout");
    });

    [Fact]
    public void Players_learn_that_the_server_shuts_down() => TestThread.Run(async thread =>
    {
        var newServer = await StartServerWithSameDatabaseAsync(new());
        var device = await new Device(thread, newServer.Address, player: null).ConnectAsync();
        await newServer.DisposeAsync();
        await device.WaitForAsync("disconnected: DisconnectByServerLogic");
    });

    Task<GameServer> StartServerWithSameDatabaseAsync(ServerOptions options, TimeSpan? disconnectTimeout = null)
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
