using Korvu.Server.Matches;

namespace Korvu.Server.Functions;

/// <summary>
/// Returns the player's rank and statistics, including matches that ended while the player was away.
/// </summary>
public sealed class CheckRankedDisconnect(MatchResults results) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) =>
        results.SettleAsync(playerId, player => RecordJson.Write(player.Core));
}
