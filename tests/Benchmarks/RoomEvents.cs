using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>
/// How long an event takes from one player to the other, and a call to its answer, while many matches go on and their
/// players' games ask for news, on a server of its own process.
/// </summary>
public sealed class RoomEvents : IBenchmark
{
    const int Matches = 1000;
    const int EventsPerMatch = 20;
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    // Each game looks for messages every ten seconds and says every thirty what its player does. The rest is asked at
    // the end of matches.
    const int CallsPerSecond = 400;

    // As large as a card that is played.
    static readonly object?[] Content = [1001, 17, 1, 2, 3, new object?[] { true, 2001, false, 23 },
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
        var raised = new TimeSpan[Matches];
        var times = new List<double>();
        for (var i = 0; i < clients.Length; i++)
        {
            var match = i / 2;
            clients[i].AddCallbacks(new Listener(() => times.Add((clock.Elapsed - raised[match]).TotalMilliseconds)));
        }
        // The first events only warm the server up.
        await Task.WhenAll(PlayAsync(EventsPerMatch / 4), CallAsync(EventsPerMatch / 4));
        times.Clear();
        var work = server.ProcessorTime;
        var calls = CallAsync(EventsPerMatch);
        await PlayAsync(EventsPerMatch);
        var answers = await calls;
        work = server.ProcessorTime - work;

        times.Sort();
        Array.Sort(answers);
        return $"{Matches * 2:N0} players in matches: 99 in 100 calls under {answers[answers.Length * 99 / 100]:F1} ms, median {answers[answers.Length / 2]:F1} ms; "
            + $"99 in 100 events under {times[times.Count * 99 / 100]:F1} ms, median {times[times.Count / 2]:F1} ms; {work.TotalMilliseconds / times.Count:F2} ms of a core for each event";

        async Task PlayAsync(int events)
        {
            await Task.WhenAll(Enumerable.Range(0, Matches).Select(async match =>
            {
                await Task.Delay(Pause * match / Matches);
                for (var i = 0; i < events; i++)
                {
                    raised[match] = clock.Elapsed;
                    clients[match * 2 + i % 2].Raise(9, Content);
                    await Task.Delay(Pause);
                }
            }));
            await thread.WaitUntilAsync(() => times.Count == Matches * events);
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

    sealed class Listener(Action hear) : IRealtimeCallbacks
    {
        public void OnEvent(EventData data) => hear();
    }
}
