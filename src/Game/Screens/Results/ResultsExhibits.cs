/*
 * Opens the screens after a match with invented data, so that they can be seen without playing.
 * Methods with an Exhibit attribute describe one situation each, and many pass it to a shared
 * helper such as ShowResults, ShowRank, ShowQuests or ShowLevels, which completes the data and
 * opens the screen. Order matters in the helpers: what a panel reads while it opens, such as
 * Sample, is set before the call of Show. ShowResults and ShowQuests also replace the experience
 * table of the shared user and do not restore it.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Battle.History;
using Korvu.Records.Content;
using static Korvu.Game.Battle.Match.MatchmakingRanking;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Results;

/// <summary>Examples of the screens after a match.</summary>
static class ResultsExhibits
{
    /// <summary>In seconds.</summary>
    const float Forever = 1000;

    /// <summary>
    /// The exhibits use the indices 1, 4 and 5, so the table needs at least six entries.
    /// </summary>
    static List<Korvu_LocalData> ExampleKorvu => GameTables.Shipped.KorvuLooks.korvuLocalData;

    /// <summary>Stands for a hero in the match history.</summary>
    static int NoCardId => TurnHistoryManager.NoCard.id;

    /// <summary>
    /// The rank popup is opened here directly, in addition to the results, with one more star and a
    /// win streak longer by one.
    /// </summary>
    [Exhibit("PostBattle_ResultsPopup")]
    static void Victory(ExhibitWithoutServer room)
    {
        ShowResults(room, hasWon: true);
        ShowRank(room, new(rankInt: 66, RankBelt.Orange, degree: 2, stars: 2, winStreak: 3),
            new(rankInt: 67, RankBelt.Orange, degree: 2, stars: 3, winStreak: 4));
    }

    /// <summary>
    /// A single step from 79 to 80 crosses a belt: the fifth degree of Orange turns into the first
    /// of Green, and the stars start again from 0.
    /// </summary>
    [Exhibit("PostBattle_Rank")]
    static void NewBelt(ExhibitWithoutServer room) =>
        ShowRank(room, new(rankInt: 79, RankBelt.Orange, degree: 5, stars: 3, winStreak: 3),
            new(rankInt: 80, RankBelt.Green, degree: 1, stars: 0, winStreak: 4));

    [Exhibit("rank-lost")]
    static void LostBelt(ExhibitWithoutServer room) =>
        ShowRank(room, new(rankInt: 80, RankBelt.Green, degree: 1, stars: 0, winStreak: 0),
            new(rankInt: 79, RankBelt.Orange, degree: 5, stars: 2, winStreak: 0));

    /// <summary>
    /// The degree stays 0 in this belt, and the stars go on past 5.
    /// </summary>
    [Exhibit("rank-highest")]
    static void HighestBelt(ExhibitWithoutServer room) =>
        ShowRank(room, new(rankInt: 205, RankBelt.GrandMaster, degree: 0, stars: 5, winStreak: 2),
            new(rankInt: 206, RankBelt.GrandMaster, degree: 0, stars: 6, winStreak: 3));

    [Exhibit("FTUE_PostBattle_ResultsPopup")]
    static void TutorialVictory(ExhibitWithoutServer room)
    {
        room.Panels.GetPanel<PNL_FTUE_PostBattle_ResultsPopup>().HasWon = true;
        room.Panels.Show(CardGame_UIPanelIds.FTUE_PostBattle_ResultsPopup);
    }

    /// <summary>
    /// Gains 10 experience within level 3, so the level does not change. The search includes
    /// inactive objects, so the bar is found even if it is not active yet.
    /// </summary>
    [Exhibit("PostBattle_PlayerXP")]
    static void Experience(ExhibitWithoutServer room) => room.Panels.Show(CardGame_UIPanelIds.PostBattle_PlayerXP)
        .Object.GetInChildren<XPBar>(includeInactive: true)!.ShowXPBar(
            previousUserData: new() { playerExperienceData = new() { playerLevel = 3, playerExperience = 6 } },
            newUserData: new()
            {
                playerExperienceData = new() { playerLevel = 3, playerExperience = 16 },
                playerStatsData = new() { victoryStreak = 2 },
            });

    [Exhibit("results-defeat")]
    static void Defeat(ExhibitWithoutServer room) => ShowResults(room, hasWon: false);

    /// <summary>
    /// Replaces the default ending with a single entry that has no actor, since no attack causes
    /// this defeat, and sets LoserRanOutOfCards.
    /// </summary>
    [Exhibit("results-out-of-cards")]
    static void EmptyDeck(ExhibitWithoutServer room) =>
        ShowResults(room, hasWon: false,
            ending: new(
                [new(HistoryEntry.NoCauseIcon, Tone.Plum.Middle, Actors: [], Power: null,
                    Targets: [CreateDefeatedHero(belongsToLocalPlayer: true)], NewCards: [])],
                LoserRanOutOfCards: true));

    /// <summary>
    /// Without a free slot, ShowResults leaves chestReward null, and SIG_UnlockChest then shows the
    /// wooden chest as unavailable.
    /// </summary>
    [Exhibit("results-full-chests")]
    static void NoRoomForChest(ExhibitWithoutServer room) => ShowResults(room, hasWon: true, hasFreeChestSlot: false);

    [Exhibit("results-void")]
    static void VoidMatch(ExhibitWithoutServer room)
    {
        ShowResults(room, hasWon: false);
        Service.Get<UI.Alerts.TextAlertService>().ShowAlertUntilClosed(LocIDs.PostBattle_NoVerdict, _height: -370);
    }

    /// <summary>
    /// Covers two quests that this match completes, from 2 to 3 of 3 and from 0 to 1 of 1, and one
    /// that only advances, from 3 to 6 of 20.
    /// </summary>
    [Exhibit("PostBattle_QuestResults")]
    static void Quests(ExhibitWithoutServer room) =>
        ShowQuests(room,
        [
            (CreateQuest(id: 1, amount: 3, requiredAmount: 3), AmountBefore: 2),
            (CreateQuest(id: 2, amount: 1, requiredAmount: 1), AmountBefore: 0),
            (CreateQuest(id: 4, amount: 6, requiredAmount: 20), AmountBefore: 3),
        ]);

    [Exhibit("results-no-quests")]
    static void NoQuests(ExhibitWithoutServer room) => ShowQuests(room, []);

    static void ShowQuests(ExhibitWithoutServer room, List<(TrackedQuestData Quest, int AmountBefore)> quests)
    {
        var panel = (PNL_PostBattle_QuestUpdates)room.Panels.Show(CardGame_UIPanelIds.PostBattle_QuestResults);
        SetExperienceForNextLevel();
        // The values fit together: 288 + 52 = 340 experience, while the rested experience falls by
        // 12. Level 13 requires 500, so the level stays 12.
        panel.ShowSample(quests, new(
            Before: new() { playerLevel = 12, playerExperience = 288, playerRestedExperience = 40 },
            After: new()
            {
                playerLevel = 12, playerExperience = 340, playerRestedExperience = 28, playerLastExperienceGain = 52,
            }));
    }

    static TrackedQuestData CreateQuest(int id, int amount, int requiredAmount) => new()
    {
        currentAmount = amount, playfabQuestData = new() { questID = id, requiredAmount = requiredAmount },
    };

    /// <summary>
    /// The meaning of rewardValue depends on rewardType: here it is a DisciplineEnum, and for a
    /// chest it is a ChestRarityEnum.
    /// </summary>
    [Exhibit("level-up")]
    static void OneLevel(ExhibitWithoutServer room) => ShowLevels(room, previousLevel: 14,
        new XPSystemData.XPSystemDataItem
        {
            level = 15, zozoveReward = 50, rewardType = (int)XPRewardType.Discipline,
            rewardValue = (int)DisciplineEnum.Grellkai,
        });

    [Exhibit("level-up-several")]
    static void TwoLevels(ExhibitWithoutServer room) => ShowLevels(room, previousLevel: 15,
        new XPSystemData.XPSystemDataItem
        {
            level = 16, zozoveReward = 40, rewardType = (int)XPRewardType.SingleCard, rewardValue = 3,
        },
        new XPSystemData.XPSystemDataItem
        {
            level = 17, zozoveReward = 40, rewardType = (int)XPRewardType.Chest,
            rewardValue = (int)ChestRarityEnum.Gold,
        });

    [Exhibit("level-up-many")]
    static void ThreeLevels(ExhibitWithoutServer room) => ShowLevels(room, previousLevel: 2,
        new XPSystemData.XPSystemDataItem
        {
            level = 3, zozoveReward = 20, rewardType = (int)XPRewardType.SingleCardFoil, rewardValue = 444,
        },
        new XPSystemData.XPSystemDataItem
        {
            level = 4, zozoveReward = 20, rewardType = (int)XPRewardType.Chest,
            rewardValue = (int)ChestRarityEnum.Wooden,
        },
        new XPSystemData.XPSystemDataItem
        {
            level = 5, zozoveReward = 30, rewardType = (int)XPRewardType.Discipline,
            rewardValue = (int)DisciplineEnum.BiteThai,
        });

    [Exhibit("level-up-card")]
    static void NewCard(ExhibitWithoutServer room) =>
        ShowReward(room, new()
        {
            rewardType = (int)RewardTypes.Card, cardItem = new(new() { itemId = 444, countGold = 1 }),
        });

    [Exhibit("level-up-discipline")]
    static void NewDiscipline(ExhibitWithoutServer room) => ShowReward(room, new()
    {
        rewardType = (int)RewardTypes.Korvu,
        korvuItem = new(new() { kavomariID = ExampleKorvu[5].id, diciplineID = (int)DisciplineEnum.Grellkai },
            allActiveSlots: [], startingDisciplineIndex: (int)DisciplineEnum.Grellkai),
    });

    static void ShowRank(ExhibitWithoutServer room, RankInfo before, RankInfo after)
    {
        var popup = room.Panels.GetPopup<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank);
        // The callback does nothing, so unlike RankCompleteCallback it does not close the popup.
        popup.Set(new() { previousRankInfo = before, newRankInfo = after }, static () => { });
        popup.ShowPopup();
    }

    /// <summary>
    /// The samples stand at level 12, so an entry for level 13 is enough. The callers set it before
    /// they hand any experience to a panel.
    /// </summary>
    static void SetExperienceForNextLevel() =>
        Backend.ServerService.User.UserContentTitleData.playfabXPSystemData = new()
        {
            xpSystemLevelInfo = [new() { level = 13, requiredXP = 500 }],
        };

    /// <summary>
    /// Builds the blows that decided the match, with the winner's cards as attackers. A victory has
    /// two entries, a removed enemy card and the final hit. A defeat has six: five hits of 1 to 5
    /// on the player's hero and the final one of 6.
    /// </summary>
    static MatchEnding CreateEnding(bool hasWon)
    {
        const int uncleCrumbsId = 3, popGoesThePuppyId = 128, lollopId = 10;
        var firstTargets = hasWon
            ? [CreateParticipant(lollopId, belongsToLocalPlayer: false, lifeChange: -4, AddOrRemove.Removed)]
            : Enumerable.Range(1, 5).Select(damage =>
                CreateParticipant(NoCardId, belongsToLocalPlayer: true, lifeChange: -damage));
        return new([
            .. firstTargets.Select(target => CreateAttack(uncleCrumbsId, target)),
            CreateAttack(popGoesThePuppyId, CreateDefeatedHero(belongsToLocalPlayer: !hasWon)),
        ]);

        HistoryEntry CreateAttack(int attackerId, Participant target) =>
            new(HistoryEntry.AttackIcon, Tone.Red.Middle, Actors: [CreateParticipant(attackerId, hasWon)], Power: null,
                Targets: [target], NewCards: []);
    }

    static Participant CreateDefeatedHero(bool belongsToLocalPlayer) =>
        CreateParticipant(NoCardId, belongsToLocalPlayer, lifeChange: -6, AddOrRemove.Removed);

    /// <summary>
    /// The local player has look 1, the same as in ShowResults, and the opponent has look 4, which
    /// keeps the two sides apart.
    /// </summary>
    static Participant CreateParticipant(
        int cardId, bool belongsToLocalPlayer, int lifeChange = 0, AddOrRemove cardChange = AddOrRemove.None)
    {
        var card = new CardID(cardId, _isGold: false);
        return new(new Outcome(new(photonViewID: 0, card), attack: 0, lifeChange, cardChange), belongsToLocalPlayer,
            Name: "", OwnerLook: ExampleKorvu[belongsToLocalPlayer ? 1 : 4]);
    }

    static void ShowResults(ExhibitWithoutServer room, bool hasWon, bool hasFreeChestSlot = true,
        MatchEnding? ending = null)
    {
        SetExperienceForNextLevel();
        // With fetchComplete already true, the timeline does not pause for a server. Sample must
        // be set before Show, because OnTurnOn reads it.
        room.Panels.GetPanel<PNL_PostBattle_ResultsPopup>().Sample = (ExampleKorvu[1], hasWon, new()
        {
            fetchComplete = true, newUserData = { playerStatsData = { gamesPlayed = 1 } },
            matchEnding = ending ?? CreateEnding(hasWon),
            matchResultsData = new()
            {
                chestReward = hasFreeChestSlot
                    ? new() { chestItem = new(new() { chestRarity = (int)ChestRarityEnum.Gold }) } : null,
            },
        });
        room.Panels.Show(CardGame_UIPanelIds.PostBattle_ResultsPopup);
    }

    /// <summary>
    /// The new level follows from the number of entries: 15 and two entries give 17. The entries
    /// must therefore be the levels right after previousLevel, without gaps. The delay of 1000
    /// seconds holds back the rewards, so the levels stay in view.
    /// </summary>
    static void ShowLevels(ExhibitWithoutServer room, int previousLevel,
        params XPSystemData.XPSystemDataItem[] levels) =>
        AddLevelUp(room, timeUntilRewards: Forever)
            .Show(previousLevel, newLevel: previousLevel + levels.Length, rewards: new(), levelTable: [.. levels],
                static () => { });

    /// <summary>
    /// Goes to the rewards at once, since the delay is 0. The levels 14 and 15 are the same for
    /// each reward, and the level table is empty.
    /// </summary>
    static void ShowReward(ExhibitWithoutServer room, RewardData reward) =>
        AddLevelUp(room, timeUntilRewards: 0).Show(previousLevel: 14, newLevel: 15,
            new() { unlockRewards = [reward] }, levelTable: [], static () => { });

    /// <summary>
    /// The times are set before the widget becomes active and before the caller's Show, so they
    /// apply from the start.
    /// </summary>
    static UI_LevelUp AddLevelUp(ExhibitWithoutServer room, float timeUntilRewards)
    {
        var widget = UI_LevelUp.AddTo(room.Screen);
        (widget.timeUntilUnlockSequenceStarts, widget.disciplineAnimationTime) = (timeUntilRewards, Forever);
        widget.Object.SetActive(true);
        return widget;
    }
}
