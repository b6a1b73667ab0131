using Korvu.Server.Web;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Limits how often each player may call the rooms. Whoever calls more often is disconnected, and may come back to his
/// seat. Nothing is logged, since a stranger could fill the disk that way.
/// </summary>
public sealed class Turnstile(RateLimits limits, Reception reception) : IHubFilter
{
    public ValueTask<object?> InvokeMethodAsync(
        HubInvocationContext call, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        if (limits.MayCall(RoomHub.CallerOf(call.Context)))
            return next(call);
        reception.HangUp(call.Context.ConnectionId);
        return default;
    }
}
