using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how much one malicious player can harm the others on a server with its usual limits: how slow their calls
/// become, and how much memory the server uses.
/// </summary>
public sealed class MaliciousPlayer : IBenchmark
{
    static readonly TimeSpan AttackDuration = TimeSpan.FromSeconds(10);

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
        // Must be measured first, because other calls would also change the server's memory.
        var unreadMegabytes = await MeasureUnreadMessagesAsync(thread, server, http);
        var (attacker, nameOwner) = (await SignInAsync(http, server), await SignInAsync(http, server));
        await nameOwner.CallAsync(new LinkEmail("momo@korvu.test", "a password", "Momo"));
        // The first measurement only warms up the server.
        await MeasureCallsAsync(http, server, DoNotAttackAsync);
        var normalTime = await MeasureCallsAsync(http, server, DoNotAttackAsync);
        var longRequest = Enumerable.Repeat(new { a = 0 }, 45_000).ToList();
        var timeDuringLongRequests = await MeasureCallsAsync(http, server,
            () => attacker.TryCallFunctionAsync("UpdateDecksData", longRequest));
        var timeDuringNameRequests = await MeasureCallsAsync(http, server, async () =>
        {
            try
            {
                await attacker.CallAsync(new LinkEmail($"{Guid.NewGuid():N}@korvu.test", "a password", "Momo"));
            }
            catch (CallFailedException)
            {
                // The name is taken, so the call always fails.
            }
        });
        return $"99 in 100 calls of others under {normalTime:F0} ms, "
            + $"{timeDuringLongRequests:F0} ms while he sends long requests, "
            + $"{timeDuringNameRequests:F0} ms while he asks for a name that is taken; "
            + $"{unreadMegabytes:N0} MB for what an accomplice does not read";

        static Task DoNotAttackAsync() => Task.Delay(100);
    }

    static async Task<BackendConnection> SignInAsync(HttpClient http, ServerProgram server)
    {
        var player = new BackendConnection(http, server.Address);
        await player.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
        return player;
    }

    /// <summary>
    /// Repeats an attack in ten parallel tasks while other players make calls. Returns the 99th percentile of the time
    /// that these calls take, in milliseconds.
    /// </summary>
    static async Task<double> MeasureCallsAsync(HttpClient http, ServerProgram server, Func<Task> attack)
    {
        var watch = Stopwatch.StartNew();
        var attacks = Enumerable.Range(0, 10).Select(_ => Task.Run(async () =>
        {
            while (watch.Elapsed < AttackDuration)
                await attack();
        })).ToList();
        var sortedTimes = (await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => Task.Run(async () =>
        {
            var player = await SignInAsync(http, server);
            var times = new List<double>();
            while (watch.Elapsed < AttackDuration)
            {
                var start = Stopwatch.GetTimestamp();
                await player.TryCallFunctionAsync("SetGameStartTime");
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                await Task.Delay(100);
            }
            return times;
        })))).SelectMany(static times => times).Order().ToList();
        await Task.WhenAll(attacks);
        return sortedTimes[sortedTimes.Count * 99 / 100];
    }

    /// <summary>Returns how many megabytes the server uses for messages to a player who does not read them.</summary>
    static async Task<double> MeasureUnreadMessagesAsync(TestThread thread, ServerProgram server, HttpClient http)
    {
        using var proxy = new UnreliableProxy(server.Address);
        var (sender, receiver) = (await ConnectAsync(server.Address), await ConnectAsync(proxy.Address));
        sender.CreateRoom(new(Lobbies.Private, new(), "den"));
        await thread.WaitUntilAsync(() => sender.Room != null);
        receiver.JoinRoom("den");
        await thread.WaitUntilAsync(() => sender.Room!.PlayerCount == 2);
        proxy.Stall();
        var initialMemory = server.Memory;
        var maxLength = 0;
        while (sender.SendEvent(1, new object?[maxLength + 1000]))
            maxLength += 1000;
        var maxMemory = initialMemory;
        for (var i = 0; i < 300; i++)
        {
            sender.SendEvent(1, new object?[maxLength]);
            await Task.Delay(50);
            maxMemory = Math.Max(maxMemory, server.Memory);
        }
        return (maxMemory - initialMemory) / 1e6;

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
