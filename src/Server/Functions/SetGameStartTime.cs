using Korvu.Server.Matches;
using Korvu.Server.Players;

namespace Korvu.Server.Functions;

/// <summary>Notes that a match begins now, and against whom.</summary>
public sealed class SetGameStartTime(PlayerStore players, OnlineMatches matches, TimeProvider time) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        var match = await matches.BeginAsync(playerId);
        return await players.ChangeAsync(playerId, player =>
        {
            player.GameStart.startTime = time.GetUtcNow().UtcDateTime;
            player.Milestones.OnlineMatch = match;
            return "";
        });
    }
}
