using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle;

// The gong (the button that ends a turn), the clock around it, and the notices at the top of the screen.
public sealed partial class PNL_GameplayUI
{
    const float ENDTURN_DELAY = 1, MinBlockTime = 1, NoticeHeight = 68;

    static readonly Color OwnTurnColor = Color.Parse("#8CF05A"), OpponentTurnColor = Color.Parse("#B58CE8");

    static readonly Color[] turnNearlyOverButtonColors = [Color.Parse("#FF6A4A"), Color.Parse("#FFE45A")];

    /// <summary>The colours of the gong while the player can still act.</summary>
    static readonly Tone ActiveGongTone = new(Color.Parse("#8EE0C0"), Color.Parse("#34A08A"), Color.Parse("#1C6260"));

    SceneObject endTurnShine = null!;
    Button endTurnButtonPlayer = null!;
    SceneObject endTurnButtonOpponent = null!, blockEndTurnButton = null!, noTurnsLeft = null!;
    CanvasGroup endturnButtonCanvasGroup = null!;
    Image turnNearlyOverButton = null!;
    TurnClock clock = null!;
    bool endTurnBlockButtonActive;
    float endTurnBlockTimer;
    Routine? blockEndTurnEnumerator, noTurnsLeftRoutine;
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
        // If a played card still needs a target, the click only returns the card to the hand. Ending the turn would
        // waste the card.
        if (screen?.currentTargetArrow is { forceTapTargeting: true } && screen.CancelAction())
            return;
        if (IsOwnTurn && screen?.GetTurnHistory is [.., { isPlayerTurn: true } turn])
            turn.WasPlayerPresent = true;
        TryEndTurn();
    }

    void TryEndTurn()
    {
        if (ftueLockEndTurnButton)
            return;
        var isRepeated = Time.Now - lastTimeEndedTurn <= ENDTURN_DELAY;
        lastTimeEndedTurn = Time.Now;
        if (isRepeated || screen is not { } battle)
            return;
        battle.blockEndTurnButton?.Invoke(true);
        EventManager.Fire(this, new Au_In());
        GameplayService.ActionQueue.EndTurnQueueAction(new ActionQueueItem(EndTurn(battle),
            () => battle.blockEndTurnButton?.Invoke(false)));
    }

    IEnumerator EndTurn(GameplayUIManager battle)
    {
        // If a turn ended before the match had begun, the match would never begin.
        if (!GameplayService.gameState.gameStarted || !IsOwnTurn)
            yield break;
        GameplayService.Instance!.gameplayController!.StopTurn(GameplayService.gameState.currentPlayer);
        battle.interactionHandler.SetCursorState(CursorState.Idle);
        battle.UpdateHighlightStates();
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
            (endTurnBlockTimer, endTurnBlockButtonActive) = (MinBlockTime, false);
            blockEndTurnButton.SetActive(false);
            blockEndTurnEnumerator?.Stop();
            blockEndTurnEnumerator = null;
            return;
        }
        endTurnBlockButtonActive = isBlocked;
        if (isBlocked && blockEndTurnEnumerator is null)
            blockEndTurnEnumerator = StartRoutine(ShowBlock());
        else if (isBlocked)
            endTurnBlockTimer = 0;
    }

    /// <summary>Blocks the gong for at least a second, so that it does not flicker.</summary>
    IEnumerator ShowBlock()
    {
        blockEndTurnButton.SetActive(true);
        endTurnBlockTimer = 0;
        while (endTurnBlockTimer < MinBlockTime)
        {
            yield return null;
            endTurnBlockTimer += Time.Delta;
            if (endTurnBlockTimer >= MinBlockTime && endTurnBlockButtonActive)
                endTurnBlockTimer = 0;
        }
        blockEndTurnButton.SetActive(false);
        blockEndTurnEnumerator = null;
    }

    void EnableEndTurnButton(bool isOwnTurn)
    {
        if (isOwnTurn)
            absenceDetector.BeginTurn();
        clock.Run(GameplayService.gameState.turnDuration, isOwnTurn ? OwnTurnColor : OpponentTurnColor);
        endTurnButtonPlayer.Object.SetActive(isOwnTurn);
        endTurnButtonOpponent.SetActive(!isOwnTurn);
        BlockEndTurnButton(ftueLockEndTurnButton);
        NoTurnsLeft(false);
        turnNearlyOverButton.Object.SetActive(false);
        screen?.UpdateHighlightStates();
        // While the tutorial locks the gong, its teacher says what to do, so no notice is needed.
        if (isOwnTurn && !ftueLockEndTurnButton)
            AnnounceTurn();
    }

    /// <param name="isDone">Whether the player can do nothing more in this turn.</param>
    void NoTurnsLeft(bool isDone)
    {
        noTurnsLeftRoutine?.Stop();
        if (isDone && !ftueLockEndTurnButton)
            noTurnsLeftRoutine = StartRoutine(ShowWhenIdle());
        else
            ShowNoTurnsLeft(false);

        // A card that was just played may still allow another action.
        IEnumerator ShowWhenIdle()
        {
            yield return Wait.Until(static () => GameplayService.ActionQueue.IsIdle);
            ShowNoTurnsLeft(true);
        }
    }

    void ShowNoTurnsLeft(bool isDone)
    {
        noTurnsLeft.SetActive(isDone);
        endTurnShine.SetActive(isDone);
        endTurnButtonPlayer.Get<ButtonAnimation>()!.Tone = isDone ? Tone.Gold : ActiveGongTone;
        turnNearlyOverButton.Color = turnNearlyOverButtonColors[isDone ? 1 : 0];
    }

    /// <summary>Runs an action when the player's clock shows this time, unless the turn ends first.</summary>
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
        // A player who has missed a turn has less time in the next one, and should know why.
        var isShort = GameplayService.gameState.turnDuration == MasterServerManager.Settings.ShortendedTurnTime;
        QueueNotice(isShort ? LocIDs.Gameplay_ShortTurn : LocIDs.Gameplay_YourTurn);
    }

    void QueueNotice(LocID notice)
    {
        notices.Enqueue(notice);
        if (!isShowingNotices)
            StartRoutine(ShowNotices());
    }

    internal void ShowNotice(LocID notice)
    {
        yourTurnText.Set(notice);
        // The notice about a short turn also gives the reason, so it is wider.
        yourTurn.Area.SizeDelta = new(notice == LocIDs.Gameplay_ShortTurn ? 980 : 540, NoticeHeight);
        yourTurn.Show();
    }

    IEnumerator ShowNotices()
    {
        isShowingNotices = true;
        while (notices.TryDequeue(out var notice))
        {
            ShowNotice(notice);
            var startTime = Time.Now;
            // A tap ends every notice early, except the one about a full hand.
            yield return Wait.Until(() => Time.Now >= startTime + (notices.Count > 0 ? ShortNoticeTime : NoticeTime)
                || World.Input.TouchCount > 0 && notice != LocIDs.Gameplay_HandFull);
        }
        yourTurn.Hide();
        isShowingNotices = false;
    }
}
