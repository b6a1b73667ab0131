/*
 * Goes through the sent statistics and applies a separate rule to each known name: the tutorial
 * checkpoint and the activity values only rise, and the notification setting is 0 or 1. The old
 * value is read anew for each entry, so a name sent twice builds on the first result.
 */
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Stores the statistics that only the game knows, and ignores all others.</summary>
public sealed class UpdatePlayerStatistics(PlayerStore players) : PlayerFunction<PlayerStatisticsData>(players)
{
    protected override object? Run(Player player, PlayerStatisticsData request)
    {
        foreach (var stat in request.stats)
        {
            var oldValue = player.Statistics.GetValueOrDefault(stat.StatisticName);
            switch (stat.StatisticName)
            {
                case UserStatisticKeys.FTUECheckpointKey:
                    // The checkpoint cannot fall here and stops at CheckpointAfterTutorial, so the
                    // victory below counts only when the value first crosses its mark. Math.Clamp
                    // throws if the old value is above the upper limit.
                    var checkpoint = player.Statistics[stat.StatisticName] =
                        Math.Clamp(stat.Value, oldValue, UserStatisticKeys.CheckpointAfterTutorial);
                    // The server does not see the tutorial's match, so reaching this checkpoint counts as a victory.
                    if (oldValue < UserStatisticKeys.CheckpointAfterTutorialMatch
                        && checkpoint >= UserStatisticKeys.CheckpointAfterTutorialMatch)
                        player.PendingQuestProgress.AllowQuestProgressForMatch(player.ActiveQuestStats,
                            GameModeType.Uninitialised, won: true, relativeMatchLength: 1);
                    break;
                case UserStatisticKeys.PushNotificationsKey:
                    // Any number other than 1 is stored as 0.
                    player.Statistics[stat.StatisticName] = stat.Value == 1 ? 1 : 0;
                    break;
                case UserStatisticKeys.SuspiciousActivity or UserStatisticKeys.SuspiciousActivityPerpetual:
                    // A missing statistic counts as 0, so a negative value stores 0.
                    player.Statistics[stat.StatisticName] = Math.Max(stat.Value, oldValue);
                    break;
            }
        }
        return null;
    }
}
