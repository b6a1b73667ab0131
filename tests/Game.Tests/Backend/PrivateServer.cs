using Korvu.Server;
using Korvu.Server.Content;
using Korvu.Server.Tests;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Game.Tests.Backend;

/// <summary>The real server with an empty database. Tests can change its clock and simulate faults.</summary>
public sealed class PrivateServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("korvu-game-tests-").FullName;
    readonly GameServer server;

    /// <param name="tutorialProgress">How many of the 4 stages of the tutorial new players have already completed.</param>
    public PrivateServer(int tutorialProgress = 4)
    {
        Time.Now = DateTimeOffset.UtcNow;
        Options = new ServerOptions
        {
            DataFolder = folder, SignInsPerMinute = 10_000, CallsPerSecond = 10_000, DeveloperFunctions = true,
            ShortestMatch = TimeSpan.Zero,
        };
        server = Task.Run(() => GameServer.StartAsync(Options, builder => builder.Services
            .AddSingleton<TimeProvider>(Time)
            .AddSingleton<IStartupFilter>(Faults))).Result;
        server.Services.GetRequiredService<GameData>().NewPlayer.statistics[UserStatisticKeys.FTUECheckpointKey] =
            tutorialProgress;
    }

    public string Address => server.Address;

    public ServerOptions Options { get; }

    public ManualTime Time { get; } = new();

    public FaultInjector Faults { get; } = new();

    public void Dispose()
    {
        Task.Run(async () => await server.DisposeAsync()).Wait();
        Directory.Delete(folder, recursive: true);
    }
}
