using Korvu.Server.Accounts;
using Korvu.Server.Matches;
using Korvu.Server.Rooms;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// Returns whether a match has ended while the player was away, which Korvu he has not finished creating, and whether
/// he has an e-mail login.
/// </summary>
public sealed class CheckUserData(RoomConnections connections, MatchResults results, AccountStore accounts)
    : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        await connections.GiveUpAbandonedSeatsAsync(playerId);
        var hasEmailLogin = await accounts.HasEmailLoginAsync(playerId);
        return RecordJson.Write(await results.AddMissedMatchesAsync(playerId, player =>
        {
            var missedMatchEnd = player.Milestones.MissedAnEnd;
            player.Milestones.MissedAnEnd = false;
            return new BrokenInternetData
            {
                disconnectedDuringGame = missedMatchEnd,
                unfinishedKorvuCreation =
                    [.. player.Creatures.All.Where(creature => !creature.hasCompletedKorvuCreation)
                        .Select(creature => creature.kavomariID)],
                accountLinked = hasEmailLogin,
            };
        }, isRestart: true));
    }
}
