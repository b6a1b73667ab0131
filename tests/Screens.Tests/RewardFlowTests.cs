using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Screens.Quests;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Tests.Backend;

namespace Korvu.Screens.Tests;

/// <summary>Follows rewards from a match to the player through all screens, with the real server behind them.</summary>
public sealed class RewardFlowTests : IDisposable
{
    const int Hurry = 5;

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
        game.Play(ServerService.User.DisciplineSelection(new()
        {
            korvuID = korvu, disciplineID = (int)DisciplineEnum.Raderidaz,
        }));
        game.Play(CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(korvu, addCards: true)));
        FSM_Hub.FSM.ChangeState("MainMenu");
        ReadNews();
        for (var match = 0; match < 6; match++)
            Win(korvu);
        OpenChest(korvu);
        ClaimQuestsUntilLevelUp();
    }

    /// <summary>News from the developers comes before everything else.</summary>
    void ReadNews()
    {
        var news = Panels.GetPanel<PNL_CommunityMessage>();
        game.PlayUntil(() => news.CurrentState == UIPanel.PanelOnState, Hurry);
        news.Locked = false;
        news.UI_ClosePopup_Cancel();
        game.PlayUntil(() => !news.Object.IsActive && !Panels.PanelIsActive(Framework_UIPanelIds.Loading), Hurry);
    }

    void Win(int korvu)
    {
        game.Play(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, false));
        server.Time.Now += TimeSpan.FromMinutes(8);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.CardsPlayed, 15);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.DamageToEnemyHeroes, 25);
        game.Play(QuestsService.instance.SendUpdatedTrackedQuestData());
        game.Play(Player.EndMatchResults(new EndMatchRequestData
        {
            victory = true, korvuID = korvu, opponentName = "Master", opponentKorvuId = 10_001,
        }));
    }

    /// <summary>Moves the server's clock and lets the game notice it.</summary>
    void Pass(TimeSpan time)
    {
        server.Time.Now += time;
        game.Play(ServerService.Server.ReadServerTime());
    }

    void OpenChest(int korvu)
    {
        var shelf =
            Panels.GetPanel(Hub_UIPanelIds.MainMenu).Object.GetInChildren<ChestOpeningManager>(includeInactive: true)!;
        shelf.RefreshChests(korvu);
        var slot = (UI_MainMenu_2DChestItem)shelf.all2DChestItems[0];
        var chest = slot.currentChest!;
        slot.OnChestSelected();
        var panel = Panels.GetPanel<PNL_ChestUnlockPanel>();
        game.PlayUntil(() => panel.CurrentState == UIPanel.PanelOnState, Hurry);
        Assert.Equal(PNL_ChestUnlockPanel.ChestUnlockPanelContext.StartUnlocking, panel.currentContext);
        panel.OnPrimaryButtonPressed();
        game.PlayUntil(() => chest.unlockTimer != default
            && panel.currentContext == PNL_ChestUnlockPanel.ChestUnlockPanelContext.Unlocking);
        // A double click does not pay for opening the chest at once, but a deliberate click does.
        Assert.False(panel.primaryButton.Interactable);
        game.PlayUntil(() => panel.primaryButton.Interactable);

        Pass(TimeSpan.FromSeconds(chest.timeToOpen + 1));
        game.PlayUntil(() => slot.lockState == UI_MainMenu_2DChestItem.LockState.Unlocked, Hurry);
        panel.UI_ClosePopup_Cancel();
        slot.OnChestSelected();
        game.SeeRewards();
        Assert.DoesNotContain(chest, Player.GetTrackedChests(korvu)!.allChests);
    }

    /// <summary>
    /// Quests give money and experience. Enough experience gives a level, which is celebrated before anything else can
    /// be touched.
    /// </summary>
    void ClaimQuestsUntilLevelUp()
    {
        var panel = Panels.GetPanel<PNL_Quests>();
        for (var (day, sawLevel) = (0, false); !sawLevel; day++)
        {
            Assert.True(day < 10, "Ten days of quests bring no level.");
            foreach (var statistic in QuestsService.instance.GetTrackData().allQuests.Values.SelectMany(static quests =>
                quests.allActiveQuests.Keys).Distinct())
                QuestsService.instance.UpdateQuestData(statistic, 20);
            game.Play(QuestsService.instance.SendUpdatedTrackedQuestData());
            FSM_Hub.FSM.ChangeState("Quests");
            while (!sawLevel && panel.Object.AllInChildren<UI_Quest_DisplayItem>()
                .FirstOrDefault(static item =>
                    item is { isCompleted: true, canBeClaimed: true, assignedTrackData.claimed: false }) is { } quest)
                sawLevel = Claim(panel, quest);
            // The day changes while the page is open.
            var today = panel.dailyQuestGroups.trackedQuests.iteration;
            Pass(TimeSpan.FromDays(1));
            game.PlayUntil(() => panel.dailyQuestGroups.trackedQuests.iteration > today, Hurry);
            FSM_Hub.FSM.ChangeState("MainMenu");
        }
    }

    /// <summary>Claims a quest and returns whether the player has reached a new level.</summary>
    bool Claim(PNL_Quests panel, UI_Quest_DisplayItem quest)
    {
        var goal = quest.assignedTrackData!.playfabQuestData!;
        var (money, before) = (ServerService.User.Currency.Zozove, Player.userCoreData.playerExperienceData);
        var places = Places();
        quest.ClaimReward();
        game.PlayUntil(() =>
            QuestsService.instance.GetTrackData().allQuests[(QuestTypes)goal.questType].allActiveQuests[goal.trackedStat].claimed
            && !Panels.PanelIsActive(General_UIPanelIds.WaitForServer) && HasEarned(), Hurry);
        var now = Player.userCoreData.playerExperienceData;
        if (now.playerLevel == before.playerLevel)
            return false;
        // A request of the open page may report the level before the answer to the claim does.
        game.PlayUntil(() => panel.levelUpUI.Object.IsActive, Hurry);
        var rewards = Panels.GetPanel<PNL_RewardOpening>();
        game.PlayUntil(() =>
        {
            if (rewards.Object.IsActive && rewards.rewardScroller.canUpdateScales)
            {
                Assert.True(IsCelebrated());
                game.SeeRewards();
                Assert.False(IsCelebrated());
            }
            return !panel.levelUpUI.Object.IsActive;
        }, Hurry);
        // A click that was meant for the celebration must not reach the page.
        Assert.True(panel.raycastBlocker.IsActive);
        game.PlayUntil(() => !panel.raycastBlocker.IsActive, Hurry);
        // No button that replaces a quest may stand where the next "Claim" button was.
        Assert.Equal(places, Places());
        return true;

        bool IsCelebrated() => panel.levelUpUI.Object.IsActive
            && panel.levelUpUI.Object.GetInChildren<Graphic>() is not null;

        List<int> Places() =>
            panel.dailyQuestGroups.scrollGroup.spawnedDisplayItems.ConvertAll(static item =>
                item.assignedTrackData!.playfabQuestData!.trackedStat);

        bool HasEarned()
        {
            var now = Player.userCoreData.playerExperienceData;
            return ServerService.User.Currency.Zozove > money
                || (now.playerLevel, now.playerExperience) != (before.playerLevel, before.playerExperience);
        }
    }
}
