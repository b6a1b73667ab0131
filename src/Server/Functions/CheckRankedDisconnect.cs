using Korvu.Server.Matches;

namespace Korvu.Server.Functions;

/// <summary>
/// Returns the player's rank and statistics, including the matches that ended while he was away.
/// </summary>
public sealed class CheckRankedDisconnect(MatchResults results) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) =>
        results.AddMissedMatchesAsync(playerId, player => RecordJson.Write(player.Core));
}
