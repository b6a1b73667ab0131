using Korvu.Server.Matches;

namespace Korvu.Server.Functions;

/// <summary>Subtracts the rank for an abandoned ranked match and returns the player's current rank.</summary>
public sealed class CheckRankedDisconnect(MatchResults results) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) =>
        results.SettleAsync(playerId, player => RecordJson.Write(player.Core));
}
