using Korvu.Server.Matches;

namespace Korvu.Server.Functions;

/// <summary>Takes the rank that an abandoned ranked match costs, and tells where the player stands.</summary>
public sealed class CheckRankedDisconnect(MatchResults results) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) =>
        results.SettleAsync(playerId, player => RecordJson.Write(player.Core));
}
