using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Stores the few numbers that the game counts itself. What was spent, the server knows.</summary>
public sealed class UpdatePlayerStatistics(PlayerStore players) : PlayerFunction<PlayerStatisticsData>(players)
{
    protected override object? Run(Player player, PlayerStatisticsData request)
    {
        foreach (var stat in request.stats)
        {
            var current = player.Statistics.GetValueOrDefault(stat.StatisticName);
            switch (stat.StatisticName)
            {
                case UserStatisticKeys.FTUECheckpointKey:
                    var reached = player.Statistics[stat.StatisticName] = Math.Clamp(stat.Value, current, UserStatisticKeys.LastCheckpoint);
                    // The first match is played without the server, and whoever has won it has won a match.
                    if (current < UserStatisticKeys.MatchCheckpoint && reached >= UserStatisticKeys.MatchCheckpoint)
                        player.Deeds.SeeMatch(player.WantedDeeds, GameModeType.Uninitialised, won: true, length: 1);
                    break;
                case UserStatisticKeys.PushNotificationsKey:
                    player.Statistics[stat.StatisticName] = stat.Value == 1 ? 1 : 0;
                    break;
                case UserStatisticKeys.SuspiciousActivity or UserStatisticKeys.SuspiciousActivityPerpetual:
                    player.Statistics[stat.StatisticName] = Math.Max(stat.Value, current);
                    break;
            }
        }
        return null;
    }
}
