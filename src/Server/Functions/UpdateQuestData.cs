using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// Adds the game's progress report to the player's quests, as far as the server has seen that it is possible.
/// Developers are always believed.
/// </summary>
public sealed class UpdateQuestData(PlayerStore players, QuestBoard quests, ServerOptions options)
    : PlayerFunction<UpdatedQuestData>(players)
{
    const int LongestReport = 50;

    protected override object? Run(Player player, UpdatedQuestData request)
    {
        if (request.updatedStatData.Values.Any(amount => amount < 0))
            throw new Refusal("Progress only grows.");
        var board = quests.Refresh(player);
        if (request.reportID.Length > LongestReport)
            throw new Refusal("The report has no such name.");
        if (request.reportID.Length > 0 && request.reportID == player.Milestones.LastQuestReport)
            return board;
        player.Milestones.LastQuestReport = request.reportID;
        foreach (var statistic in player.CountedStatistics.Distinct())
        {
            var amount = request.updatedStatData.GetValueOrDefault((int)statistic);
            player.QuestProgress.AddReported(statistic, amount);
            if (options.DeveloperFunctions)
                player.QuestProgress.AddSeen(statistic, amount);
        }
        return quests.Refresh(player);
    }
}
