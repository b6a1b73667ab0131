/*
 * Runs the battle HUD from the start of a match to its end. OnTurnOn finds the match's
 * GameplayUIManager and hands it callbacks through Bind, so the game logic reaches the HUD by
 * delegates, while buttons and the Escape key call the UI_ methods directly. OnTurnOff closes what
 * is still open, records how the match ended and then ends it. The pause menu and the enlarged
 * previews share IsTableCovered, and each change to it is announced with an event. Banners that
 * take time, such as fatigue, wait in queues that coroutines empty.
 */
using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.UI.Tweening;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle;

/// <summary>The HUD of a match. Hiding this panel ends the match.</summary>
public sealed partial class PNL_GameplayUI : UIPanel
{
    /// <summary>
    /// FatigueSeconds is how long each fatigue number stays up, so three failed draws in quick
    /// succession take 15 seconds to show.
    /// </summary>
    const float NoticeSeconds = 3, MinNoticeSeconds = 1.2f, FatigueSeconds = 5;

    readonly Queue<int> displayFatigueQueue = [];
    readonly Queue<LocID> queuedNoticeIds = [];

    HudSide player = null!, opponent = null!;
    ShowHideTweenAnimator pauseMenu = null!, yourTurn = null!, fatigueObject = null!, deckBuildingPreviewPanel = null!,
        powerPreviewPanel = null!;
    SceneObject pauseMenuForfeitButton = null!, debugPauseBlocker = null!;
    UILocLabelTextMesh debugPauseTimeText = null!, fatigueText = null!, noticeText = null!;
    UI_RuntimeCardPreviewManager deckBuildingPreviewCard = null!;
    UI_RuntimePowerPreviewManager previewPower = null!;
    UI_TurnHistoryManager turnHistory = null!;
    RecentTurnsRow recentTurnsRow = null!;
    BattleTooltip tooltip = null!;
    RectTransform leftExtentRect = null!, rightExtentRect = null!, pauseMenuArea = null!;
    EmoteManager emoteManager = null!;
    PNL_SelectATarget? selectATargetPanel;
    /// <summary>
    /// Null outside a match: OnTurnOn sets it and OnTurnOff clears it. The object can also be
    /// destroyed while this reference remains, which is why calls go through NullIfDestroyed or
    /// IsAlive.
    /// </summary>
    GameplayUIManager? screen;
    AbsenceDetector absenceDetector = null!;
    /// <summary>
    /// While fatigueDisplaying is true, a DisplayFatigue coroutine is already emptying the queue,
    /// and a second one must not start.
    /// </summary>
    bool fatigueDisplaying, isShowingNotices;

    public PlayerUIBlock GetCurrentPlayerBlock() => player.Block;

    public PlayerUIBlock GetOpponentPlayerBlock() => opponent.Block;

    public RectTransform GetPreviewCard() => RectTransform.Of(deckBuildingPreviewCard.cardRenderUI.Object);

    public RectTransform GetPlayerEndTurnButton() => endTurnButtonPlayer.Area;

    public bool IsTableCovered { get; private set; }

    internal bool IsPlayerAway => absenceDetector.IsPlayerAway;

    /// <summary>
    /// Null until a match has ended. It outlives the match, because OnTurnOff fills it in just
    /// before ending the game.
    /// </summary>
    internal MatchEnding? LastMatchEnding { get; private set; }

    bool IsMenuOpen => pauseMenu.Object.IsActiveSelf;

    public void UI_MenuButton()
    {
        if (IsMenuOpen)
        {
            UI_HideMenu();
            return;
        }
        pauseMenu.Show();
        screen.NullIfDestroyed()?.StopDraggingAndPreviews();
        SetInputEnabled(false);
        // Comes after StopDraggingAndPreviews, because a preview that closes reports the cover
        // anew through Close, and the menu must have the last word.
        SetTableCovered(true);
        EventManager.Fire(this, new Au_In());
    }

    /// <summary>
    /// Also called when the match ends or the player resigns, perhaps with the menu already hidden.
    /// Input is switched on and the table uncovered in either case.
    /// </summary>
    public void UI_HideMenu()
    {
        pauseMenu.Hide();
        SetInputEnabled(true);
        SetTableCovered(false);
        EventManager.Fire(this, new Au_Out());
    }

    public void UI_ShowSettings()
    {
        if (UIPanelService.IsDefined(Hub_UIPanelIds.SettingsPopup))
            UIPanelService.GetPanel(Hub_UIPanelIds.SettingsPopup).ShowPopup();
        EventManager.Fire(this, new Au_In());
    }

    /// <summary>
    /// Only opens the question. The match is given up in PNL_ResigningPopup.PlayerResigned, once
    /// the player confirms.
    /// </summary>
    public void UI_Resign()
    {
        screen?.OpenResignPopup();
        EventManager.Fire(this, new Au_In());
    }

    /// <summary>
    /// Returns whether the window may close. During a match, the first attempt only asks whether to give up.
    /// </summary>
    bool ConfirmClosing()
    {
        // The pattern fails both when there is no match screen and when the popup is already open,
        // so a second attempt to close the window goes through. An unfinished tutorial or a
        // decided match has nothing to give up and also closes at once.
        if (screen is not { ResignPopupOpen: false } || !GameplayService.PlayerData.HasCompletedFTUE
            || GameplayService.gameState.gameEnded)
            return true;
        screen.OpenResignPopup();
        // Set for this opening only, since closing the popup resets it. Resigning from the pause
        // menu therefore leaves the program running.
        UIPanelService.GetPanel<PNL_ResigningPopup>().QuitsAfterResigning = true;
        return false;
    }

    public void UI_TurnHistoryButton()
    {
        SetTurnHistoryVisible(!turnHistory.Object.IsActiveSelf);
        EventManager.Fire(this, new Au_In());
    }

    internal void CloseTurnHistory() => SetTurnHistoryVisible(false);

    protected override void OnInit()
    {
        absenceDetector = new(World);
        // Stays null where the panel is not defined, so the callbacks in Bind use it with a null
        // check.
        selectATargetPanel ??= UIPanelService.IsDefined(CardGame_UIPanelIds.SelectATarget)
            ? UIPanelService.GetPopup<PNL_SelectATarget>(CardGame_UIPanelIds.SelectATarget) : null;
    }

    protected override void OnTurnOn()
    {
        absenceDetector.OnMatchStart();
        // Without a running match the callbacks are not bound, but the rest of the HUD is still
        // reset below.
        screen = GameplayService.HasInstance ? GameplayService.gameplayUIManager : null;
        if (screen is not null)
            Bind(screen);
        player.Clear();
        opponent.Clear();
        player.SetName(GameplayService.PlayerData.DisplayName);
        blockEndTurnButton.SetActive(false);
        ftueLockEndTurnButton = false;
        CloseTurnHistory();
        recentTurnsRow.Object.SetActive(false);
        // If the previous match ended suddenly, its banners are still visible.
        fatigueObject.Object.SetActive(false);
        yourTurn.Object.SetActive(false);
        (blockEndTurnEnumerator, endTurnBlockButtonActive) = (null, false);
        // Notices left waiting from the previous match must not appear in this one.
        queuedNoticeIds.Clear();
        isShowingNotices = false;
        var hasCompletedTutorial = GameplayService.PlayerData.HasCompletedFTUE;
        pauseMenuForfeitButton.SetActive(hasCompletedTutorial);
        // Without the forfeit button the menu needs 130 units less height: 450 instead of 580.
        pauseMenuArea.SizeDelta = new(720, hasCompletedTutorial ? 580 : 450);
        Get<CanvasGroup>()!.Alpha = 0;
        clock.Run(duration: 0, OwnTurnColor);
        emoteManager.ResetPanel();
        World.CanClose = ConfirmClosing;
        // Paired with the removal in OnTurnOff. Without it, each further match would add another
        // call of AlignAfterResize per resize.
        World.Screen.Resized += AlignAfterResize;
    }

    /// <summary>
    /// The order matters: previews and the menu close while the screen is still set, because
    /// UI_HideMenu switches the input back on through it. The screen is let go only after the
    /// ending has been recorded and the game ended.
    /// </summary>
    protected override void OnTurnOff()
    {
        World.Screen.Resized -= AlignAfterResize;
        World.CanClose = static () => true;
        HideNow(deckBuildingPreviewPanel);
        HideNow(powerPreviewPanel);
        UI_HideMenu();
        // Built before EndGame is called, so that the record does not depend on what EndGame
        // leaves of the state and the turn history.
        LastMatchEnding =
            MatchEnding.Create(GameplayService.gameState, screen.NullIfDestroyed()?.GetTurnHistory ?? []);
        if (GameplayService.HasInstance)
            GameplayService.Instance!.EndGame();
        screen = null;
        clock.Stop();
        displayFatigueQueue.Clear();
        // If the coroutine is cut off in the middle of a banner, it never lowers the flag itself.
        // A flag left true would keep FailedToDrawCard from showing fatigue in the next match.
        fatigueDisplaying = false;
    }

    /// <summary>
    /// Each callback is assigned, not added, so binding the same manager again replaces the old
    /// handlers instead of doubling the calls.
    /// </summary>
    void Bind(GameplayUIManager battleScreen)
    {
        battleScreen.ftueLockEndTurnButton = FTUELockEndTurnButton;
        battleScreen.blockEndTurnButton = BlockEndTurnButton;
        battleScreen.EnableEndTurnButtonAction = EnableEndTurnButton;
        battleScreen.NoTurnsLeftAction = NoTurnsLeft;
        battleScreen.TurnNearlyOver = () =>
            StartRoutine(RunWhenSecondsLeft(
                MasterServerManager.Settings.ShortendedTurnTime, ShowTurnNearlyOverIndicator));
        battleScreen.ToggleEndTurnVisiblity = isVisible =>
            endturnButtonCanvasGroup.FadeTo(isVisible ? 1 : 0, isVisible ? 0.3f : 0.4f);
        battleScreen.EndTurnRequested = () => StartRoutine(RunWhenSecondsLeft(0, OnTimeUp));
        battleScreen.ShowPreviewCard = ShowPreviewCard;
        // A preview closes at once if onNextTap is null, and otherwise at the player's next tap.
        battleScreen.HidePreviewCard = onNextTap => HidePreview(deckBuildingPreviewPanel, onNextTap);
        battleScreen.ShowPreviewPower = ShowPreviewPower;
        battleScreen.HidePreviewPower = onNextTap => HidePreview(powerPreviewPanel, onNextTap);
        battleScreen.TurnActionAdded = () =>
        {
            // A hidden history can be skipped, because SetTurnHistoryVisible fills it again
            // whenever it opens.
            if (turnHistory.Object.IsActive)
                turnHistory.DisplayTurns();
            UpdateRecentTurns(battleScreen);
        };
        battleScreen.Announce = QueueNotice;
        battleScreen.MatchDecided = () =>
        {
            CloseTurnHistory();
            // Hidden here because UpdateRecentTurns leaves the row untouched once the game has
            // ended.
            recentTurnsRow.Object.SetActive(false);
            if (IsMenuOpen)
                UI_HideMenu();
        };
        battleScreen.AlignUI = AlignUI;
        battleScreen.DebugPauseMenu = DebugPause;
        battleScreen.SetSelectTargetTextPosition = () => selectATargetPanel?.ShowPopup();
        battleScreen.HideSelectTargetTextPosition = () => selectATargetPanel?.UI_ClosePopup_Confirm();
        battleScreen.StartTurnAction = activePlayerID =>
        {
            StartTurn(activePlayerID);
            UpdateRecentTurns(battleScreen);
        };

        battleScreen.SetPlayerHealthAction = player.SetHealth;
        battleScreen.SetPlayerManaAction = player.SetMana;
        battleScreen.SetPlayerArmorAction = player.SetArmor;
        battleScreen.SetPlayerWeaponAction = player.SetWeapon;
        battleScreen.SetPlayerPowerAction = player.SetPowerCost;
        battleScreen.SetPlayerPowerUsable = (isUsableNow, isUnusedThisTurn) =>
        {
            player.powerHighlight.SetActive(isUsableNow);
            player.SetPowerUnusedThisTurn(isUnusedThisTurn);
        };
        battleScreen.SetPlayerPowerSelected = player.powerHighlightSelected.SetActive;
        battleScreen.SetPlayerDeckCardsCountAction = count => player.deckCountText.ChangeAndBounce($"{count}");
        battleScreen.PlayerFailedToDrawCardAction = FailedToDrawCard;

        battleScreen.SetOpponentNameAction = SetOpponentName;
        battleScreen.SetOpponentHealthAction = opponent.SetHealth;
        battleScreen.SetOpponentManaAction = opponent.SetMana;
        battleScreen.SetOpponentArmorAction = opponent.SetArmor;
        battleScreen.SetOpponentWeaponAction = opponent.SetWeapon;
        battleScreen.SetOpponentPowerAction = opponent.SetPowerCost;
        battleScreen.SetOpponentPowerUsable = opponent.powerHighlight.SetActive;
        battleScreen.SetOpponentPowerSelected = opponent.powerHighlightSelected.SetActive;
        battleScreen.SetOpponentDeckCardsCountAction = count => opponent.deckCountText.ChangeAndBounce($"{count}");
        battleScreen.SetOpponentHandCardsCountAction = count => opponent.handCountText.ChangeAndBounce($"{count}");
        // Both sides share one handler, queue and banner, so the numbers appear in the order of
        // the failed draws, whichever side drew.
        battleScreen.OpponentFailedToDrawCardAction = FailedToDrawCard;
    }

    /// <summary>
    /// One key press undoes one thing, the most pressing first: a started action, then an enlarged
    /// preview, then the turn history. Only when none of these applies does the menu open.
    /// </summary>
    void OnEscape()
    {
        if (screen.NullIfDestroyed()?.CancelAction() == true)
            return;
        if (IsTableCovered)
        {
            // Here, only an enlarged card or power can cover the table, because an open menu handles the Escape key
            // itself.
            deckBuildingPreviewCard.CloseIfAwaitingTap();
            previewPower.CloseIfAwaitingTap();
        }
        else if (turnHistory.Object.IsActiveSelf)
            UI_TurnHistoryButton();
        else
            UI_MenuButton();
    }

    void SetTurnHistoryVisible(bool isVisible)
    {
        turnHistory.Object.SetActive(isVisible);
        if (isVisible)
            turnHistory.DisplayTurns();
    }

    void UpdateRecentTurns(GameplayUIManager battleScreen)
    {
        if (GameplayService.gameState.gameEnded)
            return;
        // Read before Refresh, which can show the row. Only the change from hidden to shown holds
        // back the tooltip, so later updates do not disturb one that the player is reading.
        var wasShown = recentTurnsRow.Object.IsActive;
        recentTurnsRow.Refresh(GameplayService.gameState, battleScreen.GetTurnHistory,
            isTutorial: !GameplayService.PlayerData.HasCompletedFTUE);
        if (!wasShown && recentTurnsRow.Object.IsActive)
            tooltip.HideUntilPointerMoves();
    }

    /// <summary>
    /// Locked mana lasts until its owner's turn ends. If the active ID is the current player's, the
    /// opponent's turn has just ended and the opponent's badge goes; any other ID, or no current
    /// player, ends the player's own badge.
    /// </summary>
    void StartTurn(int activePlayerID)
    {
        var isOwnTurn = activePlayerID == GameplayService.gameState.currentPlayer?.photonID;
        var sideWhoseTurnEnded = isOwnTurn ? opponent : player;
        sideWhoseTurnEnded.lockedManaBadge.End();
    }

    void SetOpponentName(string name)
    {
        var shortName = PlayerNames.Shorten(name);
        // A name that is blank after shortening is replaced by the one the gameplay service holds.
        opponent.SetName(string.IsNullOrWhiteSpace(shortName) ? GameplayService.Instance?.opponentName : shortName);
    }

    /// <summary>Shows the damage that a player takes for drawing from an empty deck.</summary>
    void FailedToDrawCard(int fatigueCount)
    {
        if (!GameplayService.PlayerData.HasCompletedFTUE || fatigueCount <= 0)
            return;
        displayFatigueQueue.Enqueue(fatigueCount);
        // A running coroutine picks up the new number by itself on its next pass.
        if (!fatigueDisplaying)
            StartRoutine(DisplayFatigue());
    }

    /// <summary>
    /// If counts 1 and 2 arrive together, 1 shows for five seconds and hides, then 2 does the same.
    /// Nothing yields between finding the queue empty and lowering the flag, so no count can slip
    /// in between and be stranded.
    /// </summary>
    IEnumerator DisplayFatigue()
    {
        fatigueDisplaying = true;
        while (displayFatigueQueue.TryDequeue(out var count))
        {
            fatigueText.SetSubstituteStrings([$"{count}"]);
            fatigueObject.Show();
            yield return Wait.Seconds(FatigueSeconds);
            fatigueObject.Hide();
        }
        fatigueDisplaying = false;
    }

    /// <summary>
    /// The table counts as covered only if there is a match screen and the tutorial is not the one
    /// showing the card.
    /// </summary>
    void ShowPreviewCard(RuntimeCard card)
    {
        deckBuildingPreviewPanel.Show();
        deckBuildingPreviewCard.SetRuntimeCardData(card);
        // A covered table hides the tutorial's hints, so the tutorial's own card does not count as a cover.
        SetTableCovered(screen is { tutorialShowsCard: false });
        EventManager.Fire(this, new Au_PreviewSelectedCard());
    }

    void ShowPreviewPower(RuntimePower power)
    {
        powerPreviewPanel.Show();
        previewPower.SetRuntimePowerData(power);
        SetTableCovered(true);
        EventManager.Fire(this, new Au_PreviewSelectedCard());
    }

    void ShowCardUntilTap(CardID cardId)
    {
        screen.NullIfDestroyed()?.StopDraggingAndPreviews();
        ShowPreviewCard(CreatePreviewCard(cardId));
        // The empty action is not the same as null: it makes the preview wait for a tap, after
        // which only Close has work to do.
        HideAtNextTap(deckBuildingPreviewPanel, onNextTap: static () => { });
    }

    /// <summary>The card belongs to a temporary player, so that the match does not change.</summary>
    static RuntimeCard CreatePreviewCard(CardID cardId)
    {
        var state = GameplayService.gameState;
        // Needs a current player, whose underlying player object and environment the temporary one
        // reuses.
        return new PlayerInfo(state.environment, state.currentPlayer!.player).CreateRuntimeCard(cardId)!;
    }

    void ShowPowerUntilTap(RuntimePower power)
    {
        screen.NullIfDestroyed()?.StopDraggingAndPreviews();
        ShowPreviewPower(power);
        HideAtNextTap(powerPreviewPanel, onNextTap: static () => { });
    }

    void HidePreview(ShowHideTweenAnimator preview, Action? onNextTap)
    {
        if (onNextTap is null)
            HideNow(preview);
        else
            HideAtNextTap(preview, onNextTap);
    }

    /// <summary>
    /// If the preview is waiting for a tap, CloseIfAwaitingTap returns true and the closing is left
    /// to the callback from HideAtNextTap. Otherwise it is closed here.
    /// </summary>
    void HideNow(ShowHideTweenAnimator preview)
    {
        if (!preview.Get<UI_RuntimePreviewManager>()!.CloseIfAwaitingTap())
            Close(preview);
    }

    /// <summary>
    /// The action runs before the preview closes, so the table still counts as covered at that
    /// moment. With no preview on show there is no tap to wait for, and the action runs at once, so
    /// that whoever relies on it is not left hanging.
    /// </summary>
    void HideAtNextTap(ShowHideTweenAnimator preview, Action onNextTap)
    {
        if (preview.IsShown)
            preview.Get<UI_RuntimePreviewManager>()!.WaitForTap(() =>
            {
                onNextTap();
                Close(preview);
            });
        else
            onNextTap();
    }

    void Close(ShowHideTweenAnimator preview)
    {
        // Closing twice is harmless: the second call plays no sound and sends no event.
        if (!preview.IsShown)
            return;
        preview.Hide();
        // The table stays covered if the pause menu is open, and is uncovered otherwise.
        SetTableCovered(IsMenuOpen);
        EventManager.Fire(this, new Au_HidePreviewedCard());
    }

    /// <summary>
    /// The property is assigned while the event is being built, so handlers that read
    /// IsTableCovered already see the new value. The event fires even if the value is unchanged.
    /// </summary>
    void SetTableCovered(bool isCovered) =>
        EventManager.Fire(this, new BattleTableCoveredEvent(IsTableCovered = isCovered));

    void DebugPause(bool gamePaused)
    {
        debugPauseBlocker.SetActive(gamePaused);
        // Written on every switch, so it gives the moment of the last pause or resume, not a
        // running time.
        debugPauseTimeText.SetTextDirectly($"{DateTime.Now:g}\n{typeof(PNL_GameplayUI).Assembly.GetName().Version}");
        Time.Scale = gamePaused ? 0 : 1;
    }

    /// <summary>
    /// Fills the HUD with fixed values, without needing a match. Equal minimum and maximum anchors
    /// pin a part to one point of its parent: the power image sits 21.4% across and 27% up.
    /// </summary>
    internal void ShowSampleValues()
    {
        // OnTurnOn leaves the HUD fully transparent.
        Get<CanvasGroup>()!.Alpha = 1;
        // During a match, these positions depend on the board.
        foreach (var (part, x, y) in (ReadOnlySpan<(RectTransform, float, float)>)
            [(player.powerImage.RectTransform, 0.214f, 0.27f), (player.deckCountText.ParentArea, 0.795f, 0.567f),
                (opponent.deckCountText.ParentArea, 0.977f, 0.767f)])
            (part.AnchorMin, part.AnchorMax) = (new(x, y), new(x, y));
        player.SetName("Nala");
        player.SetWeapon(attack: 3, durability: 2);
        opponent.SetWeapon(attack: 2, durability: 1);
        opponent.SetArmor(4);
        player.SetHealth(24);
        player.SetArmor(5);
        player.SetMana(new Stat { maxValue = 10, baseValueNoNotifiy = 5 });
        player.powerHighlight.SetActive(true);
        opponent.SetName("Sable#12");
        // Two values, so that the HUD also shows the change between them.
        opponent.SetHealth(22);
        opponent.SetHealth(18);
        opponent.SetMana(new Stat { maxValue = 10, baseValueNoNotifiy = 6 });
        endTurnButtonPlayer.Object.SetActive(true);
        endTurnButtonOpponent.SetActive(false);
        clock.Run(duration: 42, OwnTurnColor);
    }

    /// <summary>
    /// Does nothing without a living screen, so the menu can be hidden even when no match is
    /// running.
    /// </summary>
    void SetInputEnabled(bool isEnabled)
    {
        if (screen.IsAlive())
            screen.inputEnabled = isEnabled;
    }
}
