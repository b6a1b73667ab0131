using Korvu.Records.Content;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using Korvu.Server.Web;
using Microsoft.Extensions.Logging.Console;

namespace Korvu.Server;

/// <summary>
/// The whole server with accounts, player data, shop, friends and rooms for matches. It runs as its own program or
/// inside the game.
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    // Clients that need longer to send their request headers are disconnected.
    static readonly TimeSpan HeaderTimeout = TimeSpan.FromSeconds(10);

    // The players are told that the server stops, and reconnect when it is back. Connections that do not close in this
    // time are cut.
    static readonly TimeSpan ShutdownTimeout = TimeSpan.FromSeconds(2);

    readonly WebApplication app;

    GameServer(WebApplication app) => this.app = app;

    /// <summary>The address with the actual port.</summary>
    public string Address => Services.GetRequiredService<ServerAddress>().Local;

    public IServiceProvider Services => app.Services;

    /// <summary>Returns when players can sign in.</summary>
    public static async Task<GameServer> StartAsync(ServerOptions options,
        Action<WebApplicationBuilder>? configure = null)
    {
        // The tables and the database take the longest, so they are loaded while the rest is set up.
        var database = Task.Run(async () =>
        {
            var opened = Database.Open(options);
            await opened.PrepareAsync();
            return opened;
        });
        if (options.ContentFolder == ContentFiles.DefaultFolder)
            _ = Task.Run(() => GameTables.Shipped);

        // An empty builder, because every additional feature would slow down the start of the game.
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.Configuration.AddEnvironmentVariables();
        builder.Logging.SetMinimumLevel(LogLevel.Warning);
        builder.Logging.AddConsole(console => console.FormatterName = nameof(ErrorFormatter));
        builder.Services.AddSingleton<ConsoleFormatter, ErrorFormatter>();
        builder.Services.AddRoutingCore();
        builder.WebHost.UseKestrelCore().UseKestrelHttpsConfiguration();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Configure(builder.Configuration.GetSection("Kestrel"));
            kestrel.Limits.MaxRequestBodySize = Calls.MaxRequestBytes;
            kestrel.Limits.RequestHeadersTimeout = HeaderTimeout;
            var limits = new ConnectionLimits(options);
            kestrel.ConfigureEndpointDefaults(endpoint => endpoint.Use(limits.LimitConnections));
        });
        builder.WebHost.UseUrls(options.Address);
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = ShutdownTimeout);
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
            // Waiting here reports a database error in one sentence instead of a long stack trace.
            await database;
            await app.StartAsync();
            // Errors in the tables or the database end the start here at the latest.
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
        // Must not run on the caller's thread. The server blocks while it closes connections, and would wait for
        // itself.
        await Task.Run(() => app.StopAsync());
        await app.DisposeAsync();
    }
}
