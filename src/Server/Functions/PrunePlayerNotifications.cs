using Korvu.Server.Social;

namespace Korvu.Server.Functions;

/// <summary>Throws away messages that nobody fetched in time.</summary>
public sealed class PrunePlayerNotifications(Inbox inbox) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        await inbox.PruneAsync(playerId);
        return "";
    }
}
