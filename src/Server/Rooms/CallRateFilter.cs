using Korvu.Server.Web;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Limits how often a player may call the <see cref="RoomHub"/>. A player who calls more often is disconnected, but
/// keeps his seat in the room. The filter does not log this, because an attacker could fill the disk with log entries.
/// </summary>
public sealed class CallRateFilter(RateLimits limits, RoomConnections connections) : IHubFilter
{
    public ValueTask<object?> InvokeMethodAsync(
        HubInvocationContext call, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        if (limits.TryCountCall(RoomHub.GetCallerId(call.Context)))
            return next(call);
        connections.Disconnect(call.Context.ConnectionId);
        return default;
    }
}
