/*
 * Shows the quest screen with sample quests. The exhibit replaces the daily and weekly groups
 * inside `QuestsService`, from which the panel reads, and therefore has to do so before it shows
 * the panel. `CreateGroup` turns short tuples into tracked quests and borrows the ids of real
 * local quests for them.
 */
using Korvu.Game.Developer.Showroom;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Quests;

static class QuestExhibits
{
    /// <summary>`./run show quests 12 49` shows the quests with the ids 12 and 49.</summary>
    [Exhibit(nameof(Hub_UIPanelIds.Quests))]
    static void Quests(ExhibitWithoutServer room)
    {
        var questGroups = QuestsService.instance.GetTrackData().allQuests;
        // The four quests cover a reward ready to claim, two amounts of progress and a quest not
        // yet begun.
        questGroups[QuestTypes.Daily] = CreateGroup(DateTime.UtcNow.AddHours(5.3), QuestTypes.Daily,
            (Progress: 3, Required: 3, RewardTypes.Zozove, RewardAmount: 15, IsClaimed: false),
            (2, 3, RewardTypes.Zozove, 5, false),
            (3, 8, RewardTypes.XP, 60, false),
            (0, 4, RewardTypes.Zozove, 10, false));
        questGroups[QuestTypes.Weekly] = CreateGroup(DateTime.UtcNow.AddHours(53.2), QuestTypes.Weekly,
            (Progress: 14, Required: 20, RewardTypes.XP, RewardAmount: 300, IsClaimed: false),
            (0, 6, RewardTypes.XP, 150, false),
            (3, 3, RewardTypes.XP, 200, true),
            (8, 8, RewardTypes.XP, 250, false));
        // Requested ids replace the sample quests but keep the refresh times. A group without a
        // matching id becomes empty. Progress is halved as an integer, so a requirement of 3 shows
        // 1. Two requested quests of one type must not track the same statistic, because
        // `ToDictionary` throws on duplicate keys.
        if (Exhibits.RequestedIds.Length > 0)
            foreach (var (type, group) in questGroups)
                group.allActiveQuests = QuestsService.instance.localQuestData.allPlayfabQuestData
                    .Where(quest => quest.questType == (int)type && Exhibits.RequestedIds.Contains(quest.questID))
                    .ToDictionary(static quest => quest.trackedStat, static quest =>
                        new TrackedQuestData { playfabQuestData = quest, currentAmount = quest.requiredAmount / 2 });
        room.Panels.Show(Hub_UIPanelIds.Quests);
    }

    static TrackedQuestType CreateGroup(DateTime refreshTime, QuestTypes type,
        params (int Progress, int Required, RewardTypes RewardType, int RewardAmount, bool IsClaimed)[] quests)
    {
        var localQuests = QuestsService.instance.localQuestData.allLocalQuestData;
        return new()
        {
            refreshTime = refreshTime,
            allActiveQuests = quests.Select((quest, i) => new TrackedQuestData
            {
                currentAmount = quest.Progress, claimed = quest.IsClaimed,
                playfabQuestData = new()
                {
                    questID = PickArbitraryQuestId(i), questType = (int)type,
                    trackedStat = PickStatUniqueInGroup(i), requiredAmount = quest.Required,
                    questReward = new() { rewardType = (int)quest.RewardType, SimpleInt = new(quest.RewardAmount) },
                },
            }).ToDictionary(static quest => quest.playfabQuestData!.trackedStat),
        };

        // Steps of 7 spread the choice over the list, which must reach at least index `21 + type *
        // 3` for four quests.
        int PickArbitraryQuestId(int i) => localQuests[i * 7 + (int)type * 3].questID;

        // Consecutive numbers are unique as keys, and they also give four unfinished quests four
        // different kite looks.
        int PickStatUniqueInGroup(int i) => i + (int)type;
    }
}
