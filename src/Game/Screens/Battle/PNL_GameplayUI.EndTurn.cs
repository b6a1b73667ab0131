using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle;

public sealed partial class PNL_GameplayUI
{
    const float ENDTURN_DELAY = 1, MinButtonBlockSeconds = 1, NoticeHeight = 68;

    static readonly Color OwnTurnColor = Color.Parse("#8CF05A"), OpponentTurnColor = Color.Parse("#B58CE8");

    static readonly Color[] turnNearlyOverButtonColors = [Color.Parse("#FF6A4A"), Color.Parse("#FFE45A")];

    static readonly Tone EndTurnButtonTone =
        new(Color.Parse("#8EE0C0"), Color.Parse("#34A08A"), Color.Parse("#1C6260"));

    SceneObject endTurnShine = null!;
    Button endTurnButtonPlayer = null!;
    SceneObject endTurnButtonOpponent = null!, blockEndTurnButton = null!, noTurnsLeft = null!;
    CanvasGroup endturnButtonCanvasGroup = null!;
    Image turnNearlyOverButton = null!;
    TurnClock clock = null!;
    bool endTurnBlockButtonActive;
    float endTurnBlockTimer;
    Routine? blockEndTurnEnumerator, outOfMovesRoutine;
    double lastTimeEndedTurn;

    /// <summary>Whether the tutorial prevents the player from ending the turn.</summary>
    bool ftueLockEndTurnButton
    {
        get => !endTurnButtonPlayer.IsInteractable;
        set => endTurnButtonPlayer.IsInteractable = !value;
    }

    static bool IsOwnTurn => GameplayService.gameState.currentPlayer is { isActivePlayer: true };

    public void UI_EndTurnButton()
    {
        // While a played card still needs a target, the button only returns it to the hand. Ending the turn would
        // waste the card.
        if (screen?.currentTargetArrow is { forceTapTargeting: true } && screen.CancelAction())
            return;
        // In the turn history, pressing "End turn" also counts as acting.
        if (IsOwnTurn && screen?.GetTurnHistory is [.., { isPlayerTurn: true } currentTurn])
            currentTurn.HasTurnOwnerActed = true;
        TryEndTurn();
    }

    void TryEndTurn()
    {
        if (ftueLockEndTurnButton)
            return;
        var isRepeated = Time.Now - lastTimeEndedTurn <= ENDTURN_DELAY;
        lastTimeEndedTurn = Time.Now;
        if (isRepeated || screen is not { } battleScreen)
            return;
        battleScreen.blockEndTurnButton?.Invoke(true);
        EventManager.Fire(this, new Au_In());
        GameplayService.ActionQueue.EndTurnQueueAction(new ActionQueueItem(EndTurn(battleScreen),
            () => battleScreen.blockEndTurnButton?.Invoke(false)));
    }

    IEnumerator EndTurn(GameplayUIManager battleScreen)
    {
        // If a turn ended before the match had begun, the match would never begin.
        if (!GameplayService.gameState.gameStarted || !IsOwnTurn)
            yield break;
        GameplayService.Instance!.gameplayController!.StopTurn(GameplayService.gameState.currentPlayer);
        battleScreen.interactionHandler.SetCursorState(CursorState.Idle);
        battleScreen.UpdateHighlightStates();
        EventManager.Fire(this, new Au_EndTurn());
        yield return null;
    }

    void FTUELockEndTurnButton(bool isLocked)
    {
        ftueLockEndTurnButton = isLocked;
        BlockEndTurnButton(isLocked);
        screen?.UpdateHighlightStates();
    }

    void BlockEndTurnButton(bool isBlocked)
    {
        if (!isBlocked && ftueLockEndTurnButton)
            return;
        if (!IsOwnTurn)
        {
            (endTurnBlockTimer, endTurnBlockButtonActive) = (MinButtonBlockSeconds, false);
            blockEndTurnButton.SetActive(false);
            blockEndTurnEnumerator?.Stop();
            blockEndTurnEnumerator = null;
            return;
        }
        endTurnBlockButtonActive = isBlocked;
        if (isBlocked && blockEndTurnEnumerator is null)
            blockEndTurnEnumerator = StartRoutine(ShowBlockedEndTurnButton());
        else if (isBlocked)
            endTurnBlockTimer = 0;
    }

    /// <summary>Blocks the button for at least a second, because a shorter block would look like flicker.</summary>
    IEnumerator ShowBlockedEndTurnButton()
    {
        blockEndTurnButton.SetActive(true);
        endTurnBlockTimer = 0;
        while (endTurnBlockTimer < MinButtonBlockSeconds)
        {
            yield return null;
            endTurnBlockTimer += Time.Delta;
            if (endTurnBlockTimer >= MinButtonBlockSeconds && endTurnBlockButtonActive)
                endTurnBlockTimer = 0;
        }
        blockEndTurnButton.SetActive(false);
        blockEndTurnEnumerator = null;
    }

    void EnableEndTurnButton(bool isOwnTurn)
    {
        if (isOwnTurn)
            absenceDetector.OnTurnStart();
        clock.Run(GameplayService.gameState.turnDuration, isOwnTurn ? OwnTurnColor : OpponentTurnColor);
        endTurnButtonPlayer.Object.SetActive(isOwnTurn);
        endTurnButtonOpponent.SetActive(!isOwnTurn);
        BlockEndTurnButton(ftueLockEndTurnButton);
        NoTurnsLeft(isOutOfMoves: false);
        turnNearlyOverButton.Object.SetActive(false);
        screen?.UpdateHighlightStates();
        if (isOwnTurn && !ftueLockEndTurnButton)
            AnnounceTurn();
    }

    void NoTurnsLeft(bool isOutOfMoves)
    {
        outOfMovesRoutine?.Stop();
        if (isOutOfMoves && !ftueLockEndTurnButton)
            outOfMovesRoutine = StartRoutine(ShowWhenIdle());
        else
            SetOutOfMoves(false);

        IEnumerator ShowWhenIdle()
        {
            // Actions in the queue may allow further moves.
            yield return Wait.Until(static () => GameplayService.ActionQueue.IsIdle);
            SetOutOfMoves(true);
        }
    }

    void SetOutOfMoves(bool isOutOfMoves)
    {
        noTurnsLeft.SetActive(isOutOfMoves);
        endTurnShine.SetActive(isOutOfMoves);
        endTurnButtonPlayer.Get<ButtonLook>()!.Tone = isOutOfMoves ? Tone.Gold : EndTurnButtonTone;
        turnNearlyOverButton.Color = turnNearlyOverButtonColors[isOutOfMoves ? 1 : 0];
    }

    IEnumerator RunWhenSecondsLeft(float seconds, Action action)
    {
        yield return Wait.Until(() => clock.RemainingSeconds <= seconds || !IsOwnTurn);
        if (IsOwnTurn)
            action();
    }

    void OnTimeUp()
    {
        absenceDetector.OnTimeUp();
        TryEndTurn();
    }

    void ShowTurnNearlyOverIndicator() => turnNearlyOverButton.Object.SetActive(true);

    void AnnounceTurn()
    {
        EventManager.Fire(this, new Au_ShowTurnPopup());
        var isShortened = GameplayService.gameState.turnDuration == MasterServerManager.Settings.ShortendedTurnTime;
        QueueNotice(isShortened ? LocIDs.Gameplay_ShortTurn : LocIDs.Gameplay_YourTurn);
    }

    void QueueNotice(LocID noticeId)
    {
        queuedNoticeIds.Enqueue(noticeId);
        if (!isShowingNotices)
            StartRoutine(ShowQueuedNotices());
    }

    internal void ShowNotice(LocID noticeId)
    {
        noticeText.Set(noticeId);
        yourTurn.Area.SizeDelta = new(noticeId == LocIDs.Gameplay_ShortTurn ? 980 : 540, NoticeHeight);
        yourTurn.Show();
    }

    IEnumerator ShowQueuedNotices()
    {
        isShowingNotices = true;
        while (queuedNoticeIds.TryDequeue(out var noticeId))
        {
            ShowNotice(noticeId);
            var startTime = Time.Now;
            var endsWithTap = noticeId != LocIDs.Gameplay_HandFull;
            yield return Wait.Until(() =>
                Time.Now >= startTime + (queuedNoticeIds.Count > 0 ? MinNoticeSeconds : NoticeSeconds)
                || World.Input.TouchCount > 0 && endsWithTap);
        }
        yourTurn.Hide();
        isShowingNotices = false;
    }
}
