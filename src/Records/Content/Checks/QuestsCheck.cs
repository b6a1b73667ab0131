/*
 * Checks the quest rows one by one, for their own values and for their links to other quests and
 * to the texts. Run gets the shared ContentUnderCheck from ContentCheck and reports through it, so
 * a broken row doesn't stop the rows after it.
 */
using Korvu.Records.Backend;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

static class QuestsCheck
{
    static readonly HashSet<QuestTrackedStat> uncountedStats =
        [QuestTrackedStat.None, QuestTrackedStat.SpectateFriends, QuestTrackedStat.DaysLoggedIn];

    public static void Run(ContentUnderCheck content)
    {
        var quests = content.Files.Quests;
        content.CheckUniqueKeys(quests, quest => quest.id, "id");
        foreach (var (line, quest) in quests)
        {
            content.Require(line, quest.id > 0, "The ids begin at 1.");
            content.Require(line, Enum.IsDefined(quest.counts) && !uncountedStats.Contains(quest.counts),
                $"The game doesn't count {quest.counts}.");
            content.Require(line, quest.amount > 0 && quest.rewardAmount > 0, "Its amounts are above 0.");
            content.Require(line, quest.reward is PlayfabDataClasses.RewardTypes.XP
                or PlayfabDataClasses.RewardTypes.Zozove,
                "The reward is XP or Zozove; the screen has words for no other.");
            // With 0 the quest waits for no other. A quest 3 with "after" 3 is reported, because a
            // quest can't come before itself.
            content.Require(line, quest.after == 0
                || quests.Exists(other => other.Value.id == quest.after && quest.after != quest.id),
                $"There is no other quest {quest.after} to come first.");
            content.CheckTextExists(line, quest.text);
            var englishText = content.TextsById.GetValueOrDefault(quest.text)?.Translations[0];
            // An amount of 1 needs no "[0]" in the text. A missing or empty English text isn't
            // reported a second time here.
            content.Require(line, quest.amount == 1 || englishText is null or "" || englishText.Contains("[0]"),
                "Its text doesn't tell the amount.");
        }
    }
}
