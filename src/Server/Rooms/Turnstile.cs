using Korvu.Server.Web;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Lets each player ask the rooms only so much. Whoever goes on is hung up on, and may come back to his seat. It costs no exception,
/// and nothing is written down: a stranger could fill the disk with it.
/// </summary>
public sealed class Turnstile(RateLimits limits, Reception reception) : IHubFilter
{
    public ValueTask<object?> InvokeMethodAsync(HubInvocationContext call, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        if (limits.MayCall(RoomHub.CallerOf(call.Context)))
            return next(call);
        reception.HangUp(call.Context.ConnectionId);
        return default;
    }
}
