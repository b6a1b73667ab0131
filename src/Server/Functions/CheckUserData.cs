using Korvu.Server.Accounts;
using Korvu.Server.Matches;
using Korvu.Server.Rooms;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Returns what was interrupted in the player's last session: a match, or the creation of a Korvu.</summary>
public sealed class CheckUserData(RoomConnections connections, MatchResults results, AccountStore accounts)
    : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        await connections.GiveUpAbandonedSeatsAsync(playerId);
        var linked = await accounts.IsLinkedAsync(playerId);
        return RecordJson.Write(await results.SettleAsync(playerId, player =>
        {
            var interrupted = player.Milestones.MissedAnEnd;
            player.Milestones.MissedAnEnd = false;
            return new BrokenInternetData
            {
                disconnectedDuringGame = interrupted,
                unfinishedKorvuCreation =
                    [.. player.Creatures.All.Where(creature => !creature.hasCompletedKorvuCreation)
                        .Select(creature => creature.kavomariID)],
                accountLinked = linked,
            };
        }, isRestart: true));
    }
}
