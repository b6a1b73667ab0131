/*
 * Runs the quest screen: it lists the daily and weekly quests, keeps their timers and the balance
 * current, and claims rewards. `Template` builds the objects once, `OnTurnOn` fills them and
 * subscribes to the events that refresh them, and `OnTurnOff` unsubscribes. `ShowQuests` draws
 * from the data that `QuestsService` holds, while `UpdateQuestGroups` also fetches it from the
 * server. A claim goes through `ClaimReward`, and if it brings a new level, `ShowLevelUp` blocks
 * input until the player has closed the level-up screen.
 */
using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Results;
using Korvu.UI;
using Quorvell.Events;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;
using static Korvu.Records.Backend.PlayfabDataClasses.UserCoreData;

namespace Korvu.Game.Screens.Quests;

/// <summary>Shows the daily and weekly quests as kites.</summary>
public sealed class PNL_Quests : UIPanel
{
    const float UnblockDelaySeconds = 0.8f;

    public UI_Quest_Group dailyQuestGroups = null!, weeklyQuestGroups = null!;
    public UI_LevelUp levelUpUI = null!;
    public SceneObject raycastBlocker = null!;
    public UI_PlayerInfo xpUI = null!;

    KorvuPicture korvuPicture = null!;
    UILocLabelTextMesh zozoveText = null!;

    /// <summary>Blocks challenges from friends while the rewards of a new level are shown.</summary>
    GameBusyToken? busyToken;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Quests>(Hub_UIPanelIds.Quests, static panel =>
        {
            var sky = panel.Object.AddPainting(new QuestSky());
            sky.Area.Fill(left: -60, right: -60);
            // Quests cover the player's Korvu, so the Korvu is added first.
            panel.korvuPicture = panel.Object.AddKorvu();
            panel.korvuPicture.Area.Place(new(0, 1), new(945, -8), new(440, 262), new(0.5f, 1));
            panel.dailyQuestGroups = UI_Quest_Group.AddTo(panel.Object, left: 56, new(990, 186), Palette.Rose);
            panel.weeklyQuestGroups = UI_Quest_Group.AddTo(panel.Object, left: 1140, new(730, 178), Palette.Blue);
            AddQuestExchangeHint(panel.Object);
            var titleBoard = panel.Object.AddWoodBoard(Palette.Lacquer, hasRivets: true);
            titleBoard.Area.Place(new(0, 1), new(140, -16), new(320, 100));
            titleBoard.Object.AddLabel(LocIDs.Quests_Title, TextStyle.Title)
                .Area.Fill(left: 26, bottom: 6, right: 26, top: 6);
            var experienceArea = panel.Object.AddArea("Experience").Place(new(0, 1), new(480, -4), new(560, 170));
            experienceArea.Object.LocalScale = new(0.62f);
            panel.xpUI = experienceArea.Object.AddLevelAndExperience();
            panel.xpUI.isPostBattle = false;
            panel.xpUI.playerNameText.Object.SetActive(false);
            panel.xpUI.lvlIncrementText.Get<TextMesh>()!.FontSize = 48;
            panel.zozoveText = panel.Object.AddBalance(Skia.DrawCoin);
            panel.zozoveText.ParentArea.Place(Vector2.One, new(-36, -20), new(250, 76));
            var backButton = panel.Object.AddIconButton("return-arrow", Tone.Plum, panel.ExitPanel)
                .WithShortcut(Engine.Inputs.Key.Escape);
            backButton.Area.Place(new(0, 1), new(24, -16), backButton.Area.SizeDelta);
            var blocker = panel.Object.AddArea("Blocker");
            blocker.Fill(left: -60, right: -60);
            // The image is invisible but still catches clicks, so they do not reach the quests
            // behind it.
            blocker.Object.Add<Image>(static image => image.Color = Color.Clear);
            // Blocks keys as well, because Escape would close the screen.
            blocker.Object.Add<FocusScope>();
            panel.raycastBlocker = blocker.Object;
            // Added after the blocker, so that it lies above it and can still be clicked.
            panel.levelUpUI = UI_LevelUp.AddTo(panel.Object);
        });

    static void AddQuestExchangeHint(SceneObject screen)
    {
        var paper = screen.AddPaper();
        paper.Area.Place(new(0, 1), new(1106, -20), new(470, 92));
        paper.Object.AddIcon("cycle").Area.Place(new(0, 0.5f), new(16, 0), new(44));
        paper.Object.AddLabel(LocIDs.Quests_Exchange, TextStyle.Body with { Size = 30 }, TextAlignment.Left)
            .Area.Fill(left: 74, bottom: 4, right: 14, top: 4);
    }

    /// <summary>
    /// Looked up anew on each access, because fetching the player data can change what it returns.
    /// </summary>
    static PlayerExperienceData Experience => ServerService.User.UserPlayerData.userCoreData.playerExperienceData;

    /// <summary>
    /// Shows the known quests at once and again after both requests have finished. Without a
    /// server, the first display is all there is.
    /// </summary>
    public async Task UpdateQuestGroups()
    {
        ShowQuests();
        if (!ServerService.Ready)
            return;
        await ServerService.CatchConnectionLoss(Task.WhenAll(ServerService.User.FetchPlayerData(),
            ServerService.User.UserPlayerData.GetQuestData()));
        // The player may have left the screen during the requests, so the panel can be destroyed
        // or inactive by now.
        if (this.IsAlive() && Object.IsActive)
            ShowQuests();
    }

    public void UpdateTimers()
    {
        dailyQuestGroups.UpdateTimer();
        weeklyQuestGroups.UpdateTimer();
    }

    public void ExitPanel()
    {
        // The groups remember the order of their quests while the screen is open. It is forgotten
        // here, before the state changes.
        dailyQuestGroups.scrollGroup.ForgetQuestOrder();
        weeklyQuestGroups.scrollGroup.ForgetQuestOrder();
        FSM_Hub.FSM.ChangeState("MainMenu");
        EventManager.Fire(this, new Au_Out());
    }

    /// <summary>
    /// Claims the reward on the server first and updates the screen only after that has succeeded.
    /// The quest item can disappear while the call runs, so it is checked again before each use.
    /// </summary>
    public async Task ClaimReward(TrackedQuestData quest, UI_Quest_DisplayItem item)
    {
        // A copy is needed, because the old level and experience are compared with the new ones
        // after the fetch.
        var oldExperience = new PlayerExperienceData(Experience);
        var claim = await ServerCall.Try(async () =>
        {
            // The claim must come before the fetch, which then brings the experience and quests
            // that result from it.
            var rewardsForNewLevel = await ServerService.User.UserPlayerData.ClaimQuestReward(quest);
            await ServerService.CatchConnectionLoss(ServerService.User.FetchPlayerData());
            return rewardsForNewLevel;
        });
        if (!claim.Succeeded || !this.IsAlive())
            return;
        var newExperience = new PlayerExperienceData(Experience);
        // The claim returns rewards only for a new level. For null, the level-up screen is
        // skipped.
        if (claim.Value is { } levelUpRewards)
            ShowLevelUp(oldExperience.playerLevel, newExperience.playerLevel, levelUpRewards);
        World.Audio.Play("Claim_Reward");
        // Tuples compare the level first: level 3 with 10 experience is more than level 2 with 90.
        // A reward that leaves both values unchanged does not move the bar.
        if ((newExperience.playerLevel, newExperience.playerExperience)
            .CompareTo((oldExperience.playerLevel, oldExperience.playerExperience)) > 0)
        {
            xpUI.SetExperienceBar(oldExperience, newExperience);
            User.OnAllPlayfabDataSet?.Invoke();
        }
        var questData = quest.playfabQuestData!;
        if (questData.questReward.rewardType == (int)RewardTypes.Zozove && item.IsAlive())
            StartRoutine(item.coinFlight.Fly(zozoveText.ParentArea.Object, count: 8));
        // Quests are stored by the statistic they track. If one with the same statistic is still
        // active, the item is updated in place. Otherwise the list has changed, and the groups are
        // refreshed.
        var activeQuests =
            QuestsService.instance.GetTrackData().allQuests[(QuestTypes)questData.questType].allActiveQuests;
        if (activeQuests.TryGetValue(questData.trackedStat, out var updatedQuest) && item.IsAlive())
            item.SetupAfterClaim(updatedQuest);
        else
            await UpdateQuestGroups();
    }

    protected override void OnEnable()
    {
        raycastBlocker.SetActive(false);
        EventManager.Fire(this, new Au_OpenPNLQuests());
    }

    protected override void OnTurnOn()
    {
        // Runs up to its first wait before it returns, so the groups are already filled when they
        // scroll to the top.
        UpdateQuestGroups().Forget();
        dailyQuestGroups.scrollGroup.ScrollToTop();
        weeklyQuestGroups.scrollGroup.ScrollToTop();
        // Removing a handler that is not there does nothing. Doing so before adding it keeps a
        // single subscription even if the panel is turned on twice in a row.
        GlobalTickerService.OnTick -= UpdateTimers;
        GlobalTickerService.OnTick += UpdateTimers;
        QuestsService.OnQuestsRenewed -= ShowQuests;
        QuestsService.OnQuestsRenewed += ShowQuests;
        ShowZozove();
        ServerService.User.Currency.OnZozoveUpdated -= ShowZozove;
        ServerService.User.Currency.OnZozoveUpdated += ShowZozove;
    }

    protected override void OnTurnOff()
    {
        GlobalTickerService.OnTick -= UpdateTimers;
        QuestsService.OnQuestsRenewed -= ShowQuests;
        ServerService.User.Currency.OnZozoveUpdated -= ShowZozove;
        // The navigation bar must not stay blocked if the panel is closed during the level-up screen.
        if (raycastBlocker.IsActiveSelf)
            BlockInput(isBlocked: false);
    }

    /// <summary>Also shows or hides the level-up screen.</summary>
    void BlockInput(bool isBlocked)
    {
        // The old token is released before a new one is made, so repeated calls never hold more
        // than one.
        busyToken?.Release();
        busyToken = isBlocked ? GameBusyToken.Create() : null;
        UIPanelService.GetPanel<PNL_NavBar>().SetOverlayBlockerActive(isBlocked);
        levelUpUI.Object.SetActive(isBlocked);
        raycastBlocker.SetActive(isBlocked);
    }

    void ShowZozove() => zozoveText.SetTextDirectly(LocManager.FormatNumber(ServerService.User.Currency.Zozove));

    void ShowLevelUp(int oldLevel, int newLevel, RewardUnlockData rewards)
    {
        // Also activates the level-up screen, so it comes before `Show`.
        BlockInput(isBlocked: true);
        levelUpUI.Show(oldLevel, newLevel, rewards, () =>
        {
            // Hides just the level-up screen. The blocker, the navigation bar and the busy token
            // stay as they are until the delay is over, and `OnTurnOff` clears them if the panel
            // closes before that.
            levelUpUI.Object.SetActive(false);
            StartRoutine(UnblockInputAfterDelay());
            // Claiming these rewards may have made progress in another quest.
            ShowQuests();
            User.OnPlayfabPlayerDataSet?.Invoke();
        });
    }

    /// <summary>A late click on the level-up screen must not claim a quest.</summary>
    IEnumerator UnblockInputAfterDelay()
    {
        yield return Wait.Seconds(UnblockDelaySeconds);
        BlockInput(isBlocked: false);
    }

    /// <summary>
    /// Redraws both groups from local data, without a request. It also serves as the handler for
    /// renewed quests.
    /// </summary>
    void ShowQuests()
    {
        var quests = QuestsService.instance.GetTrackData().allQuests;
        dailyQuestGroups.Setup(QuestTypes.Daily, quests[QuestTypes.Daily]);
        weeklyQuestGroups.Setup(QuestTypes.Weekly, quests[QuestTypes.Weekly]);
        // One reward waiting in either group is enough to make the Korvu cheer.
        korvuPicture.Show(KorvuService.instance.CurrentKorvuAppearance,
            quests.Values.Any(static group => group.allActiveQuests.Values.Any(HasUnclaimedReward))
                ? Pose.Cheering : Pose.Greeting);

        // 3 of 3 counts while unclaimed, 14 of 20 does not, and neither does a finished quest
        // whose reward was claimed.
        static bool HasUnclaimedReward(TrackedQuestData quest) =>
            !quest.claimed && quest.currentAmount >= quest.playfabQuestData!.requiredAmount;
    }
}
