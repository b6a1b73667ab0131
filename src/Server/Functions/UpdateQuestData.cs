/*
 * Takes in a progress report in one player change. Run refreshes the quests first, so that
 * progress goes to the statistics of the current ones. It skips a report that repeats the last id,
 * adds the others to PendingQuestProgress and returns the quests after another refresh.
 */
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// Receives the quest progress that the game reports. <see cref="PendingQuestProgress"/> limits how much of it counts.
/// </summary>
public sealed class UpdateQuestData(PlayerStore players, QuestBoard quests, ServerOptions options)
    : PlayerFunction<UpdatedQuestData>(players)
{
    const int MaxReportIdLength = 50;

    protected override object? Run(Player player, UpdatedQuestData request)
    {
        if (request.updatedStatData.Values.Any(amount => amount < 0))
            throw new Refusal("Progress only grows.");
        var currentQuests = quests.Refresh(player);
        if (request.reportID.Length > MaxReportIdLength)
            throw new Refusal("The report has no such name.");
        // Lets the game resend a report without counting it twice. Only the last id is kept, and
        // an empty id never counts as repeated.
        var isRepeatedReport = request.reportID.Length > 0 && request.reportID == player.ServerNotes.LastQuestReport;
        if (isRepeatedReport)
            return currentQuests;
        player.ServerNotes.LastQuestReport = request.reportID;
        // Without Distinct, two quests on one statistic would add its amount twice, 3 as 6.
        foreach (var statistic in player.ActiveQuestStats.Distinct())
        {
            var amount = request.updatedStatData.GetValueOrDefault((int)statistic);
            player.PendingQuestProgress.AddReported(statistic, amount);
            if (options.DeveloperFunctions)
                player.PendingQuestProgress.AddConfirmed(statistic, amount);
        }
        return quests.Refresh(player);
    }
}
