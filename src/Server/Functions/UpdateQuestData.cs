using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Adds the game's counts to the quests that want them.</summary>
public sealed class UpdateQuestData(PlayerStore players, QuestBoard quests) : PlayerFunction<UpdatedQuestData>(players)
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
        foreach (var quest in board.allQuests.Values.SelectMany(period => period.allActiveQuests.Values))
        {
            var definition = quest.playfabQuestData!;
            var amount = request.updatedStatData.GetValueOrDefault(definition.trackedStat);
            quest.currentAmount = (int)Math.Min((long)quest.currentAmount + amount, definition.requiredAmount);
        }
        return board;
    }
}
