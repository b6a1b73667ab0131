using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle;

// The gong, which is the button that ends a turn, and the clock with the remaining time.
public sealed partial class PNL_GameplayUI
{
    const float ENDTURN_DELAY = 1, BlockTime = 1, NoticeHeight = 68;

    static readonly Color OwnTurn = Color.Parse("#8CF05A"), OtherTurn = Color.Parse("#B58CE8");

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
        get => !endTurnButtonPlayer.Interactable;
        set => endTurnButtonPlayer.Interactable = !value;
    }

    static bool IsOwnTurn => GameplayService.gameState.currentPlayer is { isActivePlayer: true };

    public void UI_EndTurnButton()
    {
        // If the player still has to choose a target for a card, the card returns to the hand. Otherwise the player
        // would pay for it without any effect.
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
        var isIntended = Time.Now - lastTimeEndedTurn > ENDTURN_DELAY;
        lastTimeEndedTurn = Time.Now;
        if (!isIntended || screen is not { } battle)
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

    void BlockEndTurnButton(bool enabled)
    {
        if (!enabled && ftueLockEndTurnButton)
            return;
        if (!IsOwnTurn)
        {
            (endTurnBlockTimer, endTurnBlockButtonActive) = (BlockTime, false);
            blockEndTurnButton.SetActive(false);
            blockEndTurnEnumerator?.Stop();
            blockEndTurnEnumerator = null;
            return;
        }
        endTurnBlockButtonActive = enabled;
        if (enabled && blockEndTurnEnumerator is null)
            blockEndTurnEnumerator = StartRoutine(ShowBlock());
        else if (enabled)
            endTurnBlockTimer = 0;
    }

    /// <summary>
    /// Blocks the gong as long as necessary and for up to a second longer, so that it does not flicker.
    /// </summary>
    IEnumerator ShowBlock()
    {
        blockEndTurnButton.SetActive(true);
        endTurnBlockTimer = 0;
        while (endTurnBlockTimer < BlockTime)
        {
            yield return null;
            endTurnBlockTimer += Time.Delta;
            if (endTurnBlockTimer >= BlockTime && endTurnBlockButtonActive)
                endTurnBlockTimer = 0;
        }
        blockEndTurnButton.SetActive(false);
        blockEndTurnEnumerator = null;
    }

    void EnableEndTurnButton(bool enabled)
    {
        if (enabled)
            absence.BeginTurn();
        clock.Run(GameplayService.gameState.turnDuration, enabled ? OwnTurn : OtherTurn);
        endTurnButtonPlayer.Object.SetActive(enabled);
        endTurnButtonOpponent.SetActive(!enabled);
        BlockEndTurnButton(ftueLockEndTurnButton);
        NoTurnsLeft(false);
        turnNearlyOverButton.Object.SetActive(false);
        screen?.UpdateHighlightStates();
        // During the tutorial, the teacher says what to do next.
        if (enabled && !ftueLockEndTurnButton)
            AnnounceTurn();
    }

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
            yield return Wait.For(static () => GameplayService.ActionQueue.IsIdle);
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

    /// <summary>
    /// Runs an action when the player's clock shows this time. The referee's clock is ahead, because it already runs
    /// while the player is still watching the opponent's actions.
    /// </summary>
    IEnumerator RunWhenSecondsLeft(float seconds, Action action)
    {
        yield return Wait.For(() => clock.Remaining <= seconds || !IsOwnTurn);
        if (IsOwnTurn)
            action();
    }

    void OnTimeUp()
    {
        absence.OnTimeUp();
        TryEndTurn();
    }

    void ShowTurnNearlyOverIndicator() => turnNearlyOverButton.Object.SetActive(true);

    void AnnounceTurn()
    {
        EventManager.Fire(this, new Au_ShowTurnPopup());
        // A player who was away has less time and should know why.
        var isShort = GameplayService.gameState.turnDuration == MasterServerManager.Settings.ShortendedTurnTime;
        AddNotice(isShort ? LocIDs.Gameplay_ShortTurn : LocIDs.Gameplay_YourTurn);
    }

    void AddNotice(LocID notice)
    {
        notices.Enqueue(notice);
        if (!isShowingNotices)
            StartRoutine(ShowNotices());
    }

    internal void ShowNotice(LocID notice)
    {
        yourTurnText.Set(notice);
        // This notice is wider, because it also contains an explanation.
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
            // A player who acts already knows whose turn it is, and wants to see the table.
            yield return Wait.For(() => Time.Now >= startTime + (notices.Count > 0 ? ShortNoticeTime : NoticeTime)
                || World.Input.TouchCount > 0 && notice != LocIDs.Gameplay_HandFull);
        }
        yourTurn.Hide();
        isShowingNotices = false;
    }
}
