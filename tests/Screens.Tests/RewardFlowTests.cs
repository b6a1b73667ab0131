/*
 * Takes a new player through one long story on a headless game with a temporary server: choosing a
 * discipline, creating a deck, winning six matches, opening a chest and claiming quests until a
 * new level comes. The order matters, because each step builds on what the earlier ones left in
 * the player's data. Matches are reported instead of played, and waiting times pass by moving the
 * server's clock. Wait completes a server call, while PlayUntil runs frames until the screens have
 * caught up.
 */
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Screens.Quests;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Tests.Backend;

namespace Korvu.Screens.Tests;

public sealed class RewardFlowTests : IDisposable
{
    /// <summary>
    /// Passed to PlayUntil to get through animations faster. Waits that leave it out run at the
    /// default speed.
    /// </summary>
    const int GameSpeed = 5;

    readonly TemporaryServer server = new();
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
    public void A_player_who_wins_matches_gets_rewards_from_chests_and_quests()
    {
        var korvuId = game.WaitForKorvuCreationScreen();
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

    void CloseNews()
    {
        var news = Panels.GetPanel<PNL_CommunityMessage>();
        // The news opens by itself after the change to the main menu, so the test lets it open
        // completely before closing it.
        game.PlayUntil(() => news.CurrentState == UIPanel.PanelOnState, GameSpeed);
        news.Locked = false;
        news.UI_ClosePopup_Cancel();
        game.PlayUntil(() => !news.Object.IsActive && !Panels.PanelIsActive(Framework_UIPanelIds.Loading),
            GameSpeed);
    }

    void ReportVictory(int korvuId)
    {
        // The server notes the start before its clock moves on, so it sees a match of eight
        // minutes when the result arrives.
        game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.SetGameStartTime, _generatePlayStreamEvent: false));
        server.Clock.Now += TimeSpan.FromMinutes(8);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.GamesPlayed, 1);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.CardsPlayed, 15);
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.DamageToEnemyHeroes, 25);
        // The three updates above are sent together in one request, before the result of the
        // match.
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        const int computerKorvuId = 10_001;
        game.Wait(Player.EndMatchResults(new EndMatchRequestData
        {
            victory = true, korvuID = korvuId, opponentName = "Master", opponentKorvuId = computerKorvuId,
        }));
    }

    /// <summary>
    /// Moves the server's clock and then has the game ask for the new time. Without the second step
    /// the game would go on reckoning with the old time.
    /// </summary>
    void AdvanceTime(TimeSpan time)
    {
        server.Clock.Now += time;
        game.Wait(ServerService.Server.UpdateServerUTCTimeAsync());
    }

    void OpenChest(int korvuId)
    {
        var chestManager =
            Panels.GetPanel(Hub_UIPanelIds.MainMenu).Object.GetInChildren<ChestOpeningManager>(includeInactive: true)!;
        chestManager.RefreshChests(korvuId);
        var slot = (UI_MainMenu_2DChestItem)chestManager.all2DChestItems[0];
        // Kept from before the opening, so that the last assertion can look for this very chest
        // among the player's tracked chests.
        var chest = slot.currentChest!;
        slot.OnChestSelected();
        var unlockPanel = Panels.GetPanel<PNL_ChestUnlockPanel>();
        game.PlayUntil(() => unlockPanel.CurrentState == UIPanel.PanelOnState, GameSpeed);
        Assert.Equal(PNL_ChestUnlockPanel.ChestUnlockPanelContext.CanStartUnlocking, unlockPanel.currentContext);
        unlockPanel.OnPrimaryButtonPressed();
        // Waits for the timer as well as the panel, because the time that is skipped below counts
        // from the start of the unlocking.
        game.PlayUntil(() => chest.unlockTimer != default
            && unlockPanel.currentContext == PNL_ChestUnlockPanel.ChestUnlockPanelContext.Unlocking);
        // A double click on the button must not spend Zozove to open the chest before its time.
        Assert.False(unlockPanel.primaryButton.IsInteractable);
        game.PlayUntil(() => unlockPanel.primaryButton.IsInteractable);

        // One second more than needed keeps the test away from the exact limit: a chest that takes
        // 60 seconds gets 61.
        AdvanceTime(TimeSpan.FromSeconds(chest.timeToOpen + 1));
        game.PlayUntil(() => slot.lockState == UI_MainMenu_2DChestItem.LockState.Unlocked, GameSpeed);
        unlockPanel.UI_ClosePopup_Cancel();
        // The same click that showed the unlock panel before now opens the chest, because the slot
        // is unlocked.
        slot.OnChestSelected();
        game.FlipAndCloseRewards();
        Assert.DoesNotContain(chest, Player.GetTrackedChests(korvuId)!.allChests);
    }

    /// <summary>
    /// Completes and claims quests day by day until a claim brings a new level. Each pass raises
    /// the tracked stats, claims on the quest page, moves on by a day and waits for new daily
    /// quests. It ends in the main menu, so that the next pass enters the quest page afresh.
    /// </summary>
    void ClaimQuestsUntilLevelUp()
    {
        var panel = Panels.GetPanel<PNL_Quests>();
        // The flag is checked between passes, so the daily quests also have to renew themselves on
        // the day of the level-up.
        for (var (day, hasNewLevel) = (0, false); !hasNewLevel; day++)
        {
            Assert.True(day < 10, "Ten days of quests bring no level.");
            // Several groups can have a quest for the same stat. Distinct keeps such a stat from
            // being raised more than once a day.
            var trackedStats = QuestsService.instance.GetTrackData().allQuests.Values
                .SelectMany(static quests => quests.allActiveQuests.Keys).Distinct();
            foreach (var trackedStat in trackedStats)
                QuestsService.instance.UpdateQuestData(trackedStat, 20);
            game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
            FSM_Hub.FSM.ChangeState("Quests");
            // Looks the items up again after each claim, because a claim changes which of them
            // still qualify. The loop ends when none is left or a level has been reached.
            while (!hasNewLevel && panel.Object.GetAllInChildren<UI_Quest_DisplayItem>()
                .FirstOrDefault(static item =>
                    item is { isCompleted: true, canBeClaimed: true, assignedTrackData.claimed: false }) is { } quest)
                hasNewLevel = ClaimQuest(panel, quest);
            // Read before the clock moves. Read afterwards, it could already include the renewal,
            // and the wait would be for yet another one.
            var renewalCountBefore = panel.dailyQuestGroups.trackedQuests.iteration;
            AdvanceTime(TimeSpan.FromDays(1));
            game.PlayUntil(() => panel.dailyQuestGroups.trackedQuests.iteration > renewalCountBefore, GameSpeed);
            FSM_Hub.FSM.ChangeState("MainMenu");
        }
    }

    /// <summary>Returns whether the player has reached a new level.</summary>
    bool ClaimQuest(PNL_Quests panel, UI_Quest_DisplayItem quest)
    {
        var questData = quest.assignedTrackData!.playfabQuestData!;
        // HasReceivedReward compares with these values, so they must be read before the claim.
        var zozoveBefore = ServerService.User.Currency.Zozove;
        var experienceBefore = Player.userCoreData.playerExperienceData;
        var questOrder = GetQuestOrder();
        quest.ClaimReward();
        // The claimed flag, the end of the waiting panel and the reward need not come in the same
        // frame. The level is compared only after all three.
        game.PlayUntil(() =>
            QuestsService.instance.GetTrackData().allQuests[(QuestTypes)questData.questType]
                .allActiveQuests[questData.trackedStat].claimed
            && !Panels.PanelIsActive(General_UIPanelIds.WaitForServer) && HasReceivedReward(), GameSpeed);
        if (Player.userCoreData.playerExperienceData.playerLevel == experienceBefore.playerLevel)
            return false;
        game.PlayUntil(() => panel.levelUpUI.Object.IsActive, GameSpeed);
        var rewardPanel = Panels.GetPanel<PNL_RewardOpening>();
        // This condition also acts: whenever the rewards of a chest are ready, it closes them, and
        // it becomes true when the level-up screen is gone.
        game.PlayUntil(() =>
        {
            // A new level can bring a chest. canUpdateScales is true once all rewards have left that chest.
            if (rewardPanel.Object.IsActive && rewardPanel.rewardScroller.canUpdateScales)
            {
                Assert.True(IsLevelUpVisible());
                game.FlipAndCloseRewards();
                Assert.False(IsLevelUpVisible());
            }
            return !panel.levelUpUI.Object.IsActive;
        }, GameSpeed);
        // A click that was meant for the level-up panel must not reach the page behind it.
        Assert.True(panel.raycastBlocker.IsActive);
        game.PlayUntil(() => !panel.raycastBlocker.IsActive, GameSpeed);
        // If the quests changed places, a double click on one quest could also hit another one.
        Assert.Equal(questOrder, GetQuestOrder());
        return true;

        // When the rewards of a chest are closed, the level-up screen stays active for a moment, but shows nothing.
        bool IsLevelUpVisible() => panel.levelUpUI.Object.IsActive
            && panel.levelUpUI.Object.GetInChildren<Graphic>() is not null;

        // The tracked stats in display order stand for the quests, so two equal lists mean that no
        // quest has moved.
        List<int> GetQuestOrder() =>
            panel.dailyQuestGroups.scrollGroup.spawnedDisplayItems.ConvertAll(static item =>
                item.assignedTrackData!.playfabQuestData!.trackedStat);

        // A quest may pay in Zozove or experience, so one change is enough. The level is compared
        // too, in case the experience is the same number before and after a level-up.
        bool HasReceivedReward()
        {
            var experience = Player.userCoreData.playerExperienceData;
            return ServerService.User.Currency.Zozove > zozoveBefore
                || experience.playerLevel != experienceBefore.playerLevel
                || experience.playerExperience != experienceBefore.playerExperience;
        }
    }
}
