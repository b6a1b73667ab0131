using Korvu.Server.Social;

namespace Korvu.Server.Functions;

/// <summary>Deletes the player's old notifications.</summary>
public sealed class PrunePlayerNotifications(Inbox inbox) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        await inbox.DeleteExpiredAsync(playerId);
        return "";
    }
}
