using Korvu.Game.Developer.Showroom;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Quests;

static class QuestExhibits
{
    /// <summary>
    /// Shows quests in all their states. `./run show quests 12 49` shows the quests with the ids 12 and 49 instead.
    /// </summary>
    [Exhibit(nameof(Hub_UIPanelIds.Quests))]
    static void Quests(ExhibitRoom room)
    {
        var allQuests = QuestsService.instance.GetTrackData().allQuests;
        allQuests[QuestTypes.Daily] = CreateGroup(DateTime.UtcNow.AddHours(5.3), QuestTypes.Daily,
            (3, 3, RewardTypes.Zozove, 15, false), (2, 3, RewardTypes.Zozove, 5, false),
            (3, 8, RewardTypes.XP, 60, false), (0, 4, RewardTypes.Zozove, 10, false));
        allQuests[QuestTypes.Weekly] = CreateGroup(DateTime.UtcNow.AddHours(53.2), QuestTypes.Weekly,
            (14, 20, RewardTypes.XP, 300, false), (0, 6, RewardTypes.XP, 150, false), (3, 3, RewardTypes.XP, 200, true),
            (8, 8, RewardTypes.XP, 250, false));
        if (Exhibits.Ids.Length > 0)
            foreach (var (type, group) in allQuests)
                group.allActiveQuests = QuestsService.instance.localQuestData.allPlayfabQuestData
                    .Where(quest => quest.questType == (int)type && Exhibits.Ids.Contains(quest.questID))
                    .ToDictionary(static quest => quest.trackedStat, static quest =>
                        new TrackedQuestData { playfabQuestData = quest, currentAmount = quest.requiredAmount / 2 });
        room.Panels.Show(Hub_UIPanelIds.Quests);
    }

    static TrackedQuestType CreateGroup(DateTime refreshTime, QuestTypes type,
        params (int Amount, int Required, RewardTypes RewardType, int Reward, bool Claimed)[] quests)
    {
        var localQuests = QuestsService.instance.localQuestData.allLocalQuestData;
        return new()
        {
            refreshTime = refreshTime,
            allActiveQuests = quests.Select((quest, i) => new TrackedQuestData
            {
                currentAmount = quest.Amount, claimed = quest.Claimed,
                playfabQuestData = new()
                {
                    questID = localQuests[i * 7 + (int)type * 3].questID, questType = (int)type,
                    trackedStat = i + (int)type, requiredAmount = quest.Required,
                    questReward = new() { rewardType = (int)quest.RewardType, SimpleInt = new(quest.Reward) },
                },
            }).ToDictionary(static quest => quest.playfabQuestData!.trackedStat),
        };
    }
}
