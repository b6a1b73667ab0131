/*
 * Signs in 1,000 players and has them make 60 calls each, with a limited number under way at once.
 * The same round of 60,000 calls runs twice: the first warms up the server, and only the second is
 * measured. Each call is timed on its own for the median and the slowest hundredth, while the
 * clock around the whole round gives the calls per second.
 */
using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Tests;

namespace Korvu.Benchmarks;

/// <summary>Measures how many function calls per second a server answers for a thousand players.</summary>
public sealed class ServerCalls : IBenchmark
{
    const int PlayerCount = 1000;
    const int CallsPerPlayer = 60;

    public string Run() => RunAsync().GetAwaiter().GetResult();

    static async Task<string> RunAsync()
    {
        using var server = await ServerProgram.StartAsync();
        using var http = new HttpClient();
        var players = new BackendConnection[PlayerCount];
        await Parallel.ForAsync(0, PlayerCount, async (i, _) =>
        {
            players[i] = new BackendConnection(http, server.Address);
            await players[i].CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
            // Called once for each new account, before the calls that are measured.
            await players[i].TryCallFunctionAsync("CreateKorvu", new { });
        });

        // The first calls only warm up the server.
        await MakeCallsAsync();
        // Read after the warm-up, so that neither the sign-ins nor the first round count.
        var processorTimeBefore = server.ProcessorTime;
        var clock = Stopwatch.StartNew();
        var callMilliseconds = await MakeCallsAsync();
        var totalSeconds = clock.Elapsed.TotalSeconds;
        var processorTime = server.ProcessorTime - processorTimeBefore;
        Array.Sort(callMilliseconds);
        return $"{callMilliseconds.Length / totalSeconds:N0} function calls a second with {PlayerCount:N0} players, "
            + $"median {callMilliseconds[callMilliseconds.Length / 2]:F1} ms, "
            + $"99 in 100 under {callMilliseconds[callMilliseconds.Length * 99 / 100]:F1} ms, "
            + $"{processorTime.TotalMilliseconds / callMilliseconds.Length:F2} ms of a core for each";

        async Task<double[]> MakeCallsAsync()
        {
            // Each call writes only the element of its own index, so the parallel calls need no
            // lock.
            var callMilliseconds = new double[PlayerCount * CallsPerPlayer];
            // A new call starts when one of the 32 ends, so the server's own speed sets the pace.
            await Parallel.ForAsync(0, callMilliseconds.Length,
                new ParallelOptions { MaxDegreeOfParallelism = 32 }, async (i, _) =>
                {
                    var start = Stopwatch.GetTimestamp();
                    // The index gives both player and call number: 2005 is call 2 of player 5. A
                    // null result counts as a refusal and ends the run, so refused calls cannot
                    // pass as fast ones.
                    if (await MakeTypicalCallAsync(players[i % PlayerCount], i / PlayerCount) == null)
                        throw new InvalidOperationException("The server refused a call.");
                    callMilliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                });
            return callMilliseconds;
        }
    }

    /// <summary>
    /// Cycles through six kinds of calls, so 60 calls contain ten of each for each player. The last
    /// case stands for remainder 5. Changing the mix makes results incomparable with earlier ones.
    /// </summary>
    static Task<string?> MakeTypicalCallAsync(BackendConnection player, int callNumber) => (callNumber % 6) switch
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
