namespace Korvu.Server.Tests;

/// <summary>
/// Runs the real server on a local port. Its database is new, and its clock moves only when a test moves it.
/// </summary>
public sealed class TestServer : IAsyncLifetime
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("korvu-server-tests-");

    public GameServer Host { get; private set; } = null!;
    public ManualTime Time { get; } = new();
    public Random Random { get; init; } = Random.Shared;
    public string DataFolder => folder.FullName;

    public ServerOptions Options { get; } = new()
    {
        SignInsPerMinute = 10_000, CallsPerSecond = 10_000, ConnectionsPerAddress = 10_000, DeveloperFunctions = true,
    };

    public async Task InitializeAsync()
    {
        Options.DataFolder = folder.FullName;
        Options.PostgreSql = await TestDatabase.CreateAsync();
        Host = await GameServer.StartAsync(Options, builder => builder.Services
            .AddSingleton<TimeProvider>(Time)
            .AddSingleton(Random));
    }

    public BackendConnection Connect() => new(Host.Address);

    /// <summary>Creates an account and signs in.</summary>
    public Task<TestPlayer> NewPlayerAsync() => TestPlayer.CreateAsync(Connect());

    public async Task DisposeAsync()
    {
        await Host.DisposeAsync();
        folder.Delete(recursive: true);
    }
}
