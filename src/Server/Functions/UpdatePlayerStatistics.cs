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
                    player.Statistics[stat.StatisticName] = Math.Clamp(stat.Value, current, UserStatisticKeys.LastCheckpoint);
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
