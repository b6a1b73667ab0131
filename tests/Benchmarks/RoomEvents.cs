using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Server.Tests;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks;

/// <summary>How long an event takes from one player to the other while many matches go on, on a server of its own process.</summary>
public sealed class RoomEvents : IBenchmark
{
    const int Matches = 500;
    const int EventsPerMatch = 20;
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(500);

    // As large as a card that is played.
    static readonly object?[] Content = [1001, 17, 1, 2, 3, new object?[] { true, 2001, false, 23 }, new object?[] { new object?[] { 17, 0 }, new object?[] { 21, 1 } }];

    public string Run()
    {
        using var server = ServerProgram.StartAsync().GetAwaiter().GetResult();
        var result = "";
        TestThread.Run(async thread => result = await RunAsync(thread, server));
        return result;
    }

    static async Task<string> RunAsync(TestThread thread, ServerProgram server)
    {
        var clients = await RoomCrowd.ConnectAsync(thread, server, Matches * 2);
        for (var i = 0; i < clients.Length; i += 2)
            clients[i].CreateRoom(new(Lobbies.Private, new(), $"{i}"));
        await thread.UntilAsync(() => clients.Where((_, i) => i % 2 == 0).All(client => client.Room != null));
        for (var i = 0; i < clients.Length; i += 2)
            clients[i + 1].JoinRoom($"{i}");
        await thread.UntilAsync(() => clients.All(client => client.Room?.PlayerCount == 2));

        var clock = Stopwatch.StartNew();
        var raised = new TimeSpan[Matches];
        var times = new List<double>();
        for (var i = 0; i < clients.Length; i++)
        {
            var match = i / 2;
            clients[i].AddCallbacks(new Listener(() => times.Add((clock.Elapsed - raised[match]).TotalMilliseconds)));
        }
        // The first events only warm the server up.
        await PlayAsync(EventsPerMatch / 4);
        times.Clear();
        var work = server.ProcessorTime;
        await PlayAsync(EventsPerMatch);
        work = server.ProcessorTime - work;

        times.Sort();
        return $"{Matches} matches at {Matches / Pause.TotalSeconds:N0} events a second, median {times[times.Count / 2]:F1} ms, "
            + $"99 in 100 under {times[times.Count * 99 / 100]:F1} ms, {work.TotalMilliseconds / times.Count:F2} ms of a core for each";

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
            await thread.UntilAsync(() => times.Count == Matches * events);
        }
    }

    sealed class Listener(Action hear) : IRealtimeCallbacks
    {
        public void OnEvent(EventData data) => hear();
    }
}
