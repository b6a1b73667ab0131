/*
 * Opens the main menu and, on the first opening of a session, runs the checks that must come
 * before it. State_MainMenu_OnEnter starts CheckFirstTimeLoad, which works behind the loading
 * panel and then takes one of three ways: Korvu creation for an unfinished Korvu, a stop for an
 * early tutorial checkpoint, or the unlocked menu with its prompts. MenuIsReady turns true only on
 * the last of these. The static flags outlive a single visit to the menu and are cleared by
 * ResetMainMenu when the hub's state machine is built.
 */
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Armoury;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Screens.Results;
using Korvu.Game.Screens.Status;
using Korvu.Game.Tutorial;
using PanelIds = Korvu.Game.UI.Hub_UIPanelIds;

namespace Korvu.Game.Screens.Flow;

static partial class FSM_Hub
{
    /// <summary>While this is false, the main menu calls <see cref="FirstTimeLoad"/> when it opens.</summary>
    public static bool menuOpenedThisSession;

    /// <summary>Whether the player can sign in to this account on other devices.</summary>
    public static bool accountLinked;

    /// <summary>
    /// A pending request to offer account linking. CheckFirstTimeLoad clears it when it makes the
    /// offer and leaves it set while the offer has to wait.
    /// </summary>
    public static bool promptAccountLinking;

    static bool hasCheckedForFirstKorvu;
    /// <summary>
    /// Null until a prompt has been shown. Null equals no match count, so it does not hold back the
    /// first prompt.
    /// </summary>
    static int? matchCountAtLastPrompt;

    public static bool MenuIsReady { get; private set; }

    /// <summary>True after a won match, until the player opens another screen.</summary>
    public static bool HasJustWon { get; set; }

    static int PlayedMatchCount => ServerService.User.UserPlayerData.userCoreData.playerStatsData.gamesPlayed;

    /// <summary>
    /// Allows one prompt per played match, and none straight after a win. If a prompt was marked at
    /// 12 played matches, the next may come once the count is 13.
    /// </summary>
    public static bool MayShowNextPrompt => !HasJustWon && matchCountAtLastPrompt != PlayedMatchCount;

    public static void MarkPromptShown() => matchCountAtLastPrompt = PlayedMatchCount;

    /// <summary>
    /// Static fields keep their values when the state machine is built again in the same process,
    /// so they are cleared by hand here.
    /// </summary>
    static void ResetMainMenu()
    {
        MenuIsReady = menuOpenedThisSession = accountLinked = promptAccountLinking =
            hasCheckedForFirstKorvu = HasJustWon = false;
        matchCountAtLastPrompt = null;
    }

    public static async Task DisplayCommunityMessage()
    {
        var server = ServerService.Server;
        var reply = await server.DataChangeTracker.TrackChange(() => server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.GetCommunityMessage, _generatePlayStreamEvent: false));
        if (ServerFunction.Parse<CommunityMessageData>(reply) is not { } message)
        {
            // The server may have granted the message's rewards even if its answer is lost.
            await ServerService.CatchConnectionLoss(ServerService.User.FetchInventory());
            return;
        }
        // The start time is included and the end time is not. A message that is inactive or
        // outside this period returns here, before its rewards are processed.
        if (!message.messageActive || ServerService.Now < message.startTime || ServerService.Now >= message.endTime)
            return;
        RewardService.instance.ProcessAllRewards(message.unlockRewards);
        var popup = uiPanelService.GetPanel<PNL_CommunityMessage>();
        // The loading screen may still be open and would cover the message.
        uiPanelService.Hide(Framework_UIPanelIds.Loading);
        // A locked panel cannot be hidden, so the message stays open when CheckFirstTimeLoad later
        // shows the main menu's panel set on its own.
        popup.LockPopupWhenShown();
        popup.ShowMessage(message);
    }

    /// <summary>True at most once per run, so that the player can use the menus even if the creation fails.</summary>
    static bool MustCreateFirstKorvu()
    {
        // The flag stays false until the tutorial is complete, so a player who finishes the
        // tutorial during this run still gets the check.
        if (hasCheckedForFirstKorvu || !FTUEService.HasCompletedFTUE)
            return false;
        hasCheckedForFirstKorvu = true;
        return KorvuService.instance.NumOwnedActiveKorvus == 0;
    }

    static void State_MainMenu_OnEnter()
    {
        if (MustCreateFirstKorvu())
        {
            // The first load is not started on this path. It happens when the player next enters
            // the main menu, because menuOpenedThisSession is left as it was.
            FSM.ChangeState("KavomariCreation");
            return;
        }
        MenuIsReady = false;
        uiPanelService.ShowPanelSetOnly(mainMenuSet);
        // The state is entered without waiting for the load, so the player may be elsewhere when
        // it ends. CheckFirstTimeLoad therefore checks the state again before it opens the menu.
        CheckFirstTimeLoad().Forget();
    }

    static async Task CheckFirstTimeLoad()
    {
        List<int> unfinishedKorvuIds = [];
        try
        {
            if (!menuOpenedThisSession)
            {
                uiPanelService.Show(Framework_UIPanelIds.Loading);
                World.Current.Canvases.PaintsAsync = World.Current.MainThread.IsGameLoading = true;
                unfinishedKorvuIds = await FirstTimeLoad();
                await World.Current.Canvases.WaitUntilPainted();
                await WaitForPictures();
            }
            if (!FTUEService.HasCompletedFTUE)
                await World.Current.MainThread.Delay(seconds: 1);
        }
        finally
        {
            // Reset in the finally block so that a failed load cannot leave the loading panel
            // open. FSM_Loading also depends on it: while IsGameLoading is true, it leaves
            // PaintsAsync for this line to clear.
            World.Current.Canvases.PaintsAsync = World.Current.MainThread.IsGameLoading = false;
            uiPanelService.Hide(Framework_UIPanelIds.Loading);
        }
        if (unfinishedKorvuIds.Count > 0)
            FixFirstBrokenKorvus(unfinishedKorvuIds);
        const int mainMenuCheckpoint = 3;
        // Checkpoint 2 stops here and leaves MenuIsReady false, while checkpoint 3 goes on to open
        // the menu.
        if (unfinishedKorvuIds.Count > 0 || FTUEService.CheckCurrentCheckpoint() < mainMenuCheckpoint)
        {
            // The flag is still true when the player comes from the tutorial match. It is cleared
            // below, so later visits to the menu do not show the overlay again for the same match.
            if (FTUEService.inBattle)
                ShowTutorialOverlay();
            FTUEService.inBattle = false;
            return;
        }
        // The player may have opened another screen while the menu was loading.
        if (!FSM.StateActive || !FSM.IsInState("MainMenu"))
            return;
        uiPanelService.ShowPanelSetOnly(mainMenuSet);
        OnMenuChanged?.Invoke(PNL_NavBar.State.MainMenu);
        uiPanelService.GetPanel(PanelIds.MainMenu).Locked = false;
        MenuIsReady = true;
        KorvuLog.Log("The main menu stands");
        PaintOtherScreens().Forget();
        if (!FTUEService.HasCompletedFTUE)
            ShowTutorialOverlay();
        if (AIMastersService.instance.ShouldShowTorvyksFavourPanel()
            && uiPanelService.IsDefined(PanelIds.TorviksFavourReward))
            uiPanelService.GetPopup(PanelIds.TorviksFavourReward).ShowPopup();
        // If one of these conditions fails, promptAccountLinking keeps its value and the offer is
        // tried again at a later opening of the menu.
        if (!promptAccountLinking || !MayShowNextPrompt || !Service.Get<MatchmakingService>().IsMatchmakingAvailable)
            return;
        promptAccountLinking = false;
        // When TryOfferLinking returns false, the request is used up but no prompt is marked, so
        // another prompt may still appear for the same match count.
        if (uiPanelService.GetPanel<PNL_AccountLinking>().TryOfferLinking())
            MarkPromptShown();
    }

    static async Task WaitForPictures()
    {
        var world = World.Current;
        // Waits for at most 60 times 0.05 seconds, about 3 seconds in all. It ends early when the
        // pictures are ready or when the loading panel has closed, as DisplayCommunityMessage may
        // cause.
        for (var i = 0; i < 60 && uiPanelService.PanelIsActive(Framework_UIPanelIds.Loading)
            && !IHasLoadingState.AreAllReady(world); i++)
            await world.MainThread.Delay(seconds: 0.05);
    }

    static async Task PaintOtherScreens()
    {
        var world = World.Current;
        // This wait has no limit, unlike WaitForPictures, because the menu is already usable. It
        // lets the pictures in view finish before hidden screens are painted.
        while (!IHasLoadingState.AreAllReady(world))
            await world.MainThread.Delay(seconds: 0.1);
        PanelID[] hiddenPanelIds = [PanelIds.Quests, PanelIds.Shop, PanelIds.Armory, PanelIds.Armory_CardsOverlay,
            PanelIds.DeckSelection, PanelIds.Kavomari, PanelIds.RewardOpeningPopup];
        foreach (var panelId in hiddenPanelIds)
        {
            // GetPanel may create the panel, which can take most of a frame.
            await world.MainThread.NextFrame();
            world.Canvases.PaintAhead(uiPanelService.GetPanel(panelId).Object);
        }
        uiPanelService.GetPanel<PNL_Armory_CardsOverlay>().PrepareFirstPageWhileHidden();
    }

    /// <summary>Returns the ids of the Korvu that the player has not finished creating.</summary>
    static async Task<List<int>> FirstTimeLoad()
    {
        KorvuLog.Log("Checking for first load");
        // Set before the first await, so that entering the menu again during the load does not
        // start a second one. It is taken back below if the server's answer cannot be read, and
        // the next opening then tries again.
        menuOpenedThisSession = true;
        if (!FTUEService.HasCompletedFTUE)
            return [];
        if (ServerService.User.UserData.DisplayName.Length == 0)
            await ServerService.User.UpdateUserDisplayName("Pupil");
        // CheckUserData would count a match without a report as lost.
        await ServerService.User.UserPlayerData.ResendUnconfirmedMatchReport();
        // Started here but awaited only after the community message, so the two server calls
        // overlap instead of adding up their waiting times.
        var userDataCall = ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.CheckUserData, _generatePlayStreamEvent: false);
        await DisplayCommunityMessage();
        var reply = await userDataCall;
        if (ServerFunction.Parse<BrokenInternetData>(reply) is not { } userData)
        {
            menuOpenedThisSession = false;
            return [];
        }
        if (userData.disconnectedDuringGame)
        {
            // CheckUserData has counted the interrupted match as lost, so the player's data has changed.
            if (!await ServerService.TryRefreshPlayerData())
                NoInternetHandler.NotifyOfNoInternet();
            var playerData = ServerService.User.UserPlayerData;
            // The defeat is marked before the popup opens, so the player is told about it once
            // even if the menu loads again.
            if (!playerData.IsDefeatShown)
            {
                playerData.MarkDefeatAsShown();
                var popup = uiPanelService.GetPanel<PNL_AppInterruptionsPopup>();
                popup.LockPopupWhenShown();
                popup.Show(AppInterruptionPopupType.DisconnectedDuringGame);
            }
        }
        accountLinked = userData.accountLinked;
        return userData.unfinishedKorvuCreation;
    }

    static void FixFirstBrokenKorvus(List<int> korvuIds)
    {
        KorvuLog.Log(string.Concat(korvuIds.Select(id => $"{id}, ")));
        var creation = uiPanelService.GetPanel<PNL_KavomariCreation>();
        // Only the first unfinished Korvu is opened, and the caller makes sure that the list is
        // not empty. The discipline is -1 if the inventory has no such Korvu. Setup comes before
        // the state change because entering KavomariCreation only shows the panel and does not
        // tell it which Korvu to use.
        creation.Setup(_callback: null, korvuIds[0],
            KorvuService.instance.GetFullKorvuItemFromInventory(korvuIds[0])?.playfabData.diciplineID ?? -1);
        FSM.ChangeState("KavomariCreation");
    }

    static void ShowTutorialOverlay()
    {
        if (uiPanelService.IsDefined(General_UIPanelIds.FTUEOverlays))
            uiPanelService.Show(General_UIPanelIds.FTUEOverlays);
    }
}
