using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how fast a server is during a thousand matches: how long an event needs to reach the opponent, and how long
/// the server needs to answer a call.
/// </summary>
public sealed class RoomEvents : IBenchmark
{
    const int MatchCount = 1000;
    const int EventsPerMatch = 20;
    static readonly TimeSpan EventInterval = TimeSpan.FromSeconds(1);

    // On average, each of the 2,000 players calls the server every five seconds.
    const int CallsPerSecond = 400;

    // As large as the event that announces a played card.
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
        var (players, clients) = await PlayerCrowd.ConnectAsync(thread, server, MatchCount * 2);
        for (var i = 0; i < clients.Length; i += 2)
            clients[i].CreateRoom(new(Lobbies.Private, new(), $"{i}"));
        await thread.WaitUntilAsync(() => clients.Where((_, i) => i % 2 == 0).All(client => client.Room != null));
        for (var i = 0; i < clients.Length; i += 2)
            clients[i + 1].JoinRoom($"{i}");
        await thread.WaitUntilAsync(() => clients.All(client => client.Room?.PlayerCount == 2));

        var clock = Stopwatch.StartNew();
        var sendTimes = new TimeSpan[MatchCount];
        var eventDelays = new List<double>();
        for (var i = 0; i < clients.Length; i++)
        {
            var match = i / 2;
            clients[i].AddCallbacks(new Listener(() =>
                eventDelays.Add((clock.Elapsed - sendTimes[match]).TotalMilliseconds)));
        }
        // The first events and calls only warm up the server.
        await Task.WhenAll(SendEventsAsync(EventsPerMatch / 4), MakeCallsAsync(EventInterval * (EventsPerMatch / 4)));
        eventDelays.Clear();
        var processorTimeBefore = server.ProcessorTime;
        var calls = MakeCallsAsync(EventInterval * EventsPerMatch);
        await SendEventsAsync(EventsPerMatch);
        var callDurations = await calls;
        var processorTime = server.ProcessorTime - processorTimeBefore;

        eventDelays.Sort();
        Array.Sort(callDurations);
        return $"{MatchCount * 2:N0} players in matches: "
            + $"99 in 100 calls under {callDurations[callDurations.Length * 99 / 100]:F1} ms, "
            + $"median {callDurations[callDurations.Length / 2]:F1} ms; "
            + $"99 in 100 events under {eventDelays[eventDelays.Count * 99 / 100]:F1} ms, "
            + $"median {eventDelays[eventDelays.Count / 2]:F1} ms; "
            + $"{processorTime.TotalMilliseconds / eventDelays.Count:F2} ms of a core for each event";

        async Task SendEventsAsync(int countPerMatch)
        {
            await Task.WhenAll(Enumerable.Range(0, MatchCount).Select(async match =>
            {
                await Task.Delay(EventInterval * match / MatchCount);
                for (var i = 0; i < countPerMatch; i++)
                {
                    sendTimes[match] = clock.Elapsed;
                    clients[match * 2 + i % 2].SendEvent(code: 9, EventContent);
                    await Task.Delay(EventInterval);
                }
            }));
            await thread.WaitUntilAsync(() => eventDelays.Count == MatchCount * countPerMatch);
        }

        Task<double[]> MakeCallsAsync(TimeSpan duration)
        {
            var callCount = (int)(duration.TotalSeconds * CallsPerSecond);
            return Task.Run(() => Task.WhenAll(Enumerable.Range(0, callCount).Select(async i =>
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
    }

    sealed class Listener(Action onEvent) : IRealtimeCallbacks
    {
        public void OnEvent(EventData data) => onEvent();
    }
}
