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

// Coming to the main menu: the first time in a run, what the server has to tell, and what an earlier run left unfinished.
static partial class FSM_Hub
{
    /// <summary>Cleared after an outage and for another player, so that the menu asks the server anew.</summary>
    public static bool menuOpenedThisSession;

    /// <summary>The account can be opened from another device.</summary>
    public static bool accountLinked;

    /// <summary>Offers to link the account when the menu opens next.</summary>
    public static bool promptAccountLinking;

    static bool hasMetFirstCreature;

    /// <summary>The matches that the player had behind him when the menu last asked him something.</summary>
    static int matchesAtQuestion = -1;

    static int MatchesPlayed => ServerService.User.UserPlayerData.userCoreData.playerStatsData.gamesPlayed;

    /// <summary>Whether the menu is there to stay, with all that had to be asked and loaded before.</summary>
    public static bool MenuStands { get; private set; }

    /// <summary>The menu asks one thing at a time, the next one after another match, and nothing of somebody who has just won.</summary>
    public static bool MayAsk => !HasJustWon && matchesAtQuestion != MatchesPlayed;

    /// <summary>Until the player has been elsewhere in the menus.</summary>
    public static bool HasJustWon { get; set; }

    public static void NoteQuestion() => matchesAtQuestion = MatchesPlayed;

    /// <summary>Shows what the makers of the game have to say, with their gift, while it is news.</summary>
    public static async Task DisplayCommunityMessage()
    {
        var server = ServerService.Server;
        var reply = await server.Freshness.Change(() => server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GetCommunityMessage, false));
        if (GameFunction.Read<CommunityMessageData>(reply) is not { } message)
        {
            // The server gives the gift once, and nobody knows whether it has.
            await ServerService.ReadAgain(ServerService.User.FetchInventory());
            return;
        }
        if (!message.messageActive || ServerService.Now < message.startTime || ServerService.Now >= message.endTime)
            return;
        RewardService.instance.ProcessAllRewards(message.unlockRewards);
        var popup = uiPanelService.GetPanel<PNL_CommunityMessage>();
        // News are no reason to wait.
        uiPanelService.Hide(Framework_UIPanelIds.Loading);
        popup.LockWhenShown();
        popup.ShowMessage(message);
    }

    /// <summary>Without a creature there is nothing to do in the menus. Whoever could not get one is not sent back for it again.</summary>
    static bool MustMeetFirstCreature()
    {
        if (hasMetFirstCreature || !FTUEService.HasCompletedFTUE)
            return false;
        hasMetFirstCreature = true;
        return KorvuService.instance.NumOwnedActiveKorvus == 0;
    }

    static void State_MainMenu_OnEnter()
    {
        if (MustMeetFirstCreature())
        {
            FSM.ChangeState("KavomariCreation");
            return;
        }
        MenuStands = false;
        uiPanelService.ShowPanelSetOnly(mainMenuSet);
        CheckFirstTimeLoad().Forget();
    }

    static async Task CheckFirstTimeLoad()
    {
        List<int> unfinished = [];
        try
        {
            if (!menuOpenedThisSession)
            {
                uiPanelService.Show(Framework_UIPanelIds.Loading);
                // The menu gets its pictures under the loading screen.
                World.Current.Canvases.PaintsAside = World.Current.MainThread.IsInHurry = true;
                unfinished = await FirstTimeLoad();
                await World.Current.Canvases.WhenPainted();
                await WhenEverybodyIsThere();
            }
            if (!FTUEService.HasCompletedFTUE)
                await World.Current.MainThread.Delay(1);
        }
        finally
        {
            World.Current.Canvases.PaintsAside = World.Current.MainThread.IsInHurry = false;
            uiPanelService.Hide(Framework_UIPanelIds.Loading);
        }
        if (unfinished.Count > 0)
            FixFirstBrokenKorvus(unfinished);
        if (unfinished.Count > 0 || FTUEService.CheckCurrentCheckpoint() < 3)
        {
            if (FTUEService.inBattle)
                ShowLessonOverlay();
            FTUEService.inBattle = false;
            return;
        }
        // The player may have gone on while the server was asked.
        if (!FSM.StateActive || !FSM.IsInState("MainMenu"))
            return;
        uiPanelService.ShowPanelSetOnly(mainMenuSet);
        if (uiPanelService.GetPanel<PNL_MissedMatch>().Tell())
            NoteQuestion();
        // Whoever listens may ask the player something, which comes before the menu's own questions.
        OnMenuChanged?.Invoke(PNL_NavBar.State.MainMenu);
        uiPanelService.GetPanel(Panel.MainMenu).Locked = false;
        MenuStands = true;
        KorvuLog.Log("The main menu stands");
        PaintAhead().Forget();
        if (!FTUEService.HasCompletedFTUE)
            ShowLessonOverlay();
        if (AIMastersService.instance.ShouldShowTorvyksFavourPanel() && uiPanelService.HasPanel(Panel.TorviksFavourReward))
            uiPanelService.GetPopup(Panel.TorviksFavourReward).ShowPopup();
        if (!promptAccountLinking || !MayAsk || !Service.Get<MatchmakingService>().IsMatchmakingAvailable)
            return;
        promptAccountLinking = false;
        if (uiPanelService.GetPanel<PNL_AccountLinking>().Offer())
            NoteQuestion();
    }

    /// <summary>Ends when the creature and the cards are to be seen, or would keep the player waiting.</summary>
    static async Task WhenEverybodyIsThere()
    {
        var world = World.Current;
        // News have sent the loading screen away already, and the player may be on his way.
        for (var i = 0; i < 60 && uiPanelService.PanelIsActive(Framework_UIPanelIds.Loading) && !ILatePicture.AllPainted(world); i++)
            await world.MainThread.Delay(0.05);
    }

    /// <summary>Prepares what the player may open next, once all is there that he looks at.</summary>
    static async Task PaintAhead()
    {
        var world = World.Current;
        while (!ILatePicture.AllPainted(world))
            await world.MainThread.Delay(0.1);
        PanelID[] screens = [Panel.Quests, Panel.Shop, Panel.Armory, Panel.Armory_CardsOverlay, Panel.DeckSelection, Panel.Kavomari, Panel.RewardOpeningPopup];
        foreach (var next in screens)
        {
            // Some are made only now, and no frame has time for all of them.
            await world.MainThread.NextFrame();
            world.Canvases.PaintAhead(uiPanelService.GetPanel(next).Object);
        }
        uiPanelService.GetPanel<PNL_Armory_CardsOverlay>().PaintAhead();
    }

    /// <summary>The creatures that the player has not finished.</summary>
    static async Task<List<int>> FirstTimeLoad()
    {
        KorvuLog.Log("Checking for first load");
        menuOpenedThisSession = true;
        if (!FTUEService.HasCompletedFTUE)
            return [];
        // Whoever has not said yet what to call him.
        if (ServerService.User.UserData.DisplayName.Length == 0)
            await ServerService.User.UpdateUserDisplayName("Pupil");
        var check = ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.CheckUserData, false);
        await DisplayCommunityMessage();
        var reply = await check;
        if (GameFunction.Read<BrokenInternetData>(reply) is not { } found)
        {
            menuOpenedThisSession = false;
            return [];
        }
        if (found.disconnectedDuringGame)
        {
            // Only now has the server counted the match.
            if (!await ServerService.RefreshPlayer())
                NoInternetHandler.NotifyOfNoInternet();
            var popup = uiPanelService.GetPanel<PNL_AppInterruptionsPopup>();
            popup.LockWhenShown();
            popup.Show(AppInterruptionPopupType.DisconnectedDuringGame);
        }
        accountLinked = found.accountLinked;
        return found.unfinishedKorvuCreation;
    }

    static void FixFirstBrokenKorvus(List<int> ids)
    {
        KorvuLog.Log(string.Concat(ids.Select(id => $"{id}, ")));
        var creation = uiPanelService.GetPanel<PNL_KavomariCreation>();
        creation.Setup(null, ids[0], KorvuService.instance.GetFullKorvuItemFromInventory(ids[0])?.playfabData.diciplineID ?? -1);
        FSM.ChangeState("KavomariCreation");
    }

    static void ShowLessonOverlay()
    {
        if (uiPanelService.HasPanel(General_UIPanelIds.FTUEOverlays))
            uiPanelService.Show(General_UIPanelIds.FTUEOverlays);
    }
}
