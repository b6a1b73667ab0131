/*
 * Puts 2,000 clients into 1,000 rooms, then sends events through the rooms while other requests
 * call the server's functions. The players at indices 2m and 2m + 1 share match m, and most of the
 * code relies on this pairing. SendEventsAsync notes when each event leaves, and the listeners
 * turn its arrival into a delay. A short round of both loads warms up the server before the
 * measured round.
 */
using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>Measures how fast a server passes on events and answers calls during a thousand matches.</summary>
public sealed class RoomEvents : IBenchmark
{
    const int MatchCount = 1000;
    const int EventsPerMatch = 20;
    static readonly TimeSpan EventInterval = TimeSpan.FromSeconds(1);

    // On average, each of the 2,000 players calls the server every five seconds.
    const int CallsPerSecond = 400;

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
        var (callConnections, roomClients) = await PlayerCrowd.ConnectAsync(thread, server, MatchCount * 2);
        // Clients with an even index create rooms named after that index, and the next client
        // joins by the same name.
        for (var i = 0; i < roomClients.Length; i += 2)
            roomClients[i].CreateRoom(new(Lobbies.Private, Options: new(), Name: $"{i}"));
        // Joining by name needs an existing room, so all rooms must be there first.
        await thread.WaitUntilAsync(() => roomClients.Where((_, i) => i % 2 == 0).All(client => client.Room != null));
        for (var i = 0; i < roomClients.Length; i += 2)
            roomClients[i + 1].JoinRoom($"{i}");
        await thread.WaitUntilAsync(() => roomClients.All(client => client.Room?.PlayerCount == 2));

        var clock = Stopwatch.StartNew();
        var lastSendTimes = new TimeSpan[MatchCount];
        // Nothing locks this list, so listeners must not run at the same time as each other or as
        // the code that reads it.
        var eventDelaysMs = new List<double>();
        for (var i = 0; i < roomClients.Length; i++)
        {
            var matchIndex = i / 2;
            roomClients[i].AddCallbacks(new EventListener(() =>
                eventDelaysMs.Add((clock.Elapsed - lastSendTimes[matchIndex]).TotalMilliseconds)));
        }
        // The first events and calls only warm up the server.
        await Task.WhenAll(SendEventsAsync(EventsPerMatch / 4), MakeCallsAsync(EventInterval * (EventsPerMatch / 4)));
        // Besides dropping the warm-up delays, this lets SendEventsAsync count from zero again; it
        // waits for an exact number of entries.
        eventDelaysMs.Clear();
        var processorTimeBefore = server.ProcessorTime;
        // Started without awaiting, so that the calls overlap with the events. 20 seconds at 400 a
        // second make 8,000 calls.
        var calls = MakeCallsAsync(EventInterval * EventsPerMatch);
        await SendEventsAsync(EventsPerMatch);
        var callDurationsMs = await calls;
        // Read after both loads have ended, so it covers the events and the calls.
        var processorTime = server.ProcessorTime - processorTimeBefore;

        eventDelaysMs.Sort();
        Array.Sort(callDurationsMs);
        return $"{MatchCount * 2:N0} players in matches: "
            + $"99 in 100 calls under {callDurationsMs[callDurationsMs.Length * 99 / 100]:F1} ms, "
            + $"median {callDurationsMs[callDurationsMs.Length / 2]:F1} ms; "
            + $"99 in 100 events under {eventDelaysMs[eventDelaysMs.Count * 99 / 100]:F1} ms, "
            + $"median {eventDelaysMs[eventDelaysMs.Count / 2]:F1} ms; "
            + $"{processorTime.TotalMilliseconds / eventDelaysMs.Count:F2} ms of a core for each event";

        async Task SendEventsAsync(int countPerMatch)
        {
            await Task.WhenAll(Enumerable.Range(0, MatchCount).Select(async matchIndex =>
            {
                // Spreads the matches evenly over the interval, so the server does not get 1,000
                // events at once: match 500 starts after half a second.
                await Task.Delay(EventInterval * matchIndex / MatchCount);
                for (var i = 0; i < countPerMatch; i++)
                {
                    // Stored before sending, because the listener subtracts it as soon as the
                    // event arrives.
                    lastSendTimes[matchIndex] = clock.Elapsed;
                    // The two players take turns: in match 3, clients 6 and 7.
                    roomClients[matchIndex * 2 + i % 2].SendEvent(code: 9, EventContent);
                    await Task.Delay(EventInterval);
                }
            }));
            // Each sent event must add exactly one delay, so the round ends only when the last
            // event has arrived.
            await thread.WaitUntilAsync(() => eventDelaysMs.Count == MatchCount * countPerMatch);
        }

        Task<double[]> MakeCallsAsync(TimeSpan duration)
        {
            var callCount = (int)(duration.TotalSeconds * CallsPerSecond);
            return Task.Run(() => Task.WhenAll(Enumerable.Range(0, callCount).Select(async i =>
            {
                // Each call has a fixed start, such as 0.5 seconds for call 200, and does not wait
                // for earlier ones. A slow server therefore gets no less load.
                await Task.Delay(TimeSpan.FromSeconds(1.0 / CallsPerSecond) * i);
                var start = Stopwatch.GetTimestamp();
                // As 7 and 2,000 have no common factor, 2,000 calls in a row reach each connection
                // once.
                var connection = callConnections[i * 7 % callConnections.Length];
                // Of eight calls in a row, the first three do different things and the other five
                // get notifications.
                await ((i % 8) switch
                {
                    0 => connection.TryCallFunctionAsync("UpdateGameStatus", (int)FriendGameState.InGame),
                    1 => connection.TryCallFunctionAsync("UpdateQuestData",
                        new UpdatedQuestData { updatedStatData = new() { [0] = 1, [3] = 2, [8] = 1 } }),
                    2 => connection.TryCallFunctionAsync("GetFriendsList"),
                    _ => connection.TryCallFunctionAsync("GetNotifications"),
                });
                return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            })));
        }
    }

    sealed class EventListener(Action onEvent) : IRealtimeCallbacks
    {
        public void OnEvent(EventData data) => onEvent();
    }
}
