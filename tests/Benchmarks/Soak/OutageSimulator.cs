/*
 * Brings one outage after another, each 15 to 45 seconds after the end of the one before. The loop
 * has no exit of its own: the task ends only with an exception, for example if the server cannot
 * be started again, and the caller has to await it to notice.
 */
using System.Diagnostics;
using Korvu.Server.Tests;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Repeatedly kills and restarts the server. If the server uses PostgreSQL, every second outage hits PostgreSQL
/// instead.
/// </summary>
static class OutageSimulator
{
    /// <summary>Null if the server uses SQLite.</summary>
    static readonly string? postgreSqlRestartCommand =
        System.Environment.GetEnvironmentVariable("KORVU_TEST_POSTGRESQL_OUTAGE");

    public static async Task RunForeverAsync(ServerProgram server, Action<string> log)
    {
        for (var i = 0; ; i++)
        {
            await Task.Delay(TimeSpan.FromSeconds(15 + Random.Shared.NextDouble() * 30));
            var startTimestamp = Stopwatch.GetTimestamp();
            // With a command set, the even turns 0, 2, 4 hit the server and the odd ones
            // PostgreSQL. Without one, each turn hits the server.
            var isPostgreSqlTurn = postgreSqlRestartCommand != null && i % 2 == 1;
            if (isPostgreSqlTurn)
                await RestartPostgreSqlAsync();
            else
            {
                await server.KillAsync();
                await server.StartProcessAsync();
            }
            log($"{(isPostgreSqlTurn ? "PostgreSQL" : "The server")} was killed, and back after "
                + $"{Stopwatch.GetElapsedTime(startTimestamp).TotalSeconds:N0} s");
        }
    }

    static async Task RestartPostgreSqlAsync()
    {
        // The redirection keeps the output of the command off this console.
        var startInfo = new ProcessStartInfo("sh", ["-c", postgreSqlRestartCommand!])
        {
            RedirectStandardOutput = true,
        };
        using var process = Process.Start(startInfo)!;
        await process.WaitForExitAsync();
    }
}
