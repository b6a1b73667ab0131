/*
 * Starts a server in the background and the game in a World on this thread, and runs frames until
 * the player is signed in. Each frame is measured by the clock and by the processor time of this
 * thread, so a frame that merely waited can be told from one that worked.
 */
using System.Diagnostics;
using System.Runtime;
using Korvu.Game.Startup;
using Korvu.Server;

namespace Korvu.Benchmarks;

/// <summary>Measures how long it takes to start the game and sign in the player.</summary>
/// <remarks>This should take less than 0.8 s, and each frame after the first less than 33 ms.</remarks>
public sealed class SignIn : IBenchmark
{
    public string Run()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-");
        var serverTask = Task.Run(() => GameServer.StartAsync(new ServerOptions { DataFolder = folder.FullName }));
        var frames = new List<(double Milliseconds, double CpuMilliseconds)>();
        double signInSeconds;
        using (var world = new World())
        {
            GameStarter.Start(world, GetAddressAsync());
            while (!ServerService.UserSignedIn)
            {
                var startTimestamp = Stopwatch.GetTimestamp();
                var startCpuMilliseconds = FrameMeter.GetThreadCpuMilliseconds();
                world.RunFrame(1 / 60f);
                frames.Add((Stopwatch.GetElapsedTime(startTimestamp).TotalMilliseconds,
                    FrameMeter.GetThreadCpuMilliseconds() - startCpuMilliseconds));
                // The pause lies outside both measurements and leaves time to the server, which
                // shares this process.
                Thread.Sleep(1);
            }
            signInSeconds = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        }
        Task.Run(async () => await serverTask.Result.DisposeAsync()).Wait();
        folder.Delete(recursive: true);
        // The first frame is reported by itself, because it would otherwise hide the longest of
        // the others.
        var laterFrames = frames[1..];
        return $"{signInSeconds:F2} s after the start of the process, first frame {frames[0].Milliseconds:0} ms, "
            + $"longest of the others {laterFrames.Max(static frame => frame.Milliseconds):0} ms, "
            + $"most work in one {laterFrames.Max(static frame => frame.CpuMilliseconds):0} ms; "
            + $"{JitInfo.GetCompiledMethodCount():N0} methods compiled at run time";

        // The game gets a task instead of an address, so its frames can begin before the server is
        // ready.
        async Task<string> GetAddressAsync() => (await serverTask).Address;
    }
}
