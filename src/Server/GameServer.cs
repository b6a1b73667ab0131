using Korvu.Records.Content;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using Korvu.Server.Web;

namespace Korvu.Server;

/// <summary>
/// The whole server, started inside another process or as a program of its own: accounts, player data, shop, friends, and
/// rooms for matches.
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    // Whoever takes longer to send the head of a request does not mean to be answered.
    static readonly TimeSpan TimeToAsk = TimeSpan.FromSeconds(10);

    // Players are told at once and come back to the next one. Whoever does not hang up is not waited for.
    static readonly TimeSpan TimeToStop = TimeSpan.FromSeconds(2);

    readonly WebApplication app;

    GameServer(WebApplication app) => this.app = app;

    /// <summary>Where it listens, with the port that it was given.</summary>
    public string Address => Services.GetRequiredService<ServerAddress>().Local;

    public IServiceProvider Services => app.Services;

    /// <summary>Answers as soon as players can sign in.</summary>
    public static async Task<GameServer> StartAsync(ServerOptions options, Action<WebApplicationBuilder>? configure = null)
    {
        // The tables and the database are what takes time. They get ready while the rest is put together.
        var database = Task.Run(async () =>
        {
            var opened = Database.Open(options);
            await opened.PrepareAsync();
            return opened;
        });
        if (options.ContentFolder == ContentFiles.DefaultFolder)
            _ = Task.Run(() => GameTables.Shipped);

        // Nothing but what is needed: each convenience more would be paid for at every start of the game.
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.Configuration.AddEnvironmentVariables();
        builder.Logging.AddConsole().SetMinimumLevel(LogLevel.Warning);
        builder.Services.AddRoutingCore();
        builder.WebHost.UseKestrelCore().UseKestrelHttpsConfiguration();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Configure(builder.Configuration.GetSection("Kestrel"));
            kestrel.Limits.MaxRequestBodySize = Calls.LargestRequest;
            kestrel.Limits.RequestHeadersTimeout = TimeToAsk;
            var limits = new ConnectionLimits(options);
            kestrel.ConfigureEndpointDefaults(endpoint => endpoint.Use(limits.Guard));
        });
        builder.WebHost.UseUrls(options.Address);
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeToStop);
        builder.Services.AddSingleton(options);
        builder.Services.AddSingleton(_ => database.GetAwaiter().GetResult());
        builder.Services.AddBackend();
        builder.Services.AddRooms(options);
        configure?.Invoke(builder);

        var app = builder.Build();
        try
        {
            var calls = Task.Run(app.Services.GetRequiredService<Calls>);
            app.UseBalancers(options);
            app.UseHealthChecks("/health");
            app.UseBackend();
            app.MapRooms();
            // What is wrong with it is told in one sentence, where the host would add a page.
            await database;
            await app.StartAsync();
            // What is wrong with the tables or the database ends the start here at the latest.
            await calls;
        }
        catch
        {
            await app.DisposeAsync();
            throw;
        }
        app.Services.GetRequiredService<ServerAddress>().Set(app.Urls.First());
        return new GameServer(app);
    }

    public Task WaitForShutdownAsync() => app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        // Away from the caller's thread: the server blocks while it closes connections, and would wait for itself there.
        await Task.Run(() => app.StopAsync());
        await app.DisposeAsync();
    }
}
