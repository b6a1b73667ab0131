/*
 * Connects the rooms to the web server in two steps: AddRooms registers the services before the
 * app is built, and MapRooms then adds the endpoint. A check in front of the endpoint asks
 * RoomConnections whether new players are still accepted.
 */
using Korvu.Realtime;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

public static class RoomServices
{
    /// <summary>
    /// An event of the largest allowed size shares its message with the event code and the
    /// recipients, so 4096 bytes are added for them.
    /// </summary>
    const int MaxMessageBytes = RoomEndpoint.MaxEventBytes + 4 * 1024;

    public static void AddRooms(this IServiceCollection services, ServerOptions options)
    {
        var signalR = services
            .AddSignalR(hub =>
            {
                hub.MaximumReceiveMessageSize = MaxMessageBytes;
                hub.ClientTimeoutInterval = RoomEndpoint.ReconnectTimeout;
                hub.AddFilter<CallRateFilter>();
            })
            .AddMessagePackProtocol(format => format.SerializerOptions = RealtimeFormat.Options);
        // Without an address the server runs alone, with neither forwarding nor the Redis health
        // check.
        if (options.Redis is { Length: > 0 } redisAddress)
        {
            var backplane = new RedisBackplane(redisAddress);
            signalR.AddStackExchangeRedis(settings => settings.ConnectionFactory = backplane.ConnectAsync);
            services.AddHealthChecks().AddCheck("redis", backplane);
        }
        // The transport waits as long as the hub's own timeout, so that neither gives up a
        // connection before the other.
        services.Configure<ConnectionOptions>(connection =>
            connection.DisconnectTimeout = RoomEndpoint.ReconnectTimeout);

        services.AddSingleton<RoomStore>();
        services.AddSingleton<CallRateFilter>();
        services.AddSingleton<RoomConnections>();
        // Fetches the singleton instead of registering the type again. A second instance would run
        // the rounds with its own node id and know none of the hub's connections.
        services.AddHostedService(provider => provider.GetRequiredService<RoomConnections>());
        services.AddSingleton<SilenceDetector>();
        services.AddHostedService(provider => provider.GetRequiredService<SilenceDetector>());
    }

    public static void MapRooms(this WebApplication app)
    {
        // New connections arrive either through negotiation or directly without an id. They get a
        // 503 when the server is full or stopping, while a reconnecting player passes even then,
        // as he already has his place.
        app.Use((http, next) =>
        {
            // A request with an id belongs to an existing connection.
            var isNewConnection = http.Request.Path == $"{RoomEndpoint.Path}/negotiate"
                || (http.Request.Path == RoomEndpoint.Path && !http.Request.Query.ContainsKey("id"));
            if (!isNewConnection || !http.RequestServices.GetRequiredService<RoomConnections>().RefusesNewPlayers)
                return next(http);
            http.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
            return Task.CompletedTask;
        });
        // MapHub would set up the RoomHub immediately, which would delay the start of the server.
        app.MapConnections(RoomEndpoint.Path,
            new() { Transports = HttpTransportType.WebSockets, AllowStatefulReconnects = true },
            pipeline => pipeline.Run(connection => app.Services.GetRequiredService<HubConnectionHandler<RoomHub>>()
                .OnConnectedAsync(connection)));
    }
}
