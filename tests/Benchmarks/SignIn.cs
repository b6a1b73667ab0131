using System.Diagnostics;
using System.Runtime;
using Korvu.Game.Startup;
using Korvu.Server;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how long the game and its own server need until the player is signed in and his data is loaded, without a
/// window. This should take 0.8 s from the start of the process, and no frame after the first one more than 33 ms. On a
/// busy machine, only the processor time of the frames is reliable.
/// </summary>
public sealed class SignIn : IBenchmark
{
    public string Run()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-");
        var server = Task.Run(() => GameServer.StartAsync(new ServerOptions { DataFolder = folder.FullName }));
        var frames = new List<(double Time, double ProcessorTime)>();
        double seconds;
        using (var world = new World())
        {
            InitScene.Open(world, GetAddressAsync());
            while (!ServerService.UserSignedIn)
            {
                var (start, processorTime) = (Stopwatch.GetTimestamp(), FrameMeter.ThreadMilliseconds());
                world.Step(1 / 60f);
                frames.Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds,
                    FrameMeter.ThreadMilliseconds() - processorTime));
                Thread.Sleep(1);
            }
            seconds = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        }
        Task.Run(async () => await server.Result.DisposeAsync()).Wait();
        folder.Delete(recursive: true);
        var laterFrames = frames[1..];
        return $"{seconds:F2} s after the start of the process, first frame {frames[0].Time:0} ms, "
            + $"longest of the others {laterFrames.Max(static frame => frame.Time):0} ms, "
            + $"most work in one {laterFrames.Max(static frame => frame.ProcessorTime):0} ms; "
            + $"{JitInfo.GetCompiledMethodCount():N0} methods compiled at run time";

        async Task<string> GetAddressAsync() => (await server).Address;
    }
}
