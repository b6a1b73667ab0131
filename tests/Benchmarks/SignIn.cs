using System.Diagnostics;
using Korvu.Engine.Scenes;
using Korvu.Game.Backend;
using Korvu.Game.Startup;
using Korvu.Server;

namespace Korvu.Benchmarks;

/// <summary>
/// How long the game itself, without its window, takes until a player at home is signed in and everything is read, his own server
/// included. Wanted are 0.8 s from the start of the process, with no frame after the first above 33 ms.
/// </summary>
public sealed class SignIn : IBenchmark
{
    public string Run()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-");
        var server = Task.Run(() => GameServer.StartAsync(new ServerOptions { DataFolder = folder.FullName }));
        var frames = new List<double>();
        double seconds;
        using (var world = new World())
        {
            InitScene.Open(world, Address());
            while (!ServerService.UserSignedIn)
            {
                var start = Stopwatch.GetTimestamp();
                world.Step(1 / 60f);
                frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                Thread.Sleep(1);
            }
            seconds = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        }
        Task.Run(async () => await server.Result.DisposeAsync()).Wait();
        folder.Delete(recursive: true);
        return $"{seconds:F2} s after the start of the process, first frame {frames[0]:0} ms, longest of the others {frames.Skip(1).Max():0} ms";

        async Task<string> Address() => (await server).Address;
    }
}
