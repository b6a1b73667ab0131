/*
 * Builds the main menu and leads the player into a match. Template creates the middle, left and
 * right areas and wires the buttons; OnInit then selects the first mode and readies the Korvu
 * picture. OnTurnOn refreshes the contents and plays the entrance, OnShown attaches the listeners
 * for network and friends, and OnTurnOff and OnHidden detach them again. The selected mode decides
 * whether the masters menu or the deck box is open and whether Play works offline, and FindMatch
 * passes it to MatchmakingService.
 */
using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Screens.Rewards.Chests;
using Quorvell.Events;

namespace Korvu.Game.Screens.MainMenu;

public sealed class PNL_MainMenu : UIPanel
{
    /// <summary>
    /// Filled by Template with one button for each mode on offer, so that UI_SelectNewGameMode can
    /// mark the chosen one.
    /// </summary>
    readonly Dictionary<GameModeType, Button> modeButtons = [];
    UI_MainMenu_MiddleManager middleManager = null!;
    UI_MainMenu_AiMastersMenu mastersMenu = null!;
    UILocLabelTextMesh onlinePlayersText = null!, regionText = null!;
    SceneObject dropdownUI = null!;
    RectTransform leftRect = null!, rightRect = null!;
    Button playButton = null!, regionButton = null!;
    PlayerSign player = null!;
    MainMenuQuests quests = null!;
    /// <summary>
    /// Starts at a value that no mode button has, so the first UI_SelectNewGameMode does not return
    /// early and sets up the buttons and the right side.
    /// </summary>
    GameModeType selectedGamemode = GameModeType.Uninitialised;
    /// <summary>
    /// Holds 1, 2 or 3 from SetPvpState. The initial 0 matches none of them, so the first Update
    /// writes the texts.
    /// </summary>
    int pvpState;
    /// <summary>
    /// Set in OnShown and cleared in OnHidden; while it is true, another OnTurnOn does not replay
    /// the entrance.
    /// </summary>
    bool wasEntranceSeen;

    public Color pvpAvailable { get; init; } = Color.Parse("#9CF06A");

    public Color pvpNotAvailable { get; init; } = Color.Parse("#FFB0A0");

    /// <summary>
    /// Template replaces Ranked with Practice, and OnInit selects whatever is set by then.
    /// </summary>
    public GameModeType defaultMenuGamemode { get; set; } = GameModeType.Ranked;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_MainMenu>(Hub_UIPanelIds.MainMenu, static panel =>
        {
            Scenery.AddTo(panel.Object, "yard");
            var middleArea = panel.Object.AddArea("Middle");
            middleArea.Fill();
            panel.middleManager =
                middleArea.Object.Add<UI_MainMenu_MiddleManager>(static manager => manager.AddParts());

            // Players who do not choose a mode are usually new or offline, so practice suits them.
            panel.defaultMenuGamemode = GameModeType.Practice;
            panel.player = PlayerSign.AddTo(panel.Object, panel.UI_OpenRankInfoPopup);
            // Another deck may bring another Korvu, so the portrait on the sign must follow the
            // choice.
            panel.middleManager.DeckSelected += panel.player.Refresh;
            var leftArea = panel.Object.AddArea("Left");
            leftArea.Fill();
            panel.quests = MainMenuQuests.AddTo(leftArea.Object, panel.UI_OpenQuestsPanel);

            panel.middleManager.chests = UI_MainMenu_2DChestItem.AddShelf(leftArea.Object);
            panel.middleManager.chests.Object.Get<RectTransform>()!.Place(Vector2.Zero, new(40, 140), new(600, 64));

            var rightArea = panel.Object.AddArea("Right");
            rightArea.Place(new(1, 0), new(-40, 0), new(540, 960), pivot: new(1, 0));
            panel.mastersMenu = UI_MainMenu_AiMastersMenu.AddTo(rightArea.Object);
            panel.middleManager.menuDeck =
                DeckBox.AddTo(rightArea.Object, panel.middleManager.OnDeckSelectionButtonPressed);
            var modeTextSizes = rightArea.Object.Add<FontSizeGroup>();
            // The buttons are 176 wide and start at 0, 182 and 364, which leaves gaps of 6 and
            // ends at 540, the width of the right area.
            var x = 0f;
            foreach (var (mode, nameId) in (ReadOnlySpan<(GameModeType, LocID)>)
                [(GameModeType.Practice, LocIDs.Battle_GameMode_Practice),
                    (GameModeType.Unranked, LocIDs.Battle_GameMode_Unranked),
                    (GameModeType.Ranked, LocIDs.Battle_GameMode_Ranked)])
            {
                // No handler is given yet, because the click goes to the item that is added to
                // this button below.
                var modeButton =
                    rightArea.Object.AddCustomButton(Tone.Plum, onClick: null, out var face, cornerRadius: 26);
                var label = face.AddLabel(nameId, TextStyle.Button with { Size = 38 });
                label.Area.Fill(left: 14, bottom: 4, right: 14, top: 4);
                modeTextSizes.Add(label.TextMesh);
                modeButton.Area.Place(Vector2.Zero, new(x, 392), new(176, 84));
                modeButton.Object.Add<UI_MainMenu_GameModeItem>(item =>
                {
                    (item.menuManager, item.gameMode) = (panel, mode);
                    modeButton.OnClick += item.SelectGameMode;
                });
                panel.modeButtons[mode] = modeButton;
                x += 182;
            }
            panel.playButton = rightArea.Object.AddMainButton(LocIDs.Battle_Play, "fist", panel.FindMatch)
                .WithShortcut(Key.Enter, worksAfterSeconds: 0.6f);
            panel.playButton.Area.Place(Vector2.Zero, new(0, 170), new(540, 198));
            var playButtonFace = panel.playButton.Object.Children[0];
            Gleam.AddTo(playButtonFace);
            (panel.leftRect, panel.rightRect) = (leftArea, rightArea);
            panel.regionButton = rightArea.Object.AddIconButton("world", Tone.Plum, panel.UI_EnableDrownDown);
            panel.regionButton.Area.Place(Vector2.Zero, new(-96, 180), new(72, 82));
            panel.onlinePlayersText = rightArea.Object.AddText("", TextStyle.Caption, TextAlignment.Right);
            panel.onlinePlayersText.Area.Place(Vector2.Zero, new(-354, 268), new(310, 46));
            var regionBoard = rightArea.Object.AddWoodBoard(Palette.Plum);
            regionBoard.Area.Place(Vector2.Zero, new(-420, 180), new(310, 78));
            panel.regionText = regionBoard.Object.AddText("", TextStyle.Caption);
            panel.regionText.Area.Fill(left: 20, bottom: 4, right: 20, top: 4);
            panel.dropdownUI = regionBoard.Object;
            regionBoard.Object.Add<UI_MainMenu_Dropdown>(dropdown => dropdown.manager = panel);
            panel.UI_DisableDropDown();
        }) with
        { NeedsSignIn = true };

    static SocialsService Socials => Service.Get<SocialsService>();

    static NetworkingService networkingService => NetworkingService.instance!;

    public UI_MainMenu_MiddleManager GetMiddleManager() => middleManager;

    public RectTransform GetRightRect() => rightRect;

    public RectTransform GetLoadoutSwapRect() => middleManager.menuDeck.Area;

    public RectTransform GetKorvuArea() => middleManager.KorvuArea;

    /// <summary>
    /// Needs at least one chest item on the shelf, as it takes the one at index 0.
    /// </summary>
    public RectTransform GetFirstChestRect() =>
        RectTransform.Of(((Component)middleManager.chests.all2DChestItems[0]).Object);

    /// <summary>Returns false if the player has no Korvu or deck, and offers to create what is missing.</summary>
    public bool RequireKorvuAndDeck()
    {
        // The Korvu is checked first, so a player who lacks both is asked about the Korvu. The
        // popup is not awaited: false comes back at once, and any change of state follows later.
        if (KorvuService.instance.NumOwnedActiveKorvus <= 0)
            UIPanelService.GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo)
                .Show(LocIDs.MainMenu_NoValidKorvus, LocIDs.MainMenu_NoValidKorvusBody,
                    () => FSM_Hub.FSM.ChangeState("KavomariCreation")).Forget();
        else if (CardService.instance.CurrentPlayerDeck is null)
            middleManager.OfferDeckCreation();
        else
            return true;
        return false;
    }

    public void FindMatch()
    {
        // Nothing is logged or joined until the player has a Korvu and a deck, and this holds for
        // Practice too.
        if (!RequireKorvuAndDeck())
            return;
        AnalyticsService.LogButtonPressed("FindMatch_ " + selectedGamemode);
        EventManager.Fire(this, new Au_FindMatch());
        Service.Get<MatchmakingService>().JoinRandomMatch(selectedGamemode);
        UIPanelService.Show(Hub_UIPanelIds.MatchMakingPopup);
    }

    public void UI_OpenQuestsPanel() => OpenScreen("Quests", "Quests");

    public void UI_ShowSocialPage() => OpenScreen("ShowSocial", "Social");

    public void UI_OpenSettingsPopup()
    {
        AnalyticsService.LogButtonPressed("MainMenuSettings");
        // The settings popup may not be defined; the player then gets the coming soon alert
        // instead.
        if (UIPanelService.IsDefined(Hub_UIPanelIds.SettingsPopup))
            UIPanelService.GetPopup(Hub_UIPanelIds.SettingsPopup).ShowPopup();
        else
            ComingSoonPopup();
    }

    public void UI_OpenRankInfoPopup()
    {
        AnalyticsService.LogButtonPressed("OpenRankInfo");
        UIPanelService.GetPopup(Hub_UIPanelIds.RankInfoPopup).ShowPopup();
    }

    public void UI_ShowActivitiesPage()
    {
        AnalyticsService.LogButtonPressed("ShowActivities");
        ComingSoonPopup();
    }

    /// <summary>Currently unused.</summary>
    public void UI_OpenPlayOptionsPopup() => OpenScreen("OpenPlayOptions", "PlayOptions");

    /// <summary>Shows the address of the server.</summary>
    public void UI_EnableDrownDown()
    {
        dropdownUI.SetActive(true);
        EventManager.Fire(this, new Au_In());
    }

    public void UI_DisableDropDown() => dropdownUI.SetActive(false);

    public void UI_SelectNewGameMode(GameModeType mode)
    {
        if (mode == selectedGamemode)
            return;
        selectedGamemode = mode;
        foreach (var (buttonMode, modeButton) in modeButtons)
        {
            modeButton.IsSelected = buttonMode == mode;
            modeButton.Object.ScaleTo(buttonMode == mode ? 1.05f : 1, 0.25f).WithEase(Ease.OutBack);
        }
        // One of the two is open at a time: Practice shows the masters menu and closes the deck
        // box, and any other mode does the reverse.
        mastersMenu.Object.SetActive(mode == GameModeType.Practice);
        middleManager.menuDeck.SetOpen(mode != GameModeType.Practice);
        // The mode counts for the button too: moving from Ranked to Practice while offline enables
        // it.
        UpdatePlayButton();
    }

    protected override void OnInit()
    {
        UI_SelectNewGameMode(defaultMenuGamemode);
        // Initialize must come before OnTurnOff, since it creates the RTManager that OnTurnOff
        // deactivates. The Korvu then stays off until OnTurnOn.
        middleManager.Initialize();
        middleManager.OnTurnOff();
        mastersMenu.OnInit();
    }

    protected override void OnTurnOn()
    {
        // Switching the Korvu's render objects off first means that the deck is set up while they
        // are inactive, even if they were still on.
        middleManager.OnTurnOff();
        middleManager.OnTurnOn();
        // Removing before adding keeps a single subscription when OnTurnOn runs twice without
        // OnTurnOff in between.
        User.OnPlayfabPlayerDataSet -= middleManager.RefreshChests;
        User.OnPlayfabPlayerDataSet += middleManager.RefreshChests;
        mastersMenu.Refresh();
        player.Refresh();
        quests.Refresh();
        EventManager.Fire(this, new Au_OpenPNLBattle());
        PlayEntrance();
    }

    protected override void OnShown()
    {
        LoadDefaultDeck();
        // If the loading screen hides the entrance animation, the next OnTurnOn plays that animation again.
        wasEntranceSeen = !UIPanelService.PanelIsActive(Framework_UIPanelIds.Loading);
        // The panel may be shown twice without being hidden in between.
        RemoveListeners();
        networkingService.OnConnectedToMasterEvent += UpdatePlayButton;
        networkingService.OnPlayerDisconnectedEvent += UpdatePlayButton;
        // The connection may have changed before the listeners were attached, so the button is
        // brought up to date once directly.
        UpdatePlayButton();
        if (ServerService.UserSignedIn)
            ServerService.SendLanguageToPlayfab();
        Socials.OnRefreshFriendsList += RefreshSocialNotficationIcon;
        Socials.RefreshFriendsList().Forget();
        // Shows the count already known, without waiting for the refresh that was just started.
        RefreshSocialNotficationIcon();
    }

    protected override void OnTurnOff()
    {
        User.OnPlayfabPlayerDataSet -= middleManager.RefreshChests;
        middleManager.OnTurnOff();
    }

    /// <summary>
    /// Removing a handler that is no longer attached does nothing, so this can follow OnTurnOff.
    /// </summary>
    protected override void OnDestroy() => User.OnPlayfabPlayerDataSet -= middleManager.RefreshChests;

    protected override void OnHidden()
    {
        wasEntranceSeen = false;
        RemoveListeners();
    }

    protected override void Update() => SetPvpState();

    internal static void LoadDefaultDeck()
    {
        // The present default deck stays if the resource or the GameplayService is missing.
        if (Korvu.Engine.Storage.Resources.Load<Deck>("DefaultDeck") is { } deck && GameplayService.HasInstance)
            GameplayService.Instance!.defaultDeck = deck;
    }

    /// <summary>
    /// Must mirror the subscriptions in OnShown: a handler added there but not removed here would
    /// run twice once the panel has been shown twice.
    /// </summary>
    void RemoveListeners()
    {
        networkingService.OnConnectedToMasterEvent -= UpdatePlayButton;
        networkingService.OnPlayerDisconnectedEvent -= UpdatePlayButton;
        Socials.OnRefreshFriendsList -= RefreshSocialNotficationIcon;
    }

    void UpdatePlayButton()
    {
        var isOnline = NetworkingService.IsConnected;
        // Practice can start without a connection; every other mode needs one.
        playButton.IsInteractable = isOnline || selectedGamemode == GameModeType.Practice;
    }

    void PlayEntrance()
    {
        if (wasEntranceSeen)
            return;
        // The end positions repeat the ones from Template, 0 for the left side and -40 for the
        // right, so a change there must be made here too.
        SlideIn(leftRect, fromX: -700, toX: 0);
        SlideIn(rightRect, fromX: 640, toX: -40);
        playButton.Object.LocalScale = new(0.5f);
        playButton.Object.ScaleTo(1, 0.4f).WithEase(Ease.OutBack).WithDelay(0.35f);
        middleManager.LetKorvuGreet();

        static void SlideIn(RectTransform side, float fromX, float toX)
        {
            // A slide still running from an earlier entrance would compete with the new one for
            // the position.
            side.Object.KillTweens();
            side.AnchoredPosition = new(fromX, side.AnchoredPosition.Y);
            side.MoveAnchoredPositionTo(new(toX, side.AnchoredPosition.Y), 0.45f).WithEase(Ease.OutBack);
        }
    }

    /// <summary>
    /// Counts received requests except those from blocked users: three requests with one sender
    /// blocked give 2.
    /// </summary>
    void RefreshSocialNotficationIcon() =>
        UIPanelService.GetPanel<PNL_NavBar>().ShowFriendRequestCount(ServerService.User.Friends.Count(friend =>
            friend.Status == FriendStatus.RequestReceived && !Socials.BlockList.ContainsUser(friend.Id)));

    void SetPvpState()
    {
        const int online = 1, connecting = 2, offline = 3;
        var client = NetworkingService.Client;
        // Connecting means that the client has a connection while NetworkingService does not
        // report one.
        var state = NetworkingService.IsConnected ? online : client.IsConnected ? connecting : offline;
        // The colour is set before the early return because the player count can change while the
        // state stays online.
        if (state == online)
            onlinePlayersText.TextColour = client.PlayerCountOutsideRooms > 1 ? pvpAvailable : pvpNotAvailable;
        if (state == pvpState)
            return;
        pvpState = state;
        var (statusText, statusColor) = state switch
        {
            online => ("", pvpAvailable),
            connecting => ("Connecting..", Color.White),
            _ => ("Offline", pvpNotAvailable)
        };
        onlinePlayersText.SetTextDirectly(statusText);
        onlinePlayersText.TextColour = statusColor;
        // The address is read when the state changes, not in each frame. One that is not absolute,
        // or that leads to this machine, gives Local and hides the region button.
        var isServerRemote = Uri.TryCreate(ServerService.Address.Result, UriKind.Absolute, out var serverUri)
            && !serverUri.IsLoopback;
        regionText.SetTextDirectly("Region: " + (isServerRemote ? serverUri!.Host : "Local"));
        regionButton.Object.SetActive(isServerRemote);
    }

    void OpenScreen(string buttonName, string stateName)
    {
        AnalyticsService.LogButtonPressed(buttonName);
        FSM_Hub.FSM.ChangeState(stateName);
    }

    void ComingSoonPopup() => UIPanelService.GetPanel<PNL_Alert>().ShowAlert(LocIDs.Popup_ComingSoon);
}
