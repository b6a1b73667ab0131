using Korvu.Server.Social;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Returns the notifications that have arrived since the last call.</summary>
public sealed class GetNotifications(Inbox inbox) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter) =>
        await inbox.TakeAsync(playerId) is { Count: > 0 } messages ? JsonConvert.SerializeObject(messages) : "";
}
