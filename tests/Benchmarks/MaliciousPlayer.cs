using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how much one malicious player can slow down other players' calls and fill the server's memory.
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
        // The memory is measured first, because the other measurements change it as well.
        var megabytesOfUnreadEvents = await MeasureMegabytesOfUnreadEventsAsync(thread, server, http);
        var (attacker, playerNamedMomo) = (await SignInAsync(http, server), await SignInAsync(http, server));
        await playerNamedMomo.CallAsync(new LinkEmail("momo@korvu.test", "a password", "Momo"));
        await MeasureCallMillisecondsAsync(http, server, DoNotAttackAsync);
        var normalMilliseconds = await MeasureCallMillisecondsAsync(http, server, DoNotAttackAsync);
        // This is almost the longest request that the server accepts.
        var longRequest = Enumerable.Repeat(new { a = 0 }, 45_000).ToList();
        var millisecondsDuringLongRequests = await MeasureCallMillisecondsAsync(http, server,
            () => attacker.TryCallFunctionAsync("UpdateDecksData", longRequest));
        var millisecondsDuringNameRequests = await MeasureCallMillisecondsAsync(http, server, async () =>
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
        return $"99 in 100 calls of others under {normalMilliseconds:F0} ms, "
            + $"{millisecondsDuringLongRequests:F0} ms while he sends long requests, "
            + $"{millisecondsDuringNameRequests:F0} ms while he asks for a name that is taken; "
            + $"{megabytesOfUnreadEvents:N0} MB for what an accomplice does not read";

        static Task DoNotAttackAsync() => Task.Delay(100);
    }

    static async Task<BackendConnection> SignInAsync(HttpClient http, ServerProgram server)
    {
        var connection = new BackendConnection(http, server.Address);
        await connection.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
        return connection;
    }

    /// <summary>Returns the 99th percentile of how long other players' calls take during the attack.</summary>
    static async Task<double> MeasureCallMillisecondsAsync(HttpClient http, ServerProgram server, Func<Task> attack)
    {
        var stopwatch = Stopwatch.StartNew();
        var attacks = Enumerable.Range(0, 10).Select(_ => Task.Run(async () =>
        {
            while (stopwatch.Elapsed < AttackDuration)
                await attack();
        })).ToList();
        var sortedMilliseconds = (await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => Task.Run(async () =>
        {
            var connection = await SignInAsync(http, server);
            var callMilliseconds = new List<double>();
            while (stopwatch.Elapsed < AttackDuration)
            {
                var startTimestamp = Stopwatch.GetTimestamp();
                await connection.TryCallFunctionAsync("SetGameStartTime");
                callMilliseconds.Add(Stopwatch.GetElapsedTime(startTimestamp).TotalMilliseconds);
                await Task.Delay(100);
            }
            return callMilliseconds;
        })))).SelectMany(static callMilliseconds => callMilliseconds).Order().ToList();
        await Task.WhenAll(attacks);
        return sortedMilliseconds[sortedMilliseconds.Count * 99 / 100];
    }

    static async Task<double> MeasureMegabytesOfUnreadEventsAsync(
        TestThread thread, ServerProgram server, HttpClient http)
    {
        using var proxy = new UnreliableProxy(server.Address);
        var (sender, receiver) = (await ConnectAsync(server.Address), await ConnectAsync(proxy.Address));
        sender.CreateRoom(new(Lobbies.Private, new(), "den"));
        await thread.WaitUntilAsync(() => sender.Room != null);
        receiver.JoinRoom("den");
        await thread.WaitUntilAsync(() => sender.Room!.PlayerCount == 2);
        proxy.Stall();
        var initialBytes = server.PrivateMemoryBytes;
        // SendEvent returns false if an event is too long, so this loop finds the longest possible event.
        var maxContentLength = 0;
        while (sender.SendEvent(code: 1, new object?[maxContentLength + 1000]))
            maxContentLength += 1000;
        var maxBytes = initialBytes;
        for (var i = 0; i < 300; i++)
        {
            sender.SendEvent(code: 1, new object?[maxContentLength]);
            await Task.Delay(50);
            maxBytes = Math.Max(maxBytes, server.PrivateMemoryBytes);
        }
        return (maxBytes - initialBytes) / 1e6;

        async Task<RealtimeClient> ConnectAsync(string address)
        {
            var connection = await SignInAsync(http, server);
            var client = new RealtimeClient(new()
            {
                GetServerAddress = () => address, GetTicket = () => connection.Session!.Ticket,
            });
            client.Connect();
            await thread.WaitUntilAsync(() => client.IsConnected);
            return client;
        }
    }
}
