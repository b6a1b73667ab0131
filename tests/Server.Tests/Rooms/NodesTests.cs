namespace Korvu.Server.Tests.Rooms;

public sealed class NodesTests
{
    [RedisFact]
    public async Task Players_on_different_nodes_can_meet()
    {
        using var redis = await RedisServer.StartAsync();
        var first = new TestServer { Options = { Redis = redis.Address } };
        await first.InitializeAsync();
        await using (var second =
            await GameServer.StartAsync(first.Options,
                builder => builder.Services.AddSingleton<TimeProvider>(first.Time)))
            TestThread.Run(thread => MeetAsync(thread, first, second.Address));
        await first.DisposeAsync();
    }

    [RedisFact]
    public async Task A_node_without_its_Redis_server_is_not_healthy()
    {
        using var redis = await RedisServer.StartAsync();
        var server = new TestServer { Options = { Redis = redis.Address } };
        await server.InitializeAsync();
        using var http = new HttpClient();
        Assert.Equal("Healthy", await http.GetStringAsync($"{server.Game.Address}/health"));
        redis.Kill();
        Assert.Equal("Unhealthy",
            await (await http.GetAsync($"{server.Game.Address}/health")).Content.ReadAsStringAsync());
        await server.DisposeAsync();
    }

    [RedisFact]
    public async Task While_Redis_is_down_requests_still_end()
    {
        using var redis = await RedisServer.StartAsync();
        var server = new TestServer { Options = { Redis = redis.Address } };
        await server.InitializeAsync();
        TestThread.Run(async thread =>
        {
            var connected = await new Guest(thread, server.Game.Address, await server.NewPlayerAsync()).ConnectAsync();
            var late = new Guest(thread, server.Game.Address, await server.NewPlayerAsync());
            redis.Kill();
            connected.Client.CreateRoom(new(Lobbies.Ranked, new()));
            await connected.WaitForAsync("joined");
            late.Client.Connect();
            await late.WaitForAsync("disconnected: ExceptionOnConnect");
        });
        await server.DisposeAsync();
    }

    static async Task MeetAsync(TestThread thread, TestServer first, string secondAddress)
    {
        var one = await new Guest(thread, first.Game.Address, await first.NewPlayerAsync()).ConnectAsync();
        var two = await new Guest(thread, secondAddress, await first.NewPlayerAsync()).ConnectAsync();
        one.Client.CreateRoom(new(Lobbies.Ranked, new()));
        await one.WaitForAsync("joined");
        two.Client.JoinRandomRoom(new(Lobbies.Ranked));
        await two.WaitForAsync("joined");
        await one.WaitForAsync("2 entered");

        for (var i = 0; i < 100; i++)
            one.Client.Raise((byte)i, receivers: i % 2 == 0 ? ReceiverGroup.Others : ReceiverGroup.All);
        two.Client.Raise(200, receivers: ReceiverGroup.MasterClient);
        await thread.WaitUntilAsync(() => two.Events.Count == 100 && one.Events.Count == 51);
        Assert.Equal(Enumerable.Range(0, 100), two.Events.Select(data => (int)data.Code));

        one.Client.Disconnect();
        await two.WaitForAsync("2 is master");
    }
}
