/*
 * Runs a GameServer in the test process on a data folder of its own, and exposes the clock and the
 * fault injector it was started with. Limits on sign-ins and calls are set high and the shortest
 * match to zero, so that fast tests are not refused.
 */
using Korvu.Server;
using Korvu.Server.Content;
using Korvu.Server.Tests;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Game.Tests.Backend;

/// <summary>Starts a real server with an empty database.</summary>
public sealed class TemporaryServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("korvu-game-tests-").FullName;
    readonly GameServer server;

    public TemporaryServer(int completedTutorialStages = UserStatisticKeys.CheckpointAfterTutorial)
    {
        // The clock is set before the server starts, so the server sees the current time from the
        // beginning.
        Clock.Now = DateTimeOffset.UtcNow;
        Options = new ServerOptions
        {
            DataFolder = folder, SignInsPerMinute = 10_000, CallsPerSecond = 10_000, DeveloperFunctions = true,
            ShortestMatch = TimeSpan.Zero,
        };
        server = Task.Run(() => GameServer.StartAsync(Options, builder => builder.Services
            .AddSingleton<TimeProvider>(Clock)
            .AddSingleton<IStartupFilter>(Faults))).Result;
        // New players are created from this template, so accounts made after the constructor start
        // with the given tutorial stage.
        server.Services.GetRequiredService<ContentLookup>().NewPlayer.statistics[UserStatisticKeys.FTUECheckpointKey] =
            completedTutorialStages;
    }

    public string Address => server.Address;

    public ServerOptions Options { get; }

    public ManualTime Clock { get; } = new();

    public FaultInjector Faults { get; } = new();

    public void Dispose()
    {
        // Waits until the server has stopped, because its data folder is deleted next.
        Task.Run(async () => await server.DisposeAsync()).Wait();
        Directory.Delete(folder, recursive: true);
    }
}
