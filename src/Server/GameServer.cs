using Korvu.Records.Content;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using Korvu.Server.Web;
using Microsoft.Extensions.Logging.Console;

namespace Korvu.Server;

/// <summary>The server of the game, which runs as a separate program or inside the game.</summary>
public sealed class GameServer : IAsyncDisposable
{
    static readonly TimeSpan HeaderTimeout = TimeSpan.FromSeconds(10);
    static readonly TimeSpan ShutdownTimeout = TimeSpan.FromSeconds(2);

    readonly WebApplication app;

    GameServer(WebApplication app) => this.app = app;

    public string Address => Services.GetRequiredService<ServerAddress>().LocalNetworkAddress;

    public IServiceProvider Services => app.Services;

    public static async Task<GameServer> StartAsync(ServerOptions options,
        Action<WebApplicationBuilder>? configure = null)
    {
        var databaseTask = Task.Run(async () =>
        {
            var database = Database.Open(options);
            await database.ApplyMigrationsAsync();
            return database;
        });
        if (options.ContentFolder == ContentFiles.DefaultFolder)
            _ = Task.Run(() => GameTables.Shipped);

        // An empty builder starts the server faster than a default one.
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
            kestrel.Limits.MaxRequestBodySize = CallRouter.MaxRequestBytes;
            kestrel.Limits.RequestHeadersTimeout = HeaderTimeout;
            var limits = new ConnectionLimits(options);
            kestrel.ConfigureEndpointDefaults(endpoint => endpoint.Use(limits.LimitConnections));
        });
        builder.WebHost.UseUrls(options.Address);
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = ShutdownTimeout);
        builder.Services.AddSingleton(options);
        builder.Services.AddSingleton(_ => databaseTask.GetAwaiter().GetResult());
        builder.Services.AddPlayerServices();
        builder.Services.AddRooms(options);
        configure?.Invoke(builder);

        var app = builder.Build();
        try
        {
            var callRouterTask = Task.Run(app.Services.GetRequiredService<CallRouter>);
            app.UseBalancerHeaders(options);
            app.UseHealthChecks("/health");
            app.UsePlayerServices();
            app.MapRooms();
            // If the database cannot be opened, this line throws before app.StartAsync can log a long stack trace.
            await databaseTask;
            await app.StartAsync();
            // Creating the call router also loads the content, so this line throws if the content has an error.
            await callRouterTask;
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
        // StopAsync can block until all connections are closed. The caller's thread may have to close some of them, so
        // StopAsync runs on another thread.
        await Task.Run(() => app.StopAsync());
        await app.DisposeAsync();
    }
}
