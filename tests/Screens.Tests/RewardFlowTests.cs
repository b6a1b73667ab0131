using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Screens.Quests;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Tests.Backend;

namespace Korvu.Screens.Tests;

/// <summary>Earns rewards in matches and collects them on all screens, with a real server.</summary>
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
    public void Matches_give_a_chest_and_quests_give_levels()
    {
        var korvu = game.MeetFirstCreature();
        game.Wait(ServerService.User.DisciplineSelection(new()
        {
            korvuID = korvu, disciplineID = (int)DisciplineEnum.Raderidaz,
        }));
        game.Wait(CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(korvu, addCards: true)));
        FSM_Hub.FSM.ChangeState("MainMenu");
        CloseNews();
        for (var match = 0; match < 6; match++)
            WinMatch(korvu);
        OpenChest(korvu);
        ClaimQuestsUntilLevelUp();
    }

    /// <summary>The news is shown before everything else.</summary>
    void CloseNews()
    {
        var news = Panels.GetPanel<PNL_CommunityMessage>();
        game.PlayUntil(() => news.CurrentState == UIPanel.PanelOnState, Speed);
        news.Locked = false;
        news.UI_ClosePopup_Cancel();
        game.PlayUntil(() => !news.Object.IsActive && !Panels.PanelIsActive(Framework_UIPanelIds.Loading), Speed);
    }

    void WinMatch(int korvu)
    {
        game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, false));
        server.Time.Now += TimeSpan.FromMinutes(8);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.CardsPlayed, 15);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.DamageToEnemyHeroes, 25);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        game.Wait(Player.EndMatchResults(new EndMatchRequestData
        {
            victory = true, korvuID = korvu, opponentName = "Master", opponentKorvuId = 10_001,
        }));
    }

    /// <summary>Advances the server's clock, and lets the game read it.</summary>
    void AdvanceTime(TimeSpan time)
    {
        server.Time.Now += time;
        game.Wait(ServerService.Server.ReadServerTime());
    }

    void OpenChest(int korvu)
    {
        var chests =
            Panels.GetPanel(Hub_UIPanelIds.MainMenu).Object.GetInChildren<ChestOpeningManager>(includeInactive: true)!;
        chests.RefreshChests(korvu);
        var slot = (UI_MainMenu_2DChestItem)chests.all2DChestItems[0];
        var chest = slot.currentChest!;
        slot.OnChestSelected();
        var panel = Panels.GetPanel<PNL_ChestUnlockPanel>();
        game.PlayUntil(() => panel.CurrentState == UIPanel.PanelOnState, Speed);
        Assert.Equal(PNL_ChestUnlockPanel.ChestUnlockPanelContext.StartUnlocking, panel.currentContext);
        panel.OnPrimaryButtonPressed();
        game.PlayUntil(() => chest.unlockTimer != default
            && panel.currentContext == PNL_ChestUnlockPanel.ChestUnlockPanelContext.Unlocking);
        // The button is disabled for a moment. Otherwise a double click would also pay for opening the chest
        // immediately.
        Assert.False(panel.primaryButton.Interactable);
        game.PlayUntil(() => panel.primaryButton.Interactable);

        AdvanceTime(TimeSpan.FromSeconds(chest.timeToOpen + 1));
        game.PlayUntil(() => slot.lockState == UI_MainMenu_2DChestItem.LockState.Unlocked, Speed);
        panel.UI_ClosePopup_Cancel();
        slot.OnChestSelected();
        game.OpenRewards();
        Assert.DoesNotContain(chest, Player.GetTrackedChests(korvu)!.allChests);
    }

    /// <summary>Completes and claims quests until the experience from them gives a new level.</summary>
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
            while (!hasNewLevel && panel.Object.AllInChildren<UI_Quest_DisplayItem>()
                .FirstOrDefault(static item =>
                    item is { isCompleted: true, canBeClaimed: true, assignedTrackData.claimed: false }) is { } quest)
                hasNewLevel = ClaimQuest(panel, quest);
            // The next day begins while the page is open.
            var today = panel.dailyQuestGroups.trackedQuests.iteration;
            AdvanceTime(TimeSpan.FromDays(1));
            game.PlayUntil(() => panel.dailyQuestGroups.trackedQuests.iteration > today, Speed);
            FSM_Hub.FSM.ChangeState("MainMenu");
        }
    }

    /// <summary>Claims a quest. Returns whether the player has reached a new level.</summary>
    bool ClaimQuest(PNL_Quests panel, UI_Quest_DisplayItem quest)
    {
        var questData = quest.assignedTrackData!.playfabQuestData!;
        var (money, before) = (ServerService.User.Currency.Zozove, Player.userCoreData.playerExperienceData);
        var listedQuests = GetListedQuests();
        quest.ClaimReward();
        game.PlayUntil(() =>
            QuestsService.instance.GetTrackData().allQuests[(QuestTypes)questData.questType].allActiveQuests[questData.trackedStat].claimed
            && !Panels.PanelIsActive(General_UIPanelIds.WaitForServer) && HasReceivedReward(), Speed);
        var now = Player.userCoreData.playerExperienceData;
        if (now.playerLevel == before.playerLevel)
            return false;
        // The open page also reads the player's data, and may receive the new level before the answer to the claim.
        game.PlayUntil(() => panel.levelUpUI.Object.IsActive, Speed);
        var rewards = Panels.GetPanel<PNL_RewardOpening>();
        game.PlayUntil(() =>
        {
            if (rewards.Object.IsActive && rewards.rewardScroller.canUpdateScales)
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
        // The quests must not move. Otherwise a button that replaces a quest could appear where the player just claimed
        // one.
        Assert.Equal(listedQuests, GetListedQuests());
        return true;

        bool IsLevelUpVisible() => panel.levelUpUI.Object.IsActive
            && panel.levelUpUI.Object.GetInChildren<Graphic>() is not null;

        List<int> GetListedQuests() =>
            panel.dailyQuestGroups.scrollGroup.spawnedDisplayItems.ConvertAll(static item =>
                item.assignedTrackData!.playfabQuestData!.trackedStat);

        bool HasReceivedReward()
        {
            var now = Player.userCoreData.playerExperienceData;
            return ServerService.User.Currency.Zozove > money
                || (now.playerLevel, now.playerExperience) != (before.playerLevel, before.playerExperience);
        }
    }
}
