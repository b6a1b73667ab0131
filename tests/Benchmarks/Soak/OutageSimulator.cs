using System.Diagnostics;
using Korvu.Server.Tests;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Kills and restarts the server every 15 to 45 seconds. If the server uses PostgreSQL, every second outage restarts
/// PostgreSQL instead.
/// </summary>
static class OutageSimulator
{
    /// <summary>The shell command that restarts PostgreSQL, or null if the server uses SQLite.</summary>
    static readonly string? restartDatabaseCommand =
        System.Environment.GetEnvironmentVariable("KORVU_TEST_POSTGRESQL_OUTAGE");

    /// <summary>Runs until the process ends.</summary>
    public static async Task RunAsync(ServerProgram server, Action<string> log)
    {
        for (var i = 0; ; i++)
        {
            await Task.Delay(TimeSpan.FromSeconds(15 + Random.Shared.NextDouble() * 30));
            var start = Stopwatch.GetTimestamp();
            var isDatabaseOutage = restartDatabaseCommand != null && i % 2 == 1;
            if (isDatabaseOutage)
                await RestartDatabaseAsync();
            else
            {
                await server.KillAsync();
                await server.StartProcessAsync();
            }
            log($"{(isDatabaseOutage ? "PostgreSQL" : "The server")} was killed, and back after "
                + $"{Stopwatch.GetElapsedTime(start).TotalSeconds:N0} s");
        }
    }

    static async Task RestartDatabaseAsync()
    {
        var startInfo = new ProcessStartInfo("sh", ["-c", restartDatabaseCommand!]) { RedirectStandardOutput = true };
        using var process = Process.Start(startInfo)!;
        await process.WaitForExitAsync();
    }
}
