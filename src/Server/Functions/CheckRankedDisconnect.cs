using Korvu.Server.Matches;

namespace Korvu.Server.Functions;

/// <summary>Adds matches that ended while the player was away to the player's statistics.</summary>
public sealed class CheckRankedDisconnect(MatchResults results) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) =>
        results.AddMatchesEndedWhileAwayAsync(playerId, player => RecordJson.Write(player.Core));
}
