using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Adds the game's counts to the quests that want them.</summary>
public sealed class UpdateQuestData(PlayerStore players, QuestBoard quests) : PlayerFunction<UpdatedQuestData>(players)
{
    protected override object? Run(Player player, UpdatedQuestData request)
    {
        if (request.updatedStatData.Values.Any(amount => amount < 0))
            throw new Refusal("Progress only grows.");
        foreach (var quest in quests.Refresh(player).allQuests.Values.SelectMany(period => period.allActiveQuests.Values))
        {
            var definition = quest.playfabQuestData!;
            var amount = request.updatedStatData.GetValueOrDefault(definition.trackedStat);
            quest.currentAmount = (int)Math.Min((long)quest.currentAmount + amount, definition.requiredAmount);
        }
        return player.Quests;
    }
}
