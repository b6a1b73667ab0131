namespace Korvu.Server.Tests;

/// <summary>
/// The real server on a local port with an empty database and a clock that tests move. If KORVU_TEST_POSTGRESQL
/// contains a connection string, the database is a new one there.
/// </summary>
public sealed class TestServer : IAsyncLifetime
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("korvu-server-tests-");

    public GameServer Game { get; private set; } = null!;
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
        Game = await GameServer.StartAsync(Options, builder => builder.Services
            .AddSingleton<TimeProvider>(Time)
            .AddSingleton(Random));
    }

    public BackendConnection Connect() => new(Game.Address);

    /// <summary>Creates an account and signs in.</summary>
    public Task<TestPlayer> NewPlayerAsync() => TestPlayer.CreateAsync(Connect());

    public async Task DisposeAsync()
    {
        await Game.DisposeAsync();
        folder.Delete(recursive: true);
    }
}
