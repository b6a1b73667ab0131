/*
 * Starts a GameServer for tests that create it themselves or share it as a class fixture. Options
 * must be adjusted before InitializeAsync, which sets the folder and database and fills Host, so
 * connections and players can only be made afterwards.
 */
namespace Korvu.Server.Tests;

/// <summary>Runs the real server on a local port, with a new database and a clock that only tests move.</summary>
public sealed class TestServer : IAsyncLifetime
{
    readonly DirectoryInfo dataFolder = Directory.CreateTempSubdirectory("korvu-server-tests-");

    public GameServer Host { get; private set; } = null!;
    public ManualTime Time { get; } = new();
    public Random Random { get; init; } = Random.Shared;
    public string DataFolder => dataFolder.FullName;

    /// <summary>
    /// The limits are high because tests send many calls quickly from one address.
    /// </summary>
    public ServerOptions Options { get; } = new()
    {
        SignInsPerMinute = 10_000, CallsPerSecond = 10_000, ConnectionsPerAddress = 10_000, DeveloperFunctions = true,
    };

    public async Task InitializeAsync()
    {
        Options.DataFolder = dataFolder.FullName;
        Options.PostgreSql = await TestDatabase.CreatePostgreSqlIfEnabledAsync();
        Host = await GameServer.StartAsync(Options, builder => builder.Services
            .AddSingleton<TimeProvider>(Time)
            .AddSingleton(Random));
    }

    public BackendConnection Connect() => new(Host.Address);

    public Task<TestPlayer> NewPlayerAsync() => TestPlayer.CreateAsync(Connect());

    public async Task DisposeAsync()
    {
        // The host stops before its data folder is deleted.
        await Host.DisposeAsync();
        dataFolder.Delete(recursive: true);
    }
}
