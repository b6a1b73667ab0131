namespace Korvu.Server.Tests.Rooms;

/// <summary>Tests nodes, which are servers that share a database and connect their players through Redis.</summary>
public sealed class NodesTests
{
    [RedisFact]
    public async Task Players_on_different_nodes_can_share_a_room()
    {
        using var redis = await RedisServer.StartAsync();
        var firstNode = new TestServer { Options = { Redis = redis.Address } };
        await firstNode.InitializeAsync();
        await using (var secondNode =
            await GameServer.StartAsync(firstNode.Options,
                builder => builder.Services.AddSingleton<TimeProvider>(firstNode.Time)))
            TestThread.Run(thread => CheckSharedRoomAsync(thread, firstNode, secondNode.Address));
        await firstNode.DisposeAsync();
    }

    [RedisFact]
    public async Task A_node_without_its_Redis_server_is_not_healthy()
    {
        using var redis = await RedisServer.StartAsync();
        var server = new TestServer { Options = { Redis = redis.Address } };
        await server.InitializeAsync();
        using var http = new HttpClient();
        Assert.Equal("Healthy", await http.GetStringAsync($"{server.Host.Address}/health"));
        redis.Kill();
        Assert.Equal("Unhealthy",
            await (await http.GetAsync($"{server.Host.Address}/health")).Content.ReadAsStringAsync());
        await server.DisposeAsync();
    }

    [RedisFact]
    public async Task Requests_do_not_hang_while_Redis_is_down()
    {
        using var redis = await RedisServer.StartAsync();
        var server = new TestServer { Options = { Redis = redis.Address } };
        await server.InitializeAsync();
        TestThread.Run(async thread =>
        {
            var guest = await new Guest(thread, server.Host.Address, await server.NewPlayerAsync()).ConnectAsync();
            var lateGuest = new Guest(thread, server.Host.Address, await server.NewPlayerAsync());
            redis.Kill();
            guest.Client.CreateRoom(new(Lobbies.Ranked, new()));
            await guest.WaitForAsync("joined");
            lateGuest.Client.Connect();
            await lateGuest.WaitForAsync("disconnected: ExceptionOnConnect");
        });
        await server.DisposeAsync();
    }

    static async Task CheckSharedRoomAsync(TestThread thread, TestServer firstNode, string secondNodeAddress)
    {
        var player1 = await new Guest(thread, firstNode.Host.Address, await firstNode.NewPlayerAsync()).ConnectAsync();
        var player2 = await new Guest(thread, secondNodeAddress, await firstNode.NewPlayerAsync()).ConnectAsync();
        player1.Client.CreateRoom(new(Lobbies.Ranked, new()));
        await player1.WaitForAsync("joined");
        player2.Client.JoinRandomRoom(new(Lobbies.Ranked));
        await player2.WaitForAsync("joined");
        await player1.WaitForAsync("2 entered");

        for (var i = 0; i < 100; i++)
            player1.Client.SendEvent((byte)i, receivers: i % 2 == 0 ? ReceiverGroup.Others : ReceiverGroup.All);
        player2.Client.SendEvent(200, receivers: ReceiverGroup.MasterClient);
        await thread.WaitUntilAsync(() => player2.Events.Count == 100 && player1.Events.Count == 51);
        Assert.Equal(Enumerable.Range(0, 100), player2.Events.Select(data => (int)data.Code));

        player1.Client.Disconnect();
        await player2.WaitForAsync("2 is master");
    }
}
