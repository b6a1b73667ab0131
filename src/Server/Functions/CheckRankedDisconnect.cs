using Korvu.Server.Matches;

namespace Korvu.Server.Functions;

/// <summary>
/// Counts the matches that ended while the player was away, and returns the player's rank and statistics.
/// </summary>
public sealed class CheckRankedDisconnect(MatchResults results) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) =>
        results.AddMissedMatchesAsync(playerId, player => RecordJson.Write(player.Core));
}
