/*
 * Starts a GameServer inside this process on an empty temporary folder, then signs in one new
 * device through a BackendConnection. One stopwatch runs through both steps, so the second figure
 * includes the first: ready in 300 ms and signed in after 450 ms means that the sign-in took 150
 * ms.
 */
using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;

namespace Korvu.Benchmarks;

/// <summary>Measures the start of a new server and the first sign-in.</summary>
public sealed class ServerStart : IBenchmark
{
    public string Run() => RunAsync().GetAwaiter().GetResult();

    static async Task<string> RunAsync()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-");
        var stopwatch = Stopwatch.StartNew();
        long millisecondsUntilReady, millisecondsUntilSignedIn;
        await using (var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.FullName }))
        {
            millisecondsUntilReady = stopwatch.ElapsedMilliseconds;
            using var connection = new BackendConnection(server.Address);
            await connection.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
            millisecondsUntilSignedIn = stopwatch.ElapsedMilliseconds;
        }
        // The block above has disposed the server by now, so the folder is no longer in use.
        folder.Delete(recursive: true);
        return $"ready in {millisecondsUntilReady} ms, signed in after {millisecondsUntilSignedIn} ms";
    }
}
