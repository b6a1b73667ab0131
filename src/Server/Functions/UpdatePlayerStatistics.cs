using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// Stores the few statistics that the game counts by itself. The server counts spent money on its own.
/// </summary>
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
                    var reached = player.Statistics[stat.StatisticName] =
                        Math.Clamp(stat.Value, current, UserStatisticKeys.LastCheckpoint);
                    // The tutorial match is played without the server, so its victory is added here.
                    if (current < UserStatisticKeys.MatchCheckpoint && reached >= UserStatisticKeys.MatchCheckpoint)
                        player.QuestProgress.AddMatch(player.CountedStatistics,
                            GameModeType.Uninitialised, won: true, length: 1);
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
