/*
 * Checks that servers which share a database and Redis act as one for their players, and what
 * still works once Redis is gone. Each test starts its own RedisServer and puts its address into
 * the options of a TestServer before InitializeAsync, so the class uses no shared fixture. The
 * tests with players run inside TestThread.Run and observe the results through the log and the
 * events of a Device. The node is disposed before Redis, whose using declaration ends with the
 * method.
 */
namespace Korvu.Server.Tests.Rooms;

/// <summary>A node is one of several servers that share a database.</summary>
public sealed class NodesTests
{
    const string Player2Entered = "2 entered", Player2IsMasterClient = "2 is master";

    [RedisFact]
    public async Task Players_on_different_nodes_can_share_a_room()
    {
        using var redis = await RedisServer.StartAsync();
        var firstNode = new TestServer { Options = { Redis = redis.Address } };
        await firstNode.InitializeAsync();
        // The second node is built from the first node's options, so both use the same Redis, and
        // it gets the same TimeProvider, so both agree on the time.
        await using (var secondNode =
            await GameServer.StartAsync(firstNode.Options,
                builder => builder.Services.AddSingleton<TimeProvider>(firstNode.Time)))
            TestThread.Run(thread => CheckSharedRoomAsync(thread, firstNode, secondNode.Address));
        await firstNode.DisposeAsync();
    }

    [RedisFact]
    public async Task A_node_is_unhealthy_without_Redis()
    {
        using var redis = await RedisServer.StartAsync();
        var server = new TestServer { Options = { Redis = redis.Address } };
        await server.InitializeAsync();
        using var httpClient = new HttpClient();
        Assert.Equal("Healthy", await httpClient.GetStringAsync($"{server.Host.Address}/health"));
        redis.Kill();
        Assert.Equal("Unhealthy",
            await (await httpClient.GetAsync($"{server.Host.Address}/health")).Content.ReadAsStringAsync());
        await server.DisposeAsync();
    }

    [RedisFact]
    public async Task Connected_players_can_create_rooms_without_Redis_but_new_players_cannot_connect()
    {
        using var redis = await RedisServer.StartAsync();
        var server = new TestServer { Options = { Redis = redis.Address } };
        await server.InitializeAsync();
        TestThread.Run(async thread =>
        {
            var connectedDevice =
                await new Device(thread, server.Host.Address, await server.NewPlayerAsync()).ConnectAsync();
            // This account is created while Redis still runs, so the failure below comes from
            // connecting and not from creating a player.
            var newDevice = new Device(thread, server.Host.Address, await server.NewPlayerAsync());
            redis.Kill();
            connectedDevice.Client.CreateRoom(new(Lobbies.Ranked, new()));
            await connectedDevice.WaitForAsync("joined");
            newDevice.Client.Connect();
            await newDevice.WaitForAsync("disconnected: ExceptionOnConnect");
        });
        await server.DisposeAsync();
    }

    static async Task CheckSharedRoomAsync(TestThread thread, TestServer firstNode, string secondNodeAddress)
    {
        var firstDevice =
            await new Device(thread, firstNode.Host.Address, await firstNode.NewPlayerAsync()).ConnectAsync();
        var secondDevice =
            await new Device(thread, secondNodeAddress, await firstNode.NewPlayerAsync()).ConnectAsync();
        firstDevice.Client.CreateRoom(new(Lobbies.Ranked, new()));
        await firstDevice.WaitForAsync("joined");
        secondDevice.Client.JoinRandomRoom(new(Lobbies.Ranked));
        await secondDevice.WaitForAsync("joined");
        await firstDevice.WaitForAsync(Player2Entered);

        // Even codes go to the others and odd codes to both players. So the second device gets 100
        // events, and the first gets its own 50 odd ones plus event 200, which reaches it as the
        // master client.
        for (var i = 0; i < 100; i++)
            firstDevice.Client.SendEvent((byte)i, receivers: i % 2 == 0 ? ReceiverGroup.Others : ReceiverGroup.All);
        secondDevice.Client.SendEvent(200, receivers: ReceiverGroup.MasterClient);
        await thread.WaitUntilAsync(() => secondDevice.Events.Count == 100 && firstDevice.Events.Count == 50 + 1);
        // Comparing the whole sequence also proves that the events kept their order on the way
        // from one node to the other.
        Assert.Equal(Enumerable.Range(0, 100), secondDevice.Events.Select(received => (int)received.Code));

        firstDevice.Client.Disconnect();
        await secondDevice.WaitForAsync(Player2IsMasterClient);
    }
}
