using Korvu.Server.Web;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>Disconnects players who call the <see cref="RoomHub"/> too often.</summary>
public sealed class CallRateFilter(RateLimits limits, RoomConnections connections) : IHubFilter
{
    public ValueTask<object?> InvokeMethodAsync(
        HubInvocationContext call, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        if (limits.TryCountCall(RoomHub.GetCallerId(call.Context)))
            return next(call);
        // Not logged, because an attacker could fill the disk with log entries.
        connections.Disconnect(call.Context.ConnectionId);
        return default;
    }
}
