using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Screens.Quests;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Tests.Backend;

namespace Korvu.Screens.Tests;

/// <summary>
/// Tests chests, quests and new levels with a real server. The matches are not played: the tests only report victories.
/// </summary>
public sealed class RewardFlowTests : IDisposable
{
    const int Speed = 5;

    readonly PrivateServer server = new();
    readonly HeadlessGame game;

    public RewardFlowTests() => game = new HeadlessGame(server);

    static UserPlayerHolder Player => ServerService.User.UserPlayerData;

    static UIPanelService Panels => Service.Get<UIPanelService>();

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_player_can_open_a_won_chest_and_gain_a_level_with_quests()
    {
        var korvuId = game.WaitForFirstCreature();
        game.Wait(ServerService.User.DisciplineSelection(new()
        {
            korvuID = korvuId, disciplineID = (int)DisciplineEnum.Raderidaz,
        }));
        game.Wait(CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(korvuId, addCards: true)));
        FSM_Hub.FSM.ChangeState("MainMenu");
        CloseNews();
        for (var match = 0; match < 6; match++)
            ReportVictory(korvuId);
        OpenChest(korvuId);
        ClaimQuestsUntilLevelUp();
    }

    /// <summary>Closes the news, which covers the menu when a new player starts.</summary>
    void CloseNews()
    {
        var news = Panels.GetPanel<PNL_CommunityMessage>();
        game.PlayUntil(() => news.CurrentState == UIPanel.PanelOnState, Speed);
        news.Locked = false;
        news.UI_ClosePopup_Cancel();
        game.PlayUntil(() => !news.Object.IsActive && !Panels.PanelIsActive(Framework_UIPanelIds.Loading), Speed);
    }

    void ReportVictory(int korvuId)
    {
        game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, false));
        server.Clock.Now += TimeSpan.FromMinutes(8);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.CardsPlayed, 15);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.DamageToEnemyHeroes, 25);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        game.Wait(Player.EndMatchResults(new EndMatchRequestData
        {
            victory = true, korvuID = korvuId, opponentName = "Master", opponentKorvuId = 10_001,
        }));
    }

    /// <summary>Advances the server's clock, and lets the game read it.</summary>
    void AdvanceTime(TimeSpan time)
    {
        server.Clock.Now += time;
        game.Wait(ServerService.Server.SyncServerTime());
    }

    void OpenChest(int korvuId)
    {
        var chestManager =
            Panels.GetPanel(Hub_UIPanelIds.MainMenu).Object.GetInChildren<ChestOpeningManager>(includeInactive: true)!;
        chestManager.RefreshChests(korvuId);
        var slot = (UI_MainMenu_2DChestItem)chestManager.all2DChestItems[0];
        var chest = slot.currentChest!;
        slot.OnChestSelected();
        var panel = Panels.GetPanel<PNL_ChestUnlockPanel>();
        game.PlayUntil(() => panel.CurrentState == UIPanel.PanelOnState, Speed);
        Assert.Equal(PNL_ChestUnlockPanel.ChestUnlockPanelContext.StartUnlocking, panel.currentContext);
        panel.OnPrimaryButtonPressed();
        game.PlayUntil(() => chest.unlockTimer != default
            && panel.currentContext == PNL_ChestUnlockPanel.ChestUnlockPanelContext.Unlocking);
        // The button now opens the chest at once for money. It is disabled for a moment, so that a double click does
        // not pay.
        Assert.False(panel.primaryButton.IsInteractable);
        game.PlayUntil(() => panel.primaryButton.IsInteractable);

        AdvanceTime(TimeSpan.FromSeconds(chest.timeToOpen + 1));
        game.PlayUntil(() => slot.lockState == UI_MainMenu_2DChestItem.LockState.Unlocked, Speed);
        panel.UI_ClosePopup_Cancel();
        slot.OnChestSelected();
        game.OpenRewards();
        Assert.DoesNotContain(chest, Player.GetTrackedChests(korvuId)!.allChests);
    }

    /// <summary>Completes and claims quests until the player reaches a new level.</summary>
    void ClaimQuestsUntilLevelUp()
    {
        var panel = Panels.GetPanel<PNL_Quests>();
        for (var (day, hasNewLevel) = (0, false); !hasNewLevel; day++)
        {
            Assert.True(day < 10, "Ten days of quests bring no level.");
            foreach (var statistic in QuestsService.instance.GetTrackData().allQuests.Values.SelectMany(static quests =>
                quests.allActiveQuests.Keys).Distinct())
                QuestsService.instance.UpdateQuestData(statistic, 20);
            game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
            FSM_Hub.FSM.ChangeState("Quests");
            while (!hasNewLevel && panel.Object.GetAllInChildren<UI_Quest_DisplayItem>()
                .FirstOrDefault(static item =>
                    item is { isCompleted: true, canBeClaimed: true, assignedTrackData.claimed: false }) is { } quest)
                hasNewLevel = ClaimQuest(panel, quest);
            // The next day begins while the quest page is open.
            var iterationBefore = panel.dailyQuestGroups.trackedQuests.iteration;
            AdvanceTime(TimeSpan.FromDays(1));
            game.PlayUntil(() => panel.dailyQuestGroups.trackedQuests.iteration > iterationBefore, Speed);
            FSM_Hub.FSM.ChangeState("MainMenu");
        }
    }

    /// <summary>Claims a quest. Returns whether the player has reached a new level.</summary>
    bool ClaimQuest(PNL_Quests panel, UI_Quest_DisplayItem quest)
    {
        var questData = quest.assignedTrackData!.playfabQuestData!;
        var moneyBefore = ServerService.User.Currency.Zozove;
        var experienceBefore = Player.userCoreData.playerExperienceData;
        var questOrder = GetQuestOrder();
        quest.ClaimReward();
        game.PlayUntil(() =>
            QuestsService.instance.GetTrackData().allQuests[(QuestTypes)questData.questType]
                .allActiveQuests[questData.trackedStat].claimed
            && !Panels.PanelIsActive(General_UIPanelIds.WaitForServer) && HasReceivedReward(), Speed);
        if (Player.userCoreData.playerExperienceData.playerLevel == experienceBefore.playerLevel)
            return false;
        // The level-up panel may open a little later than the level changes.
        game.PlayUntil(() => panel.levelUpUI.Object.IsActive, Speed);
        var rewardPanel = Panels.GetPanel<PNL_RewardOpening>();
        game.PlayUntil(() =>
        {
            if (rewardPanel.Object.IsActive && rewardPanel.rewardScroller.canUpdateScales)
            {
                Assert.True(IsLevelUpVisible());
                game.OpenRewards();
                Assert.False(IsLevelUpVisible());
            }
            return !panel.levelUpUI.Object.IsActive;
        }, Speed);
        // A click that was meant for the level-up panel must not reach the page behind it.
        Assert.True(panel.raycastBlocker.IsActive);
        game.PlayUntil(() => !panel.raycastBlocker.IsActive, Speed);
        // The quests must stay in place. Otherwise, the second click of a double click on "Claim" could hit the button
        // that replaces another quest.
        Assert.Equal(questOrder, GetQuestOrder());
        return true;

        bool IsLevelUpVisible() => panel.levelUpUI.Object.IsActive
            && panel.levelUpUI.Object.GetInChildren<Graphic>() is not null;

        List<int> GetQuestOrder() =>
            panel.dailyQuestGroups.scrollGroup.spawnedDisplayItems.ConvertAll(static item =>
                item.assignedTrackData!.playfabQuestData!.trackedStat);

        bool HasReceivedReward()
        {
            var experience = Player.userCoreData.playerExperienceData;
            return ServerService.User.Currency.Zozove > moneyBefore
                || experience.playerLevel != experienceBefore.playerLevel
                || experience.playerExperience != experienceBefore.playerExperience;
        }
    }
}
