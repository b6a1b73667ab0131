/*
 * Tells a starting game what the player left behind: a defeat to announce, Korvu whose creation is
 * unfinished, and whether the account has an email login. RunAsync leaves the rooms of lost
 * connections, then has MatchResults add the ended matches and build the answer from the player's
 * data.
 */
using Korvu.Server.Accounts;
using Korvu.Server.Matches;
using Korvu.Server.Rooms;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Called when the game starts. Matches that the player cannot continue count as lost.</summary>
public sealed class CheckUserData(RoomConnections connections, MatchResults results, AccountStore accounts)
    : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        // This comes before the matches are added below, so that those which end by leaving a room
        // can be included.
        await connections.LeaveRoomsOfLostConnectionsAsync(playerId);
        var hasEmailLogin = await accounts.HasEmailLoginAsync(playerId);
        return RecordJson.Write(await results.AddMatchesEndedWhileAwayAsync(playerId, getReturnValue: player =>
        {
            // The flag is read before it is cleared, so that a defeat is announced once and not at
            // every start.
            var lostWhileAway = player.ServerNotes.HasDefeatToAnnounce;
            player.ServerNotes.HasDefeatToAnnounce = false;
            return new BrokenInternetData
            {
                disconnectedDuringGame = lostWhileAway,
                unfinishedKorvuCreation =
                    [.. player.OwnedKorvu.All.Where(korvu => !korvu.hasCompletedKorvuCreation)
                        .Select(korvu => korvu.kavomariID)],
                accountLinked = hasEmailLogin,
            };
        }, hasJustStartedProgram: true));
    }
}
