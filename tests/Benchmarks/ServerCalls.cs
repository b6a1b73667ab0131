using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Tests;

namespace Korvu.Benchmarks;

/// <summary>Measures how many calls of a thousand players a server answers per second, in its own process.</summary>
public sealed class ServerCalls : IBenchmark
{
    const int Players = 1000;
    const int CallsPerPlayer = 60;

    public string Run() => RunAsync().GetAwaiter().GetResult();

    static async Task<string> RunAsync()
    {
        using var server = await ServerProgram.StartAsync();
        using var http = new HttpClient();
        var players = new BackendConnection[Players];
        await Parallel.ForAsync(0, Players, async (i, _) =>
        {
            players[i] = new BackendConnection(http, server.Address);
            await players[i].CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
            await players[i].TryCallFunctionAsync("CreateKorvu", new { });
        });

        // The first calls only warm up the server, whose code is not optimised before that.
        await CallAsync(CallsPerPlayer);
        var work = server.ProcessorTime;
        var clock = Stopwatch.StartNew();
        var times = await CallAsync(CallsPerPlayer);
        var seconds = clock.Elapsed.TotalSeconds;
        work = server.ProcessorTime - work;
        Array.Sort(times);
        return $"{times.Length / seconds:N0} function calls a second with {Players:N0} players, "
            + $"median {times[times.Length / 2]:F1} ms, 99 in 100 under {times[times.Length * 99 / 100]:F1} ms, "
            + $"{work.TotalMilliseconds / times.Length:F2} ms of a core for each";

        async Task<double[]> CallAsync(int calls)
        {
            var times = new double[Players * calls];
            await Parallel.ForAsync(0, times.Length,
                new ParallelOptions { MaxDegreeOfParallelism = 32 }, async (i, _) =>
                {
                    var start = Stopwatch.GetTimestamp();
                    if (await CallOnceAsync(players[i % Players], i / Players) == null)
                        throw new InvalidOperationException("The server refused a call.");
                    times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                });
            return times;
        }
    }

    // The calls that the game makes in the menus and after matches. Every second one changes the player's data.
    static Task<string?> CallOnceAsync(BackendConnection player, int round) => (round % 6) switch
    {
        0 => player.TryCallFunctionAsync("UpdateQuestData",
            new UpdatedQuestData { updatedStatData = new() { [0] = 1, [3] = 2, [8] = 1 } }),
        1 => player.TryCallFunctionAsync("GetNotifications"),
        2 => player.TryCallFunctionAsync("UpdateGameStatus", (int)FriendGameState.InMenus),
        3 => player.TryCallFunctionAsync("GetFriendsList"),
        4 => player.TryCallFunctionAsync("SetGameStartTime"),
        _ => player.TryCallFunctionAsync("EndMatchResults",
            new EndMatchRequestData { victory = true, opponentName = "Master" }),
    };
}
