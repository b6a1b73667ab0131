/*
 * Deletes the caller's expired notifications from the inbox and answers with an empty string.
 */
using Korvu.Server.Social;

namespace Korvu.Server.Functions;

public sealed class PrunePlayerNotifications(Inbox inbox) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        await inbox.DeleteExpiredAsync(playerId);
        return "";
    }
}
