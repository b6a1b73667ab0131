using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>
/// Plays a thousand matches at once on a server in its own process. Measures how long an event takes to reach the other
/// player, and how long the calls take that the players' games make at the same time.
/// </summary>
public sealed class RoomEvents : IBenchmark
{
    const int Matches = 1000;
    const int EventsPerMatch = 20;
    static readonly TimeSpan EventInterval = TimeSpan.FromSeconds(1);

    // Each game checks its messages every ten seconds and reports every thirty what its player is doing. There are also
    // some calls at the end of each match.
    const int CallsPerSecond = 400;

    // The size of the event for a played card.
    static readonly object?[] EventContent = [1001, 17, 1, 2, 3, new object?[] { true, 2001, false, 23 },
        new object?[] { new object?[] { 17, 0 }, new object?[] { 21, 1 } }];

    public string Run()
    {
        using var server = ServerProgram.StartAsync().GetAwaiter().GetResult();
        var result = "";
        TestThread.Run(async thread => result = await RunAsync(thread, server));
        return result;
    }

    static async Task<string> RunAsync(TestThread thread, ServerProgram server)
    {
        var (players, clients) = await RoomCrowd.ConnectAsync(thread, server, Matches * 2);
        for (var i = 0; i < clients.Length; i += 2)
            clients[i].CreateRoom(new(Lobbies.Private, new(), $"{i}"));
        await thread.WaitUntilAsync(() => clients.Where((_, i) => i % 2 == 0).All(client => client.Room != null));
        for (var i = 0; i < clients.Length; i += 2)
            clients[i + 1].JoinRoom($"{i}");
        await thread.WaitUntilAsync(() => clients.All(client => client.Room?.PlayerCount == 2));

        var clock = Stopwatch.StartNew();
        var sendTimes = new TimeSpan[Matches];
        var eventTimes = new List<double>();
        for (var i = 0; i < clients.Length; i++)
        {
            var match = i / 2;
            clients[i]
                .AddCallbacks(new Listener(() => eventTimes.Add((clock.Elapsed - sendTimes[match]).TotalMilliseconds)));
        }
        // The first events only warm up the server.
        await Task.WhenAll(PlayAsync(EventsPerMatch / 4), CallAsync(EventsPerMatch / 4));
        eventTimes.Clear();
        var work = server.ProcessorTime;
        var calls = CallAsync(EventsPerMatch);
        await PlayAsync(EventsPerMatch);
        var callTimes = await calls;
        work = server.ProcessorTime - work;

        eventTimes.Sort();
        Array.Sort(callTimes);
        return $"{Matches * 2:N0} players in matches: "
            + $"99 in 100 calls under {callTimes[callTimes.Length * 99 / 100]:F1} ms, "
            + $"median {callTimes[callTimes.Length / 2]:F1} ms; "
            + $"99 in 100 events under {eventTimes[eventTimes.Count * 99 / 100]:F1} ms, "
            + $"median {eventTimes[eventTimes.Count / 2]:F1} ms; "
            + $"{work.TotalMilliseconds / eventTimes.Count:F2} ms of a core for each event";

        async Task PlayAsync(int events)
        {
            await Task.WhenAll(Enumerable.Range(0, Matches).Select(async match =>
            {
                await Task.Delay(EventInterval * match / Matches);
                for (var i = 0; i < events; i++)
                {
                    sendTimes[match] = clock.Elapsed;
                    clients[match * 2 + i % 2].Raise(9, EventContent);
                    await Task.Delay(EventInterval);
                }
            }));
            await thread.WaitUntilAsync(() => eventTimes.Count == Matches * events);
        }

        Task<double[]> CallAsync(int seconds) =>
            Task.Run(() => Task.WhenAll(Enumerable.Range(0, seconds * CallsPerSecond).Select(async i =>
            {
                await Task.Delay(TimeSpan.FromSeconds(1.0 / CallsPerSecond) * i);
                var start = Stopwatch.GetTimestamp();
                var player = players[i * 7 % players.Length];
                await ((i % 8) switch
                {
                    0 => player.TryCallFunctionAsync("UpdateGameStatus", (int)FriendGameState.InGame),
                    1 => player.TryCallFunctionAsync("UpdateQuestData",
                        new UpdatedQuestData { updatedStatData = new() { [0] = 1, [3] = 2, [8] = 1 } }),
                    2 => player.TryCallFunctionAsync("GetFriendsList"),
                    _ => player.TryCallFunctionAsync("GetNotifications"),
                });
                return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            })));
    }

    sealed class Listener(Action onEvent) : IRealtimeCallbacks
    {
        public void OnEvent(EventData data) => onEvent();
    }
}
