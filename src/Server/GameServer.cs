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

    // When the server stops, it waits this long for connections to close, and then cuts them.
    static readonly TimeSpan ShutdownTimeout = TimeSpan.FromSeconds(2);

    readonly WebApplication app;

    GameServer(WebApplication app) => this.app = app;

    /// <summary>The address under which the running server can be reached.</summary>
    public string Address => Services.GetRequiredService<ServerAddress>().Local;

    public IServiceProvider Services => app.Services;

    /// <summary>Starts a server. The task is complete when players can sign in.</summary>
    public static async Task<GameServer> StartAsync(ServerOptions options,
        Action<WebApplicationBuilder>? configure = null)
    {
        // The content and the database take the longest to load. They load while the rest is set up.
        var databaseTask = Task.Run(async () =>
        {
            var database = Database.Open(options);
            await database.UpdateTablesAsync();
            return database;
        });
        if (options.ContentFolder == ContentFiles.DefaultFolder)
            _ = Task.Run(() => GameTables.Shipped);

        // The game also starts this server, and an empty builder keeps that fast.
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
        builder.Services.AddSingleton(_ => databaseTask.GetAwaiter().GetResult());
        builder.Services.AddBackend();
        builder.Services.AddRooms(options);
        configure?.Invoke(builder);

        var app = builder.Build();
        try
        {
            var callsTask = Task.Run(app.Services.GetRequiredService<Calls>);
            app.UseBalancerHeaders(options);
            app.UseHealthChecks("/health");
            app.UseBackend();
            app.MapRooms();
            // Throws if the database cannot be opened. Without this line, app.StartAsync would log the error with a
            // long stack trace.
            await databaseTask;
            await app.StartAsync();
            // Throws if there is an error in the content.
            await callsTask;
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
        // StopAsync blocks its thread while connections close, and the caller's thread may have to close them.
        await Task.Run(() => app.StopAsync());
        await app.DisposeAsync();
    }
}
