using Korvu.Server;
using Korvu.Server.Content;
using Korvu.Server.Tests;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Game.Tests.Backend;

/// <summary>The real server with an empty database, a clock that tests can set, and faults that they choose.</summary>
public sealed class PrivateServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("korvu-game-tests-").FullName;
    readonly GameServer server;

    /// How many stages of the tutorial new players have completed. There are 4.
    public PrivateServer(int lessons = 4)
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
            lessons;
    }

    public string Address => server.Address;

    public ServerOptions Options { get; }

    public ManualTime Time { get; } = new();

    public Faults Faults { get; } = new();

    public void Dispose()
    {
        Task.Run(async () => await server.DisposeAsync()).Wait();
        Directory.Delete(folder, recursive: true);
    }
}
