using System.Diagnostics;
using Korvu.Server.Tests;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Kills the server and starts it again during the matches, and does the same with PostgreSQL if the server uses it.
/// </summary>
static class Outages
{
    static readonly string? Database = System.Environment.GetEnvironmentVariable("KORVU_TEST_POSTGRESQL_OUTAGE");

    public static async Task BringAsync(ServerProgram server, Action<string> tell)
    {
        for (var isServersTurn = true; ; isServersTurn = !isServersTurn || Database is null)
        {
            await Task.Delay(TimeSpan.FromSeconds(15 + Random.Shared.NextDouble() * 30));
            var start = Stopwatch.GetTimestamp();
            if (isServersTurn)
            {
                await server.KillAsync();
                await server.RestartAsync();
            }
            else
                await Process.Start(new ProcessStartInfo("sh",
                    ["-c", Database!])
                { RedirectStandardOutput = true })!.WaitForExitAsync();
            tell($"{(isServersTurn ? "The server" : "PostgreSQL")} was killed, and back after {Stopwatch.GetElapsedTime(start).TotalSeconds:N0} s");
        }
    }
}
