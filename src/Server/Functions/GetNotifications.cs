using Korvu.Server.Social;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Hands over what others sent since the last time.</summary>
public sealed class GetNotifications(Inbox inbox) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter) =>
        await inbox.TakeAsync(playerId) is { Count: > 0 } messages ? JsonConvert.SerializeObject(messages) : "";
}
