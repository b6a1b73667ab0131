using Korvu.Game.Showroom;
using Korvu.Game.UI;
using Korvu.Records.Content;
using static Korvu.Game.Battle.Match.MatchmakingRanking;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Results;

/// <summary>What follows a match, without one.</summary>
static class ResultsExhibits
{
    static List<Korvu_LocalData> Looks => GameTables.Shipped.KorvuLooks.korvuLocalData;

    [Exhibit("results-victory")]
    static void Victory(Room room)
    {
        Open(room, hasWon: true);
        var rank = room.Panels.GetPopup<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank);
        rank.Set(new()
        {
            previousRankInfo = new(66, RankBelt.Orange, 2, 2, 3), newRankInfo = new(67, RankBelt.Orange, 2, 3, 4),
        }, static () => { });
        rank.ShowPopup();
    }

    [Exhibit("results-defeat")]
    static void Defeat(Room room) => Open(room, hasWon: false);

    [Exhibit("results-quests")]
    static void Quests(Room room)
    {
        var panel = (PNL_PostBattle_QuestUpdates)room.Panels.Show(CardGame_UIPanelIds.PostBattle_QuestResults);
        SetLevels();
        var match = new UpdatedQuestData();
        (match.updatedStatData[1], match.updatedStatData[2]) = (1, 3);
        panel.ShowSample([Make(1, 3, 3, 1), Make(2, 1, 1, 1), Make(4, 6, 20, 2)], match, new(
            new() { playerLevel = 12, playerExperience = 288, playerRestedExperience = 40 },
            new() { playerLevel = 12, playerExperience = 340, playerRestedExperience = 28, playerLastExperienceGain = 52 }));

        static TrackedQuestData Make(int id, int amount, int required, int statistic) => new()
        {
            currentAmount = amount, playfabQuestData = new() { questID = id, requiredAmount = required, trackedStat = statistic },
        };
    }

    [Exhibit("level-up")]
    static void LevelUp(Room room) => ShowLevels(room, 14,
        new XPSystemData.XPSystemDataItem { level = 15, zozoveReward = 50, rewardType = (int)XPRewardType.Discipline, rewardValue = (int)DisciplineEnum.Grellkai });

    [Exhibit("level-up-several")]
    static void Levels(Room room) => ShowLevels(room, 15,
        new XPSystemData.XPSystemDataItem { level = 16, zozoveReward = 40, rewardType = (int)XPRewardType.SingleCard, rewardValue = 3 },
        new XPSystemData.XPSystemDataItem { level = 17, zozoveReward = 40, rewardType = (int)XPRewardType.Chest, rewardValue = 2 });

    static void SetLevels() =>
        Backend.ServerService.User.UserContentTitleData.playfabXPSystemData = new() { xpSystemLevelInfo = [new() { level = 13, requiredXP = 500 }] };

    static void Open(Room room, bool hasWon)
    {
        SetLevels();
        room.Panels.GetPanel<PNL_PostBattle_ResultsPopup>().Sample = (Looks[1], hasWon);
        room.Panels.Show(CardGame_UIPanelIds.PostBattle_ResultsPopup);
    }

    static void ShowLevels(Room room, int before, params XPSystemData.XPSystemDataItem[] levels)
    {
        var widget = UI_LevelUp.AddTo(room.Screen);
        widget.timeUntilUnlockSequenceStarts = 1000;
        widget.Object.SetActive(true);
        widget.Show(before, before + levels.Length, new(), [.. levels], static () => { });
    }
}
