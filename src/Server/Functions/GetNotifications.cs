/*
 * Answers with the notifications that Inbox.TakeAsync hands over as JSON, or with an empty string,
 * not an empty list, if there are none.
 */
using Korvu.Server.Social;
using Newtonsoft.Json;

namespace Korvu.Server.Functions;

/// <summary>Returns each of the player's notifications only once.</summary>
public sealed class GetNotifications(Inbox inbox) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter) =>
        await inbox.TakeAsync(playerId) is { Count: > 0 } notifications
        ? JsonConvert.SerializeObject(notifications) : "";
}
