using Korvu.Server.Social;

namespace Korvu.Server.Functions;

/// <summary>Deletes old notifications that the player has never read.</summary>
public sealed class PrunePlayerNotifications(Inbox inbox) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        await inbox.PruneAsync(playerId);
        return "";
    }
}
