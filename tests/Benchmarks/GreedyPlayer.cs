using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how much one malicious player can harm the others on a server with its usual limits: how slow their calls
/// become, and how much memory the server loses.
/// </summary>
public sealed class GreedyPlayer : IBenchmark
{
    static readonly TimeSpan Duration = TimeSpan.FromSeconds(10);

    public string Run()
    {
        using var server = ServerProgram.StartAsync("--CallsPerSecond", "20").GetAwaiter().GetResult();
        var result = "";
        TestThread.Run(async thread => result = await RunAsync(thread, server));
        return result;
    }

    static async Task<string> RunAsync(TestThread thread, ServerProgram server)
    {
        using var http = new HttpClient();
        // This comes first, while the server has no other garbage to collect.
        var unread = await LeaveUnreadAsync(thread, server, http);
        var (greedy, owner) = (await SignInAsync(http, server), await SignInAsync(http, server));
        await owner.CallAsync(new LinkEmail("momo@korvu.test", "a password", "Momo"));
        await MeasureAsync(http, server, () => Task.Delay(100));
        var alone = await MeasureAsync(http, server, () => Task.Delay(100));
        var decks = Enumerable.Repeat(new { a = 0 }, 45_000).ToList();
        var requests = await MeasureAsync(http, server, () => greedy.TryCallFunctionAsync("UpdateDecksData", decks));
        var passwords = await MeasureAsync(http, server, async () =>
        {
            try
            {
                await greedy.CallAsync(new LinkEmail($"{Guid.NewGuid():N}@korvu.test", "a password", "Momo"));
            }
            catch (CallFailedException)
            {
                // The name is taken, so the call always fails and can be repeated.
            }
        });
        return $"99 in 100 calls of others under {alone:F0} ms, {requests:F0} ms while he sends long requests, {passwords:F0} ms while he asks for a name that is taken; "
            + $"{unread:N0} MB for what an accomplice does not read";
    }

    static async Task<BackendConnection> SignInAsync(HttpClient http, ServerProgram server)
    {
        var player = new BackendConnection(http, server.Address);
        await player.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
        return player;
    }

    /// <summary>Runs ten attacks at once while other players occasionally change something.</summary>
    static async Task<double> MeasureAsync(HttpClient http, ServerProgram server, Func<Task> harm)
    {
        var watch = Stopwatch.StartNew();
        var attack = Enumerable.Range(0, 10).Select(_ => Task.Run(async () =>
        {
            while (watch.Elapsed < Duration)
                await harm();
        })).ToList();
        var times = (await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => Task.Run(async () =>
        {
            var player = await SignInAsync(http, server);
            var times = new List<double>();
            while (watch.Elapsed < Duration)
            {
                var start = Stopwatch.GetTimestamp();
                await player.TryCallFunctionAsync("SetGameStartTime");
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                await Task.Delay(100);
            }
            return times;
        })))).SelectMany(static times => times).Order().ToList();
        await Task.WhenAll(attack);
        return times[times.Count * 99 / 100];
    }

    static async Task<double> LeaveUnreadAsync(TestThread thread, ServerProgram server, HttpClient http)
    {
        using var proxy = new UnreliableProxy(server.Address);
        var (speaker, accomplice) = (await ConnectAsync(server.Address), await ConnectAsync(proxy.Address));
        speaker.CreateRoom(new(Lobbies.Private, new(), "den"));
        await thread.WaitUntilAsync(() => speaker.Room != null);
        accomplice.JoinRoom("den");
        await thread.WaitUntilAsync(() => speaker.Room!.PlayerCount == 2);
        proxy.Stall();
        var before = server.Memory;
        var longest = 0;
        while (speaker.Raise(1, new object?[longest + 1000]))
            longest += 1000;
        var most = before;
        for (var i = 0; i < 300; i++)
        {
            speaker.Raise(1, new object?[longest]);
            await Task.Delay(50);
            most = Math.Max(most, server.Memory);
        }
        return (most - before) / 1e6;

        async Task<RealtimeClient> ConnectAsync(string address)
        {
            var player = await SignInAsync(http, server);
            var client = new RealtimeClient(new() { Address = () => address, Ticket = () => player.Session!.Ticket });
            client.Connect();
            await thread.WaitUntilAsync(() => client.IsConnected);
            return client;
        }
    }
}
