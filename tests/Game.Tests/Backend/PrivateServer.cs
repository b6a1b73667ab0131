/*
 * Hosts a GameServer inside the test process, with its own data folder, a clock that tests can set
 * and a fault injector. The constructor returns only when the server has started, and Dispose
 * stops it before deleting the folder.
 */
using Korvu.Server;
using Korvu.Server.Content;
using Korvu.Server.Tests;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Game.Tests.Backend;

/// <summary>Starts a real server with an empty database. Tests can change its clock and simulate faults.</summary>
public sealed class PrivateServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("korvu-game-tests-").FullName;
    readonly GameServer server;

    /// <param name="tutorialProgress">How many tutorial stages, from 0 to 4, new players have completed.</param>
    public PrivateServer(int tutorialProgress = 4)
    {
        Clock.Now = DateTimeOffset.UtcNow;
        Options = new ServerOptions
        {
            DataFolder = folder, SignInsPerMinute = 10_000, CallsPerSecond = 10_000, DeveloperFunctions = true,
            ShortestMatch = TimeSpan.Zero,
        };
        // Task.Run keeps the start off the caller's synchronization context, so blocking on Result
        // cannot deadlock with it.
        server = Task.Run(() => GameServer.StartAsync(Options, builder => builder.Services
            .AddSingleton<TimeProvider>(Clock)
            .AddSingleton<IStartupFilter>(Faults))).Result;
        // Changes the template for new players, so it has to happen before a test creates its
        // first account.
        server.Services.GetRequiredService<GameData>().NewPlayer.statistics[UserStatisticKeys.FTUECheckpointKey] =
            tutorialProgress;
    }

    public string Address => server.Address;

    public ServerOptions Options { get; }

    public ManualTime Clock { get; } = new();

    public FaultInjector Faults { get; } = new();

    public void Dispose()
    {
        Task.Run(async () => await server.DisposeAsync()).Wait();
        Directory.Delete(folder, recursive: true);
    }
}
