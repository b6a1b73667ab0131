namespace Korvu.Server.Tests.Rooms;

public sealed class NodesTests
{
    [RedisFact]
    public async Task Players_meet_who_are_connected_to_different_nodes()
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
    public async Task A_node_that_others_cannot_reach_is_not_healthy()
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
    public async Task Players_still_get_answers_while_Redis_is_down()
    {
        using var redis = await RedisServer.StartAsync();
        var server = new TestServer { Options = { Redis = redis.Address } };
        await server.InitializeAsync();
        TestThread.Run(async thread =>
        {
            var known = await new Guest(thread, server.Game.Address, await server.NewPlayerAsync()).ConnectAsync();
            var late = new Guest(thread, server.Game.Address, await server.NewPlayerAsync());
            redis.Kill();
            known.Client.CreateRoom(new(Lobbies.Ranked, new()));
            await known.HearsAsync("joined");
            late.Client.Connect();
            await late.HearsAsync("disconnected: ExceptionOnConnect");
        });
        await server.DisposeAsync();
    }

    static async Task MeetAsync(TestThread thread, TestServer first, string secondAddress)
    {
        var one = await new Guest(thread, first.Game.Address, await first.NewPlayerAsync()).ConnectAsync();
        var two = await new Guest(thread, secondAddress, await first.NewPlayerAsync()).ConnectAsync();
        one.Client.CreateRoom(new(Lobbies.Ranked, new()));
        await one.HearsAsync("joined");
        two.Client.JoinRandomRoom(new(Lobbies.Ranked));
        await two.HearsAsync("joined");
        await one.HearsAsync("2 entered");

        for (var i = 0; i < 100; i++)
            one.Client.Raise((byte)i, receivers: i % 2 == 0 ? ReceiverGroup.Others : ReceiverGroup.All);
        two.Client.Raise(200, receivers: ReceiverGroup.MasterClient);
        await thread.UntilAsync(() => two.Events.Count == 100 && one.Events.Count == 51);
        Assert.Equal(Enumerable.Range(0, 100), two.Events.Select(data => (int)data.Code));

        one.Client.Disconnect();
        await two.HearsAsync("2 is master");
    }
}
