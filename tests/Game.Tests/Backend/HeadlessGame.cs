using System.Diagnostics;
using Korvu.Engine.Scenes;
using Korvu.Game.Startup;
using Korvu.Server;
using Korvu.Utilities;
using Quorvell.GameFramework;

namespace Korvu.Game.Tests.Backend;

/// <summary>The whole game without a window, on a server of its own or on somebody else's.</summary>
public sealed class HeadlessGame : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    readonly string folder = Directory.CreateTempSubdirectory("korvu-game-").FullName;
    readonly GameServer? server;

    /// <param name="device">The preferences file of an earlier game, to go on as its player.</param>
    public HeadlessGame(string? address = null, string? device = null)
    {
        if (address is null)
            address = (server = Task.Run(() => GameServer.StartAsync(new ServerOptions { DataFolder = folder })).Result).Address;
        World = new World(device);
        InitScene.Open(World, Task.FromResult(address));
        PlayUntil(() => GameFrameworkBootstrapper.FrameworkInitialised || FullScreenError.CurrentMessage is not null);
        Assert.Null(FullScreenError.CurrentMessage);
    }

    public World World { get; }

    public void PlayUntil(Func<bool> isDone)
    {
        for (var clock = Stopwatch.StartNew(); !isDone();)
        {
            Assert.True(clock.Elapsed < Patience, "The game waits forever.");
            World.Step(1 / 60f);
            Thread.Sleep(1);
        }
    }

    public T Play<T>(Task<T> task)
    {
        PlayUntil(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    public void Play(Task task)
    {
        PlayUntil(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        World.Dispose();
        if (server is not null)
            Task.Run(async () => await server.DisposeAsync()).Wait();
        Directory.Delete(folder, recursive: true);
    }
}
