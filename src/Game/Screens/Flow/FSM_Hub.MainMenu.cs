using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Armoury;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Screens.Results;
using Korvu.Game.Screens.Status;
using Korvu.Game.Tutorial;
using Panel = Korvu.Game.UI.Hub_UIPanelIds;

namespace Korvu.Game.Screens.Flow;

// Opens the main menu. When the menu opens for the first time after the start of the game, it asks the server whether
// there is a message for the player, an unfinished creature or an interrupted match.
static partial class FSM_Hub
{
    /// <summary>
    /// Whether the menu has been opened since the game started. After a lost connection or a change of the account, it
    /// counts as not opened, so that it asks the server again.
    /// </summary>
    public static bool menuOpenedThisSession;

    /// <summary>Whether the player's account has a login, so that it can be used on other devices.</summary>
    public static bool accountLinked;

    /// <summary>Whether the menu offers to link the account when it is opened next.</summary>
    public static bool promptAccountLinking;

    static bool hasCheckedFirstCreature;

    /// <summary>How many matches the player had finished when the menu last asked the player a question.</summary>
    static int matchesAtLastQuestion = -1;

    static int MatchesPlayed => ServerService.User.UserPlayerData.userCoreData.playerStatsData.gamesPlayed;

    /// <summary>Whether the main menu is completely loaded.</summary>
    public static bool MenuIsReady { get; private set; }

    /// <summary>The menu asks at most one question between two matches, and none right after a win.</summary>
    public static bool MayAskQuestion => !HasJustWon && matchesAtLastQuestion != MatchesPlayed;

    /// <summary>True after a won match, until the player opens another screen.</summary>
    public static bool HasJustWon { get; set; }

    public static void RememberQuestion() => matchesAtLastQuestion = MatchesPlayed;

    /// <summary>Shows the developers' current message, and grants the gift that comes with it.</summary>
    public static async Task DisplayCommunityMessage()
    {
        var server = ServerService.Server;
        var reply = await server.StaleReadGuard.RunChange(
            () => server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GetCommunityMessage, false));
        if (ServerFunction.Parse<CommunityMessageData>(reply) is not { } message)
        {
            // The server may have granted the gift even if its answer is lost, so the inventory is read again.
            await ServerService.AwaitRefresh(ServerService.User.FetchInventory());
            return;
        }
        if (!message.messageActive || ServerService.Now < message.startTime || ServerService.Now >= message.endTime)
            return;
        RewardService.instance.ProcessAllRewards(message.unlockRewards);
        var popup = uiPanelService.GetPanel<PNL_CommunityMessage>();
        // The message is shown even if the menu behind it is still loading.
        uiPanelService.Hide(Framework_UIPanelIds.Loading);
        popup.LockWhenShown();
        popup.ShowMessage(message);
    }

    /// <summary>
    /// Whether the player has to create a first creature. This is true at most once per run, so that the player can use
    /// the menus even if the creation failed.
    /// </summary>
    static bool NeedsFirstCreature()
    {
        if (hasCheckedFirstCreature || !FTUEService.HasCompletedFTUE)
            return false;
        hasCheckedFirstCreature = true;
        return KorvuService.instance.NumOwnedActiveKorvus == 0;
    }

    static void State_MainMenu_OnEnter()
    {
        if (NeedsFirstCreature())
        {
            FSM.ChangeState("KavomariCreation");
            return;
        }
        MenuIsReady = false;
        uiPanelService.ShowPanelSetOnly(mainMenuSet);
        CheckFirstTimeLoad().Forget();
    }

    static async Task CheckFirstTimeLoad()
    {
        List<int> unfinishedCreatureIds = [];
        try
        {
            if (!menuOpenedThisSession)
            {
                uiPanelService.Show(Framework_UIPanelIds.Loading);
                // The pictures of the menu are painted while the loading screen covers it.
                World.Current.Canvases.PaintsInBackground = World.Current.MainThread.IsLoading = true;
                unfinishedCreatureIds = await FirstTimeLoad();
                await World.Current.Canvases.WaitUntilPainted();
                await WaitForPictures();
            }
            if (!FTUEService.HasCompletedFTUE)
                await World.Current.MainThread.Delay(1);
        }
        finally
        {
            World.Current.Canvases.PaintsInBackground = World.Current.MainThread.IsLoading = false;
            uiPanelService.Hide(Framework_UIPanelIds.Loading);
        }
        if (unfinishedCreatureIds.Count > 0)
            FixFirstBrokenKorvus(unfinishedCreatureIds);
        if (unfinishedCreatureIds.Count > 0 || FTUEService.CheckCurrentCheckpoint() < 3)
        {
            if (FTUEService.inBattle)
                ShowTutorialOverlay();
            FTUEService.inBattle = false;
            return;
        }
        // The player may have opened another screen while the menu was loading.
        if (!FSM.StateActive || !FSM.IsInState("MainMenu"))
            return;
        uiPanelService.ShowPanelSetOnly(mainMenuSet);
        // Listeners may show popups, which come before the menu's own questions.
        OnMenuChanged?.Invoke(PNL_NavBar.State.MainMenu);
        uiPanelService.GetPanel(Panel.MainMenu).Locked = false;
        MenuIsReady = true;
        KorvuLog.Log("The main menu stands");
        PaintAhead().Forget();
        if (!FTUEService.HasCompletedFTUE)
            ShowTutorialOverlay();
        if (AIMastersService.instance.ShouldShowTorvyksFavourPanel()
            && uiPanelService.HasPanel(Panel.TorviksFavourReward))
            uiPanelService.GetPopup(Panel.TorviksFavourReward).ShowPopup();
        if (!promptAccountLinking || !MayAskQuestion || !Service.Get<MatchmakingService>().IsMatchmakingAvailable)
            return;
        promptAccountLinking = false;
        if (uiPanelService.GetPanel<PNL_AccountLinking>().OfferLinking())
            RememberQuestion();
    }

    /// <summary>Waits until the creature and the cards are visible, but only for a few seconds.</summary>
    static async Task WaitForPictures()
    {
        var world = World.Current;
        // A community message closes the loading screen early. In that case there is no need to wait.
        for (var i = 0; i < 60 && uiPanelService.PanelIsActive(Framework_UIPanelIds.Loading)
            && !IAsyncPicture.AllPainted(world); i++)
            await world.MainThread.Delay(0.05);
    }

    /// <summary>Prepares the screens that the player may open next, once everything in the menu is visible.</summary>
    static async Task PaintAhead()
    {
        var world = World.Current;
        while (!IAsyncPicture.AllPainted(world))
            await world.MainThread.Delay(0.1);
        PanelID[] screens = [Panel.Quests, Panel.Shop, Panel.Armory, Panel.Armory_CardsOverlay, Panel.DeckSelection,
            Panel.Kavomari, Panel.RewardOpeningPopup];
        foreach (var screen in screens)
        {
            // Creating a panel can take a while, so there is only one panel per frame.
            await world.MainThread.NextFrame();
            world.Canvases.PaintHiddenObject(uiPanelService.GetPanel(screen).Object);
        }
        uiPanelService.GetPanel<PNL_Armory_CardsOverlay>().PaintAhead();
    }

    /// <summary>
    /// Asks the server what happened since the last run. Returns the ids of the creatures that the player has not
    /// finished creating.
    /// </summary>
    static async Task<List<int>> FirstTimeLoad()
    {
        KorvuLog.Log("Checking for first load");
        menuOpenedThisSession = true;
        if (!FTUEService.HasCompletedFTUE)
            return [];
        // New players have no name yet.
        if (ServerService.User.UserData.DisplayName.Length == 0)
            await ServerService.User.UpdateUserDisplayName("Pupil");
        // Without this report, the server would count the last match as abandoned.
        await ServerService.User.UserPlayerData.RepeatMatchReport();
        var userDataCall =
            ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.CheckUserData, false);
        await DisplayCommunityMessage();
        var reply = await userDataCall;
        if (ServerFunction.Parse<BrokenInternetData>(reply) is not { } userData)
        {
            menuOpenedThisSession = false;
            return [];
        }
        if (userData.disconnectedDuringGame)
        {
            // The server has just counted the interrupted match as lost, so the player's data has changed.
            if (!await ServerService.RefreshPlayer())
                NoInternetHandler.NotifyOfNoInternet();
            if (ServerService.User.UserPlayerData.AcknowledgeDefeat())
            {
                var popup = uiPanelService.GetPanel<PNL_AppInterruptionsPopup>();
                popup.LockWhenShown();
                popup.Show(AppInterruptionPopupType.DisconnectedDuringGame);
            }
        }
        accountLinked = userData.accountLinked;
        return userData.unfinishedKorvuCreation;
    }

    /// <summary>Lets the player finish creating the first of these creatures.</summary>
    static void FixFirstBrokenKorvus(List<int> ids)
    {
        KorvuLog.Log(string.Concat(ids.Select(id => $"{id}, ")));
        var creation = uiPanelService.GetPanel<PNL_KavomariCreation>();
        creation.Setup(null, ids[0],
            KorvuService.instance.GetFullKorvuItemFromInventory(ids[0])?.playfabData.diciplineID ?? -1);
        FSM.ChangeState("KavomariCreation");
    }

    static void ShowTutorialOverlay()
    {
        if (uiPanelService.HasPanel(General_UIPanelIds.FTUEOverlays))
            uiPanelService.Show(General_UIPanelIds.FTUEOverlays);
    }
}
