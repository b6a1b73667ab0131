using Korvu.Records;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Takes the rank that an abandoned ranked match costs, and tells where the player stands.</summary>
public sealed class CheckRankedDisconnect(PlayerStore players) : PlayerFunction(players)
{
    protected override object? Run(Player player)
    {
        if (player.RankedConnection.isConnectedToRankedGame)
        {
            player.RankedConnection.isConnectedToRankedGame = false;
            player.Core.playerRankData.GameLost();
            player.Core.playerStatsData.victoryStreak = 0;
            player.Core.playerStatsData.gamesPlayed++;
            player.GameStart.startTime = default;
        }
        return player.Core;
    }

    protected override string Answer(ResultsType results, object? record, string message) => RecordJson.Write(record!);
}
