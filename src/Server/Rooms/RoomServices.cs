using Korvu.Realtime;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>The rooms in which players meet: everything that is said over a lasting connection.</summary>
public static class RoomServices
{
    const int LargestMessage = RoomEndpoint.MaxEventSize + 4 * 1024;

    public static void AddRooms(this IServiceCollection services, ServerOptions options)
    {
        var signalR = services
            .AddSignalR(hub =>
            {
                hub.MaximumReceiveMessageSize = LargestMessage;
                hub.ClientTimeoutInterval = RoomEndpoint.ReconnectTimeout;
                hub.AddFilter<Turnstile>();
            })
            .AddMessagePackProtocol(format => format.SerializerOptions = RealtimeFormat.Options);
        if (options.Redis is { Length: > 0 } redis)
        {
            var backplane = new Backplane(redis);
            signalR.AddStackExchangeRedis(settings => settings.ConnectionFactory = backplane.ConnectAsync);
            services.AddHealthChecks().AddCheck("redis", backplane);
        }
        services.Configure<ConnectionOptions>(connection =>
            connection.DisconnectTimeout = RoomEndpoint.ReconnectTimeout);

        services.AddSingleton<RoomStore>();
        services.AddSingleton<Turnstile>();
        services.AddSingleton<Reception>();
        services.AddHostedService(provider => provider.GetRequiredService<Reception>());
        services.AddSingleton<Watch>();
        services.AddHostedService(provider => provider.GetRequiredService<Watch>());
    }

    public static void MapRooms(this WebApplication app)
    {
        app.Use((http, next) =>
        {
            // Whoever is connected already may still replace a broken socket. A connection without an id is a new one.
            var isNew = http.Request.Path == $"{RoomEndpoint.Path}/negotiate"
                || (http.Request.Path == RoomEndpoint.Path && !http.Request.Query.ContainsKey("id"));
            if (!isNew || !http.RequestServices.GetRequiredService<Reception>().IsFull)
                return next(http);
            http.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
            return Task.CompletedTask;
        });
        // The hub itself is made when the first player connects. It takes long, and nobody needs it to sign in.
        app.MapConnections(RoomEndpoint.Path,
            new() { Transports = HttpTransportType.WebSockets, AllowStatefulReconnects = true },
            line => line.Run(player => app.Services.GetRequiredService<HubConnectionHandler<RoomHub>>()
                .OnConnectedAsync(player)));
    }
}
