using Korvu.Records.Backend;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>Each quest can be finished, read and rewarded.</summary>
static class QuestsCheck
{
    static readonly HashSet<QuestTrackedStat> neverCounted =
    [
        QuestTrackedStat.None, QuestTrackedStat.WeaponsPlayed, QuestTrackedStat.FightersPlayed, QuestTrackedStat.SpellsPlayed,
        QuestTrackedStat.SpectateFriends, QuestTrackedStat.DaysLoggedIn,
    ];

    public static void Run(CheckedContent content)
    {
        var quests = content.Files.Quests;
        content.Unique("Quests", quests, quest => quest.id, "id");
        foreach (var (line, quest) in quests)
        {
            content.FaultUnless(quest.id > 0, "Quests", line, "The ids begin at 1.");
            content.FaultUnless(Enum.IsDefined(quest.counts) && !neverCounted.Contains(quest.counts), "Quests", line, $"The game doesn't count {quest.counts}.");
            content.FaultUnless(quest.amount > 0 && quest.rewardAmount > 0, "Quests", line, "Its amounts are above 0.");
            content.FaultUnless(quest.reward is PlayfabDataClasses.RewardTypes.XP or PlayfabDataClasses.RewardTypes.Zozove, "Quests", line,
                "The reward is XP or Zozove; the screen has words for no other.");
            content.FaultUnless(quest.after == 0 || quests.Exists(other => other.Value.id == quest.after && quest.after != quest.id), "Quests", line,
                $"There is no other quest {quest.after} to come first.");
            content.TextExists("Quests", line, quest.text);
            content.FaultUnless(quest.amount == 1 || !content.TextById.TryGetValue(quest.text, out var text) || text.Texts[0].Length == 0 || text.Texts[0].Contains("[0]"),
                "Quests", line, "Its text doesn't tell the amount.");
        }
    }
}
