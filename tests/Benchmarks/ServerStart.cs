using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;

namespace Korvu.Benchmarks;

/// <summary>Measures how long a new server needs to start, and how long until a player is signed in.</summary>
public sealed class ServerStart : IBenchmark
{
    public string Run() => RunAsync().GetAwaiter().GetResult();

    static async Task<string> RunAsync()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-");
        var clock = Stopwatch.StartNew();
        long startMilliseconds, signInMilliseconds;
        await using (var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.FullName }))
        {
            startMilliseconds = clock.ElapsedMilliseconds;
            using var connection = new BackendConnection(server.Address);
            await connection.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
            signInMilliseconds = clock.ElapsedMilliseconds;
        }
        folder.Delete(recursive: true);
        return $"ready in {startMilliseconds} ms, signed in after {signInMilliseconds} ms";
    }
}
