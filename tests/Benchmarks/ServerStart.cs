using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how long the game's own server needs to start, with an empty database, and to sign in a player.
/// </summary>
public sealed class ServerStart : IBenchmark
{
    public string Run() => RunAsync().GetAwaiter().GetResult();

    static async Task<string> RunAsync()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-");
        var clock = Stopwatch.StartNew();
        long ready, signedIn;
        await using (var server = await GameServer.StartAsync(new ServerOptions { DataFolder = folder.FullName }))
        {
            ready = clock.ElapsedMilliseconds;
            using var game = new BackendConnection(server.Address);
            await game.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
            signedIn = clock.ElapsedMilliseconds;
        }
        folder.Delete(recursive: true);
        return $"ready in {ready} ms, signed in after {signedIn} ms";
    }
}
