using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.UI.Tweening;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle;

/// <summary>
/// The HUD of a match: the numbers and buttons in front of the table. Hiding this panel ends the match.
/// </summary>
public sealed partial class PNL_GameplayUI : UIPanel
{
    const float NoticeTime = 3, ShortNoticeTime = 1.2f, FatigueTime = 5;

    readonly Queue<int> displayFatigueQueue = [];

    /// <summary>The notices that will appear next at the top of the screen.</summary>
    readonly Queue<LocID> notices = [];
    HudSide player = null!, opponent = null!;
    ShowHideTweenAnimator pauseMenu = null!, yourTurn = null!, fatigueObject = null!, deckBuildingPreviewPanel = null!,
        powerPreviewPanel = null!;
    SceneObject pauseMenuForfeitButton = null!, debugPauseBlocker = null!;
    UILocLabelTextMesh debugPauseTimeText = null!, fatigueText = null!, yourTurnText = null!;
    UI_RuntimeCardPreviewManager deckBuildingPreviewCard = null!;
    UI_RuntimePowerPreviewManager previewPower = null!;
    UI_TurnHistoryManager turnHistory = null!;
    MissedTurnsRow missedTurn = null!;
    TableTooltip tooltip = null!;
    RectTransform leftExtentRect = null!, rightExtentRect = null!, pauseMenuArea = null!;
    EmoteManager emotes = null!;
    PNL_SelectATarget? selectATargetPanel;
    GameplayUIManager? screen;
    AbsenceDetector absenceDetector = null!;
    bool fatigueDisplaying, isShowingNotices;

    public PlayerUIBlock GetCurrentPlayerBlock() => player.Block;

    public PlayerUIBlock GetOpponentPlayerBlock() => opponent.Block;

    /// <summary>The enlarged card.</summary>
    public RectTransform GetPreviewCard() => RectTransform.Of(deckBuildingPreviewCard.cardRenderUI.Object);

    public RectTransform GetPlayerEndTurnButton() => endTurnButtonPlayer.Area;

    /// <summary>Whether the menu or an enlarged card covers the table.</summary>
    public bool IsTableCovered { get; private set; }

    /// <summary>Whether the player is away. This is also valid after the match.</summary>
    internal bool IsPlayerAway => absenceDetector.IsPlayerAway;

    /// <summary>How a hero was defeated in the previous match. Null if the match ended in another way.</summary>
    internal MatchEnding? Ending { get; private set; }

    bool IsMenuOpen => pauseMenu.Object.IsActiveSelf;

    public void UI_MenuButton()
    {
        if (IsMenuOpen)
        {
            UI_HideMenu();
            return;
        }
        pauseMenu.Show();
        screen.NullIfDestroyed()?.ResetHand();
        SetInput(false);
        SetTableCovered(true);
        EventManager.Fire(this, new Au_In());
    }

    public void UI_HideMenu()
    {
        pauseMenu.Hide();
        SetInput(true);
        SetTableCovered(false);
        EventManager.Fire(this, new Au_Out());
    }

    public void UI_ShowSettings()
    {
        if (UIPanelService.HasPanel(Hub_UIPanelIds.SettingsPopup))
            UIPanelService.GetPanel(Hub_UIPanelIds.SettingsPopup).ShowPopup();
        EventManager.Fire(this, new Au_In());
    }

    public void UI_Resign()
    {
        screen?.OpenResignPopup();
        EventManager.Fire(this, new Au_In());
    }

    /// <summary>
    /// Called when the player closes the window. During a match, the first attempt only asks whether to give up, and
    /// the second attempt closes the game.
    /// </summary>
    bool ConfirmClosing()
    {
        if (screen is not { ResignPopupOpen: false } || !GameplayService.Account.HasCompletedFTUE
            || GameplayService.gameState.gameEnded)
            return true;
        screen.OpenResignPopup();
        UIPanelService.GetPanel<PNL_ResigningPopup>().ClosesGame = true;
        return false;
    }

    public void UI_TurnHistoryButton()
    {
        ShowTurnHistory(!turnHistory.Object.IsActiveSelf);
        EventManager.Fire(this, new Au_In());
    }

    internal void CloseTurnHistory() => ShowTurnHistory(false);

    protected override void OnInit()
    {
        absenceDetector = new(World);
        selectATargetPanel ??= UIPanelService.HasPanel(CardGame_UIPanelIds.SelectATarget)
            ? UIPanelService.GetPopup<PNL_SelectATarget>(CardGame_UIPanelIds.SelectATarget) : null;
    }

    protected override void OnTurnOn()
    {
        absenceDetector.BeginMatch();
        screen = GameplayService.HasInstance ? GameplayService.gameplayUIManager : null;
        if (screen is not null)
            Bind(screen);
        player.Clear();
        opponent.Clear();
        player.SetName(GameplayService.Account.DisplayName);
        blockEndTurnButton.SetActive(false);
        ftueLockEndTurnButton = false;
        CloseTurnHistory();
        missedTurn.Object.SetActive(false);
        // If the previous match ended suddenly, these parts are still visible.
        fatigueObject.Object.SetActive(false);
        yourTurn.Object.SetActive(false);
        (blockEndTurnEnumerator, endTurnBlockButtonActive) = (null, false);
        notices.Clear();
        isShowingNotices = false;
        var hasCompletedTutorial = GameplayService.Account.HasCompletedFTUE;
        pauseMenuForfeitButton.SetActive(hasCompletedTutorial);
        pauseMenuArea.SizeDelta = new(720, hasCompletedTutorial ? 580 : 450);
        // The HUD is invisible until the match begins.
        Get<CanvasGroup>()!.Alpha = 0;
        clock.Run(0, OwnTurnColor);
        emotes.ResetPanel();
        World.CanClose = ConfirmClosing;
        World.Screen.Resized += AlignAfterResize;
    }

    protected override void OnTurnOff()
    {
        World.Screen.Resized -= AlignAfterResize;
        World.CanClose = static () => true;
        HidePreviewCard(null);
        HidePreviewPower(null);
        UI_HideMenu();
        Ending = MatchEnding.Create(GameplayService.gameState, screen.NullIfDestroyed()?.GetTurnHistory ?? []);
        if (GameplayService.HasInstance)
            GameplayService.Instance!.EndGame();
        screen = null;
        clock.Stop();
        displayFatigueQueue.Clear();
        fatigueDisplaying = false;
    }

    void Bind(GameplayUIManager battle)
    {
        battle.ftueLockEndTurnButton = FTUELockEndTurnButton;
        battle.blockEndTurnButton = BlockEndTurnButton;
        battle.EnableEndTurnButtonAction = EnableEndTurnButton;
        battle.NoTurnsLeftAction = NoTurnsLeft;
        battle.TurnNearlyOver = () =>
            StartRoutine(RunWhenSecondsLeft(
                MasterServerManager.Settings.ShortendedTurnTime, ShowTurnNearlyOverIndicator));
        battle.ToggleEndTurnVisiblity = isVisible =>
            endturnButtonCanvasGroup.FadeTo(isVisible ? 1 : 0, isVisible ? 0.3f : 0.4f);
        battle.EndTurnRequested = () => StartRoutine(RunWhenSecondsLeft(0, OnTimeUp));
        battle.ShowPreviewCard = ShowPreviewCard;
        battle.HidePreviewCard = HidePreviewCard;
        battle.ShowPreviewPower = ShowPreviewPower;
        battle.HidePreviewPower = HidePreviewPower;
        battle.TurnActionAdded = () =>
        {
            if (turnHistory.Object.IsActive)
                turnHistory.DisplayTurns();
            ShowMissedTurn(battle);
        };
        battle.Announce = QueueNotice;
        battle.MatchDecided = () =>
        {
            CloseTurnHistory();
            missedTurn.Object.SetActive(false);
            if (IsMenuOpen)
                UI_HideMenu();
        };
        battle.AlignUI = AlignUI;
        battle.DebugPauseMenu = DebugPause;
        battle.SetSelectTargetTextPosition = () => selectATargetPanel?.ShowPopup();
        battle.HideSelectTargetTextPosition = () => selectATargetPanel?.UI_ClosePopup_Confirm();
        battle.StartTurnAction = activePlayerID =>
        {
            StartTurn(activePlayerID);
            ShowMissedTurn(battle);
        };

        battle.SetPlayerHealthAction = player.SetHealthCount;
        battle.SetPlayerManaAction = player.SetManaCount;
        battle.SetPlayerArmorAction = player.SetArmor;
        battle.SetPlayerWeaponAction = player.SetWeapon;
        battle.SetPlayerPowerAction = player.SetPowerManaCost;
        battle.SetPlayerPowerUsable = (isUsable, isUnused) =>
        {
            player.powerHighlight.SetActive(isUsable);
            player.SetPowerUnused(isUnused);
        };
        battle.SetPlayerPowerSelected = player.powerHighlightSelected.SetActive;
        battle.SetPlayerDeckCardsCountAction = count => player.deckCountText.ChangeText($"{count}");
        battle.PlayerFailedToDrawCardAction = FailedToDrawCard;

        battle.SetOpponentNameAction = SetOpponentName;
        battle.SetOpponentHealthAction = opponent.SetHealthCount;
        battle.SetOpponentManaAction = opponent.SetManaCount;
        battle.SetOpponentArmorAction = opponent.SetArmor;
        battle.SetOpponentWeaponAction = opponent.SetWeapon;
        battle.SetOpponentPowerAction = opponent.SetPowerManaCost;
        battle.SetOpponentPowerUsable = opponent.powerHighlight.SetActive;
        battle.SetOpponentPowerSelected = opponent.powerHighlightSelected.SetActive;
        battle.SetOpponentDeckCardsCountAction = count => opponent.deckCountText.ChangeText($"{count}");
        battle.SetOpponentHandCardsCountAction = count => opponent.handCountText.ChangeText($"{count}");
        battle.OpponentFailedToDrawCardAction = FailedToDrawCard;
    }

    /// <summary>
    /// Called for the Escape key. Cancels an action, or closes an enlarged card or the history. If there is none of
    /// these, the menu opens. An open menu handles the key itself.
    /// </summary>
    void GoBack()
    {
        if (screen.NullIfDestroyed()?.CancelAction() == true)
            return;
        if (IsTableCovered)
        {
            deckBuildingPreviewCard.StopWaiting();
            previewPower.StopWaiting();
        }
        else if (turnHistory.Object.IsActiveSelf)
            UI_TurnHistoryButton();
        else
            UI_MenuButton();
    }

    void ShowTurnHistory(bool isShown)
    {
        turnHistory.Object.SetActive(isShown);
        if (isShown)
            turnHistory.DisplayTurns();
    }

    void ShowMissedTurn(GameplayUIManager battle)
    {
        if (GameplayService.gameState.gameEnded)
            return;
        var wasShown = missedTurn.Object.IsActive;
        missedTurn.Refresh(GameplayService.gameState, battle.GetTurnHistory,
            isTutorial: !GameplayService.Account.HasCompletedFTUE);
        if (!wasShown && missedTurn.Object.IsActive)
            tooltip.HideUntilPointerMoves();
    }

    /// <summary>When one player's turn starts, the other player's locked mana is available again.</summary>
    void StartTurn(int activePlayerID) =>
        (activePlayerID == GameplayService.gameState.currentPlayer?.photonID ? opponent : player).lockedManaBadge.End();

    void SetOpponentName(string name)
    {
        var shortName = PlayerNames.Shorten(name);
        opponent.SetName(string.IsNullOrWhiteSpace(shortName) ? GameplayService.Instance?.opponentName : shortName);
    }

    /// <summary>Shows the damage that a player takes for drawing from an empty deck.</summary>
    void FailedToDrawCard(int fatigueCount)
    {
        if (!GameplayService.Account.HasCompletedFTUE || fatigueCount <= 0)
            return;
        displayFatigueQueue.Enqueue(fatigueCount);
        if (!fatigueDisplaying)
            StartRoutine(DisplayFatigue());
    }

    IEnumerator DisplayFatigue()
    {
        fatigueDisplaying = true;
        while (displayFatigueQueue.TryDequeue(out var count))
        {
            fatigueText.SetSubstituteStrings([$"{count}"]);
            fatigueObject.Show();
            yield return Wait.Seconds(FatigueTime);
            fatigueObject.Hide();
        }
        fatigueDisplaying = false;
    }

    void ShowPreviewCard(RuntimeCard card)
    {
        deckBuildingPreviewPanel.Show();
        deckBuildingPreviewCard.SetRuntimeCardData(card);
        SetTableCovered(screen is { ftueShowsCard: false });
        EventManager.Fire(this, new Au_PreviewSelectedCard());
    }

    void ShowPreviewPower(RuntimePower power)
    {
        powerPreviewPanel.Show();
        previewPower.SetRuntimePowerData(power);
        SetTableCovered(true);
        EventManager.Fire(this, new Au_PreviewSelectedCard());
    }

    /// <summary>Enlarges a card from the history until the next tap.</summary>
    void ShowFromHistory(CardID id)
    {
        screen.NullIfDestroyed()?.ResetHand();
        ShowPreviewCard(CreateCard(id));
        HidePreviewCard(static () => { });
    }

    /// <summary>
    /// Creates a card for a preview. It belongs to a temporary player, so that the match does not change.
    /// </summary>
    static RuntimeCard CreateCard(CardID id)
    {
        var state = GameplayService.gameState;
        return new PlayerInfo(state.environment, state.currentPlayer!.player).CreateRuntimeCard(id)!;
    }

    void ShowFromHistory(RuntimePower power)
    {
        screen.NullIfDestroyed()?.ResetHand();
        ShowPreviewPower(power);
        HidePreviewPower(static () => { });
    }

    void HidePreviewCard(Action? _callback) => Hide(deckBuildingPreviewPanel, deckBuildingPreviewCard, _callback);

    void HidePreviewPower(Action? _callback) => Hide(powerPreviewPanel, previewPower, _callback);

    /// <summary>Closes a preview after the player's next tap, or immediately if there is no callback.</summary>
    void Hide(ShowHideTweenAnimator preview, UI_RuntimePreviewManager content, Action? callback)
    {
        if (callback is null)
        {
            if (!content.StopWaiting())
                Close();
        }
        else if (preview.IsShown)
            content.WaitForTap(() =>
            {
                callback();
                Close();
            });
        else
            callback();

        void Close()
        {
            if (!preview.IsShown)
                return;
            preview.Hide();
            SetTableCovered(IsMenuOpen);
            EventManager.Fire(this, new Au_HidePreviewedCard());
        }
    }

    void SetTableCovered(bool isCovered) => EventManager.Fire(this, new TableCoveredEvent(IsTableCovered = isCovered));

    void DebugPause(bool gamePaused)
    {
        debugPauseBlocker.SetActive(gamePaused);
        debugPauseTimeText.SetTextDirectly($"{DateTime.Now:g}\n{typeof(PNL_GameplayUI).Assembly.GetName().Version}");
        Time.Scale = gamePaused ? 0 : 1;
    }

    /// <summary>Shows sample values in a HUD without a match.</summary>
    internal void ShowSample()
    {
        Get<CanvasGroup>()!.Alpha = 1;
        // Without a board, these parts need the positions that they usually get from the board.
        foreach (var (part, x, y) in (ReadOnlySpan<(RectTransform, float, float)>)
            [(player.powerImage.RectTransform, 0.214f, 0.27f), (player.deckCountText.Background, 0.795f, 0.567f),
                (opponent.deckCountText.Background, 0.977f, 0.767f)])
            (part.AnchorMin, part.AnchorMax) = (new(x, y), new(x, y));
        player.SetName("Nala");
        player.SetWeapon(3, 2);
        opponent.SetWeapon(2, 1);
        opponent.SetArmor(4);
        player.SetHealthCount(24);
        player.SetArmor(5);
        player.SetManaCount(new Stat { maxValue = 10, baseValueNoNotifiy = 5 });
        player.powerHighlight.SetActive(true);
        opponent.SetName("Sable#12");
        opponent.SetHealthCount(22);
        opponent.SetHealthCount(18);
        opponent.SetManaCount(new Stat { maxValue = 10, baseValueNoNotifiy = 6 });
        endTurnButtonPlayer.Object.SetActive(true);
        endTurnButtonOpponent.SetActive(false);
        clock.Run(42, OwnTurnColor);
    }

    void SetInput(bool isEnabled)
    {
        if (screen.IsAlive())
            screen.inputEnabled = isEnabled;
    }
}
