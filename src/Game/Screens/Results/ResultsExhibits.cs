using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Battle.History;
using Korvu.Records.Content;
using static Korvu.Game.Battle.Match.MatchmakingRanking;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Results;

/// <summary>Examples of the screens after a match.</summary>
static class ResultsExhibits
{
    static List<Korvu_LocalData> ExampleCreatures => GameTables.Shipped.KorvuLooks.korvuLocalData;

    [Exhibit("PostBattle_ResultsPopup")]
    static void Victory(ExhibitRoom room)
    {
        ShowResults(room, hasWon: true);
        ShowRank(room, new(66, RankBelt.Orange, 2, 2, 3), new(67, RankBelt.Orange, 2, 3, 4));
    }

    [Exhibit("PostBattle_Rank")]
    static void NewBelt(ExhibitRoom room) =>
        ShowRank(room, new(79, RankBelt.Orange, 5, 3, 3), new(80, RankBelt.Green, 1, 0, 4));

    [Exhibit("rank-lost")]
    static void LostBelt(ExhibitRoom room) =>
        ShowRank(room, new(80, RankBelt.Green, 1, 0, 0), new(79, RankBelt.Orange, 5, 2, 0));

    [Exhibit("rank-highest")]
    static void HighestBelt(ExhibitRoom room) =>
        ShowRank(room, new(205, RankBelt.GrandMaster, 0, 5, 2), new(206, RankBelt.GrandMaster, 0, 6, 3));

    [Exhibit("FTUE_PostBattle_ResultsPopup")]
    static void Tutorial(ExhibitRoom room)
    {
        room.Panels.GetPanel<PNL_FTUE_PostBattle_ResultsPopup>().HasWon = true;
        room.Panels.Show(CardGame_UIPanelIds.FTUE_PostBattle_ResultsPopup);
    }

    [Exhibit("PostBattle_PlayerXP")]
    static void Experience(ExhibitRoom room) => room.Panels.Show(CardGame_UIPanelIds.PostBattle_PlayerXP)
        .Object.GetInChildren<XPBar>(includeInactive: true)!.ShowXPBar(
            new() { playerExperienceData = new() { playerLevel = 3, playerExperience = 6 } },
            new()
            {
                playerExperienceData = new() { playerLevel = 3, playerExperience = 16 },
                playerStatsData = new() { victoryStreak = 2 },
            });

    [Exhibit("results-defeat")]
    static void Defeat(ExhibitRoom room) => ShowResults(room, hasWon: false);

    [Exhibit("results-out-of-cards")]
    static void EmptyDeck(ExhibitRoom room) =>
        ShowResults(room, hasWon: false,
            ending: new(
                [new(HistoryEntry.NoCauseIcon, Tone.Plum.Middle, null, null, [CreateDefeatedHero(isOurs: true)], [])],
                IsOutOfCards: true));

    [Exhibit("results-full-chests")]
    static void NoRoomForChest(ExhibitRoom room) => ShowResults(room, hasWon: true, hasChestSlot: false);

    [Exhibit("results-void")]
    static void VoidMatch(ExhibitRoom room)
    {
        ShowResults(room, hasWon: false);
        Service.Get<UI.Alerts.TextAlertService>().HoldTextAlert(LocIDs.PostBattle_NoVerdict, -370);
    }

    [Exhibit("PostBattle_QuestResults")]
    static void Quests(ExhibitRoom room) =>
        ShowQuests(room, [(CreateQuest(1, 3, 3), 2), (CreateQuest(2, 1, 1), 0), (CreateQuest(4, 6, 20), 3)]);

    [Exhibit("results-no-quests")]
    static void NoQuests(ExhibitRoom room) => ShowQuests(room, []);

    static void ShowQuests(ExhibitRoom room, List<(TrackedQuestData Quest, int AmountBefore)> quests)
    {
        var panel = (PNL_PostBattle_QuestUpdates)room.Panels.Show(CardGame_UIPanelIds.PostBattle_QuestResults);
        SetRequiredExperience();
        panel.ShowSample(quests, new(
            new() { playerLevel = 12, playerExperience = 288, playerRestedExperience = 40 },
            new()
            {
                playerLevel = 12, playerExperience = 340, playerRestedExperience = 28, playerLastExperienceGain = 52,
            }));
    }

    static TrackedQuestData CreateQuest(int id, int amount, int required) => new()
    {
        currentAmount = amount, playfabQuestData = new() { questID = id, requiredAmount = required },
    };

    [Exhibit("level-up")]
    static void OneLevel(ExhibitRoom room) => ShowLevels(room, 14,
        new XPSystemData.XPSystemDataItem
        {
            level = 15, zozoveReward = 50, rewardType = (int)XPRewardType.Discipline,
            rewardValue = (int)DisciplineEnum.Grellkai,
        });

    [Exhibit("level-up-several")]
    static void TwoLevels(ExhibitRoom room) => ShowLevels(room, 15,
        new XPSystemData.XPSystemDataItem
        {
            level = 16, zozoveReward = 40, rewardType = (int)XPRewardType.SingleCard, rewardValue = 3,
        },
        new XPSystemData.XPSystemDataItem
        {
            level = 17, zozoveReward = 40, rewardType = (int)XPRewardType.Chest, rewardValue = 2,
        });

    [Exhibit("level-up-many")]
    static void ThreeLevels(ExhibitRoom room) => ShowLevels(room, 2,
        new XPSystemData.XPSystemDataItem
        {
            level = 3, zozoveReward = 20, rewardType = (int)XPRewardType.SingleCardFoil, rewardValue = 444,
        },
        new XPSystemData.XPSystemDataItem
        {
            level = 4, zozoveReward = 20, rewardType = (int)XPRewardType.Chest, rewardValue = 0,
        },
        new XPSystemData.XPSystemDataItem
        {
            level = 5, zozoveReward = 30, rewardType = (int)XPRewardType.Discipline, rewardValue = 90,
        });

    [Exhibit("level-up-card")]
    static void NewCard(ExhibitRoom room) =>
        ShowReward(room, new()
        {
            rewardType = (int)RewardTypes.Card, cardItem = new(new() { itemId = 444, countGold = 1 }),
        });

    [Exhibit("level-up-discipline")]
    static void NewDiscipline(ExhibitRoom room) => ShowReward(room, new()
    {
        rewardType = (int)RewardTypes.Korvu,
        korvuItem = new(new() { kavomariID = ExampleCreatures[5].id, diciplineID = (int)DisciplineEnum.Grellkai }, [],
            (int)DisciplineEnum.Grellkai),
    });

    static void ShowRank(ExhibitRoom room, RankInfo before, RankInfo after)
    {
        var popup = room.Panels.GetPopup<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank);
        popup.Set(new() { previousRankInfo = before, newRankInfo = after }, static () => { });
        popup.ShowPopup();
    }

    static void SetRequiredExperience() =>
        Backend.ServerService.User.UserContentTitleData.playfabXPSystemData = new()
        {
            xpSystemLevelInfo = [new() { level = 13, requiredXP = 500 }],
        };

    /// <summary>
    /// Creates the last attacks of a match. A player who wins attacks a fighter and then the opponent. A player who
    /// loses is attacked six times.
    /// </summary>
    static MatchEnding CreateEnding(bool hasWon)
    {
        const int uncleCrumbsId = 3, popGoesThePuppyId = 128, lollopId = 10;
        return new([
            .. hasWon
                ? [CreateAttack(uncleCrumbsId,
                    CreateParticipant(lollopId, !hasWon, lifeChange: -4, CardChange.Removed))]
                : Enumerable.Range(1, 5).Select(damage =>
                    CreateAttack(uncleCrumbsId, CreateParticipant(TurnHistoryManager.NoCard.id, !hasWon, -damage))),
            CreateAttack(popGoesThePuppyId, CreateDefeatedHero(!hasWon)),
        ]);

        HistoryEntry CreateAttack(int attackerId, Participant target) =>
            new(HistoryEntry.AttackIcon, Tone.Red.Middle, CreateParticipant(attackerId, hasWon), null, [target], []);
    }

    static Participant CreateDefeatedHero(bool isOurs) =>
        CreateParticipant(TurnHistoryManager.NoCard.id, isOurs, lifeChange: -6, CardChange.Removed);

    static Participant CreateParticipant(
        int cardId, bool isOurs, int lifeChange = 0, CardChange cardChange = CardChange.None) =>
        new(new(new(0, new(cardId, false)), 0, lifeChange, cardChange), isOurs, "", ExampleCreatures[isOurs ? 1 : 4]);

    static void ShowResults(ExhibitRoom room, bool hasWon, bool hasChestSlot = true, MatchEnding? ending = null)
    {
        SetRequiredExperience();
        room.Panels.GetPanel<PNL_PostBattle_ResultsPopup>().Sample = (ExampleCreatures[1], hasWon, new()
        {
            fetchComplete = true, newUserData = { playerStatsData = { gamesPlayed = 1 } },
            ending = ending ?? CreateEnding(hasWon),
            matchResultsData = new()
            {
                chestReward = hasChestSlot ? new() { chestItem = new(new() { chestRarity = 2 }) } : null,
            },
        });
        room.Panels.Show(CardGame_UIPanelIds.PostBattle_ResultsPopup);
    }

    static void ShowLevels(ExhibitRoom room, int previousLevel, params XPSystemData.XPSystemDataItem[] levels) =>
        AddLevelUp(room, timeUntilRewards: 1000)
            .Show(previousLevel, previousLevel + levels.Length, new(), [.. levels], static () => { });

    static void ShowReward(ExhibitRoom room, RewardData reward) =>
        AddLevelUp(room, timeUntilRewards: 0).Show(14, 15, new() { unlockRewards = [reward] }, [], static () => { });

    static UI_LevelUp AddLevelUp(ExhibitRoom room, float timeUntilRewards)
    {
        var widget = UI_LevelUp.AddTo(room.Screen);
        (widget.timeUntilUnlockSequenceStarts, widget.disciplineAnimationTime) = (timeUntilRewards, 1000);
        widget.Object.SetActive(true);
        return widget;
    }
}
