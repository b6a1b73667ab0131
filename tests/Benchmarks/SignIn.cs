using System.Diagnostics;
using System.Runtime;
using Korvu.Game.Startup;
using Korvu.Server;

namespace Korvu.Benchmarks;

/// <summary>
/// How long the game itself, without its window, takes until a player at home is signed in and everything is read, his
/// own server included. Wanted are 0.8 s from the start of the process, with no frame after the first above 33 ms. On a
/// busy machine, what the thread itself has worked says more.
/// </summary>
public sealed class SignIn : IBenchmark
{
    public string Run()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-");
        var server = Task.Run(() => GameServer.StartAsync(new ServerOptions { DataFolder = folder.FullName }));
        var frames = new List<(double Lasted, double Worked)>();
        double seconds;
        using (var world = new World())
        {
            InitScene.Open(world, Address());
            while (!ServerService.UserSignedIn)
            {
                var (start, worked) = (Stopwatch.GetTimestamp(), FrameMeter.ThreadMilliseconds());
                world.Step(1 / 60f);
                frames.Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds,
                    FrameMeter.ThreadMilliseconds() - worked));
                Thread.Sleep(1);
            }
            seconds = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        }
        Task.Run(async () => await server.Result.DisposeAsync()).Wait();
        folder.Delete(recursive: true);
        var others = frames[1..];
        return $"{seconds:F2} s after the start of the process, first frame {frames[0].Lasted:0} ms, longest of the others "
            + $"{others.Max(static frame => frame.Lasted):0} ms, most work in one {others.Max(static frame => frame.Worked):0} ms; "
            + $"{JitInfo.GetCompiledMethodCount():N0} methods compiled at run time";

        async Task<string> Address() => (await server).Address;
    }
}
