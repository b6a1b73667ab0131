/*
 * Defines the state machine of the hub: its screens, the panels of each and the moves allowed
 * between them. Full screens open through OpenScreen, which checks that the panels exist, tells
 * listeners which navigation button is active and shows the set; if a panel is missing, the player
 * gets an alert and returns to MainMenu. ConstructHubWorldFSM must run before FSM is read, as it
 * builds the machine and clears static state left from an earlier one. Exit handlers undo what
 * entering took, such as the busy token, the lock on the main menu and the syncing of friends.
 */
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;
using PanelIds = Korvu.Game.UI.Hub_UIPanelIds;

namespace Korvu.Game.Screens.Flow;

/// <summary>The menus between matches.</summary>
[Inject(typeof(UIPanelService), typeof(SocialsService), typeof(NotificationService))]
static partial class FSM_Hub
{
    static readonly PanelID plainBackground = Background_UIPanelIds.SolidColourBackdrop_2D;
    static readonly PanelID navBar = General_UIPanelIds.NavBar;

    static readonly PanelSet mainMenuSet = [navBar, PanelIds.MainMenu, plainBackground];
    static readonly PanelSet kavomariCreationSet = [PanelIds.KavomariCreation,
        Background_UIPanelIds.DozidBackdrop_2D, plainBackground];
    static readonly PanelSet deckbuildingSet = [PanelIds.DeckBuilding, plainBackground];
    static readonly PanelSet deckselectionSet = [navBar, PanelIds.DeckSelection, plainBackground];
    static readonly PanelSet questsSet = [navBar, PanelIds.Quests, plainBackground];
    static readonly PanelSet shopSet = [navBar, PanelIds.Shop, plainBackground];
    static readonly PanelSet armorySet = [navBar, PanelIds.Armory, plainBackground];
    static readonly PanelSet kavomariSet = [navBar, PanelIds.Kavomari, plainBackground];
    static readonly PanelSet socialSet = [PanelIds.Social];
    static readonly PanelSet playOptionsSet = [], outOfStaminaSet = [], activitiesSet = [];

    static StateMachine? fsm;
    static UIPanelService uiPanelService = null!;
    static SocialsService socialsService = null!;
    static NotificationService notificationService = null!;
    /// <summary>
    /// Held while the deck builder is open, and null otherwise.
    /// </summary>
    static GameBusyToken? busyToken;

    /// <summary>Raised when a screen opens that has a button in the navigation bar.</summary>
    public static event Action<PNL_NavBar.State>? OnMenuChanged;

    public static StateMachine FSM => fsm.OrThrow();

    [FSMContructor(_callOrder: 0)]
    static void ConstructHubWorldFSM(StateMachineConstructor constructor)
    {
        // The event is static, so subscribers from an earlier construction would otherwise stay
        // attached and be called again.
        OnMenuChanged = null;
        ResetMainMenu();
        // After an interrupted creation, the next opening of the main menu runs FirstTimeLoad
        // again, which asks the server for the unfinished Korvu.
        EventManager.Listen<KorvuCreationInterruptedEvent>(static (_, _) => menuOpenedThisSession = false);
        // DeckBuilding and DeckSelection receive the argument of the state change, a deck or a
        // focus type. A value of another type becomes null, which both handlers accept. Screens
        // that list themselves as a target can be opened again while open, for example to show
        // another deck. Social and Settings lead only back to MainMenu, and DeckBuilding can be
        // reached only from DeckSelection or itself.
        fsm = new StateMachine("Hub", (_, _) => State_Hub_OnEnter(), _onUpdate: null, _ => UnlockNavBar())
            .AddState("MainMenu", State_MainMenu_OnEnter)
            .AddState("Settings", () => uiPanelService.GetPopup(PanelIds.SettingsPopup).ShowPopup())
            .AddState(new State("DeckBuilding", (_, deck) => State_DeckBuilding_OnEnter(deck as Deck),
                _onUpdate: null, _ => State_DeckBuilding_OnExit()))
            .AddState(new State("DeckSelection", (_, focus) => State_DeckSelection_OnEnter(focus)))
            .AddState("PlayOptions", () => uiPanelService.ShowPanelSetOnly(playOptionsSet))
            .AddState("Activities", () => uiPanelService.ShowPanelSet(activitiesSet))
            .AddState("Quests", () => OpenScreen(questsSet))
            .AddState("Shop", State_Shop_OnEnter)
            .AddState("Social", State_Social_OnEnter, State_Social_OnExit)
            .AddState("MatchMaking", () => uiPanelService.Show(PanelIds.MatchMakingPopup))
            .AddState("OutOfStamina", () => uiPanelService.ShowPanelSet(outOfStaminaSet))
            .AddState("DozidBackdrop_2D")
            .AddState("NavBar")
            .AddState("KavomariCreation", State_KavomariCreation_OnEnter, State_KavomariCreation_OnExit)
            .AddState("Armory", () => OpenScreen(armorySet, PNL_NavBar.State.Armory),
                () => CardRenderer.Instance.UnloadAllRenders())
            .AddState("Kavomari", () => OpenScreen(kavomariSet, PNL_NavBar.State.Kavomari))
            .AddTransitions("MainMenu", "MainMenu", "Settings", "DeckSelection", "Quests", "Shop", "Social",
                "KavomariCreation", "Armory", "Kavomari")
            .AddTransitions("KavomariCreation", "KavomariCreation", "MainMenu", "Kavomari", "Shop",
                "DeckSelection", "Armory",
                "MatchMaking", "Quests")
            .AddTransitions("DeckBuilding", "DeckBuilding", "DeckSelection", "MainMenu")
            .AddTransitions("DeckSelection", "DeckSelection", "DeckBuilding", "Kavomari", "Shop",
                "KavomariCreation", "Armory", "MainMenu")
            .AddTransitions("Quests", "Quests", "MainMenu", "Shop", "DeckSelection",
                "KavomariCreation", "Armory", "Kavomari")
            .AddTransitions("Shop", "Shop", "MainMenu", "Kavomari", "DeckSelection", "KavomariCreation", "Armory")
            .AddTransitions("Armory", "Armory", "MainMenu", "Kavomari", "Shop", "KavomariCreation", "DeckSelection")
            .AddTransitions("Kavomari", "Kavomari", "MainMenu", "Shop", "KavomariCreation", "DeckSelection", "Armory")
            .AddTransitions("Social", "MainMenu")
            .AddTransitions("Settings", "MainMenu")
            .SetStartState("MainMenu");
        // The transition from Hub to itself allows the hub to be entered again while it is already
        // active.
        constructor.AddState(fsm).AddTransition("Hub", "CardGame").AddTransition("Hub", "Hub");
    }

    static void State_Hub_OnEnter()
    {
        // Replaces the FTUE context that the tutorial match sets, so that later matches do not
        // start as tutorial matches.
        GameplayService.SetLaunchContext(GameplayService.GameplayLaunchContext.Standard);
        // After the loading screen, the lobby is normally active already, and loading it a second
        // time would discard the scene that was just prepared.
        if (World.Current.ActiveScene.Name != SceneNames.lobby)
            World.Current.LoadScene(SceneNames.lobby);
        // The steps below use several services, so they are skipped while services are still
        // loading.
        if (ServiceProvider.PercentLoaded < 1)
            return;
        CardRenderer.Instance.UnloadAllRenders();
        UnlockNavBar();
        socialsService.SetFriendGameState(FriendGameState.InMenus);
        notificationService.ResumeNotificationPolling();
    }

    static void State_DeckBuilding_OnEnter(Deck? deck)
    {
        // The deck passed to the state comes first, then the player's current deck. With neither,
        // the player is sent to choose one, and no busy token is created.
        if ((deck ?? CardService.instance.CurrentPlayerDeck) is not { } chosenDeck)
        {
            FSM.ChangeState("DeckSelection");
            return;
        }
        // A challenge must not interrupt a player who is building a deck.
        busyToken = GameBusyToken.Create();
        // The panel gets a new Deck object built from the chosen one, not the chosen object
        // itself.
        uiPanelService.GetPanel<PNL_DeckBuilding>().SelectDeck(new Deck(chosenDeck));
        // The deck builder's set has no navigation bar, and a bar that is still locked could not
        // be hidden by OpenScreen.
        UnlockNavBar();
        OpenScreen(deckbuildingSet);
    }

    static void State_DeckBuilding_OnExit()
    {
        // The token is null if entering redirected to DeckSelection. Clearing the field prevents a
        // second release of the same token.
        busyToken?.Release();
        busyToken = null;
        UnlockNavBar();
    }

    static void State_DeckSelection_OnEnter(object? focus)
    {
        // A missing focus or one of another type falls back to the default focus. The mode is set
        // before the panel is shown, so that it opens at the right place.
        uiPanelService.GetPanel<PNL_DeckSelection>()
            .SetDeckSelectionScrollMode(focus as DeckBuilding_DeckSelectionManager.FocusType? ?? default);
        OpenScreen(deckselectionSet, PNL_NavBar.State.DeckSelection);
    }

    static void State_Shop_OnEnter()
    {
        // Without a store, the player returns to the main menu and sees no alert, unlike when a
        // panel is missing.
        if (ServerService.Shop.StoreAvailable)
            OpenScreen(shopSet, PNL_NavBar.State.Shop);
        else
            FSM.ChangeState("MainMenu");
    }

    static void State_Social_OnEnter()
    {
        if (ReturnToMenuIfPanelMissing(socialSet))
            return;
        // ShowPanelSet adds the list of friends to what is open, where ShowPanelSetOnly would
        // replace the other panels.
        uiPanelService.ShowPanelSet(socialSet);
        // A locked panel cannot be hidden, so the main menu stays visible behind the list of friends.
        uiPanelService.GetPanel(PanelIds.MainMenu).Locked = true;
        // State_Social_OnExit reverses both of these calls, so a change to one method needs the
        // matching change in the other.
        socialsService.UnblockSocialsSync();
        socialsService.StartAutoSyncing();
    }

    static void State_Social_OnExit()
    {
        // When the game closes, the menu may not exist any more.
        foreach (var menu in uiPanelService.GetPanels<PNL_MainMenu>())
            menu.Locked = false;
        socialsService.BlockSocialsSync();
        socialsService.StopAutoSyncing();
    }

    static void State_KavomariCreation_OnEnter()
    {
        // This set has no navigation bar either, so the bar must be unlocked before OpenScreen can
        // hide it.
        UnlockNavBar();
        OpenScreen(kavomariCreationSet);
    }

    static void State_KavomariCreation_OnExit()
    {
        UnlockNavBar();
        // Hidden here because the next state may not replace the open panels: MatchMaking only
        // adds its popup and would leave this panel behind it.
        if (uiPanelService.AnyPanelIsActive<PNL_KavomariCreation>())
            uiPanelService.Hide(PanelIds.KavomariCreation);
    }

    static void OpenScreen(PanelSet panels, PNL_NavBar.State? navBarButton = null)
    {
        // Comes first, so that a screen that cannot open neither ends HasJustWon nor lights a
        // button in the navigation bar.
        if (ReturnToMenuIfPanelMissing(panels))
            return;
        HasJustWon = false;
        // Quests, DeckBuilding and KavomariCreation pass no button, so the event is not raised for
        // them.
        if (navBarButton is { } button)
            OnMenuChanged?.Invoke(button);
        uiPanelService.ShowPanelSetOnly(panels);
    }

    static bool ReturnToMenuIfPanelMissing(PanelSet panels)
    {
        // One undefined panel is enough to refuse the whole set, while an empty set passes. When
        // this method returns true, the state has already been changed, so the caller must stop at
        // once.
        if (panels.All(uiPanelService.IsDefined))
            return false;
        uiPanelService.GetPanel<PNL_Alert>().ShowAlert(LocIDs.Popup_ComingSoon);
        FSM.ChangeState("MainMenu");
        return true;
    }

    /// <summary>Allows the navigation bar to appear or disappear, which a locked panel cannot do.</summary>
    static void UnlockNavBar()
    {
        // When the game closes, the service and the navigation bar may not exist any more.
        foreach (var bar in uiPanelService?.GetPanels<PNL_NavBar>() ?? [])
            bar.Locked = false;
    }
}
