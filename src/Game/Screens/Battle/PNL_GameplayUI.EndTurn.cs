using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Battle;

// The gong that ends a turn, and the clock with the remaining time.
public sealed partial class PNL_GameplayUI
{
    const float ENDTURN_DELAY = 1, BlockTime = 1, NoticeHeight = 68;

    static readonly Color OwnTurn = Color.Parse("#8CF05A"), OtherTurn = Color.Parse("#B58CE8");

    static readonly Color[] turnNearlyOverButtonColors = [Color.Parse("#FF6A4A"), Color.Parse("#FFE45A")];

    /// <summary>
    /// The colour of the gong while the player can still act. It has the same shape as the golden one.
    /// </summary>
    static readonly Tone Jade = new(Color.Parse("#8EE0C0"), Color.Parse("#34A08A"), Color.Parse("#1C6260"));

    SceneObject endTurnShine = null!;
    Button endTurnButtonPlayer = null!;
    SceneObject endTurnButtonOpponent = null!, blockEndTurnButton = null!, noTurnsLeft = null!;
    CanvasGroup endturnButtonCanvasGroup = null!;
    Image turnNearlyOverButton = null!;
    TurnClock clock = null!;
    bool endTurnBlockButtonActive;
    float endTurnBlockTimer;
    Routine? blockEndTurnEnumerator, settling;
    double lastTimeEndedTurn;

    /// <summary>While a lesson is running, it decides when the turn may end.</summary>
    bool ftueLockEndTurnButton
    {
        get => !endTurnButtonPlayer.Interactable;
        set => endTurnButtonPlayer.Interactable = !value;
    }

    static bool IsOwnTurn => GameplayService.gameState.currentPlayer is { isActivePlayer: true };

    public void UI_EndTurnButton()
    {
        // A player who still has to choose a target would lose the cost of the card, so the card is taken back, as with
        // a click on anything else.
        if (screen?.currentTargetArrow is { forceTapTargeting: true } && screen.CancelAction())
            return;
        if (IsOwnTurn && screen?.GetTurnHistory is [.., { isPlayerTurn: true } turn])
            turn.WasPlayerPresent = true;
        StrikeGong();
    }

    void StrikeGong()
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
        // Ending a turn before the match begins would break its start, and the player would wait for cards for ever.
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
            blockEndTurnEnumerator = StartRoutine(Block());
        else if (enabled)
            endTurnBlockTimer = 0;
    }

    /// <summary>
    /// Stays visible as long as it is needed and for up to a second longer, so that it does not flicker.
    /// </summary>
    IEnumerator Block()
    {
        blockEndTurnButton.SetActive(true);
        for (endTurnBlockTimer = 0; endTurnBlockTimer < BlockTime;)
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
            PromptTurn();
    }

    void NoTurnsLeft(bool isDone)
    {
        settling?.Stop();
        if (isDone && !ftueLockEndTurnButton)
            settling = StartRoutine(Settle());
        else
            ShowNoTurnsLeft(false);

        // A card that was just played may still allow another action.
        IEnumerator Settle()
        {
            yield return Wait.For(static () => GameplayService.ActionQueue.IsIdle);
            ShowNoTurnsLeft(true);
        }
    }

    void ShowNoTurnsLeft(bool isDone)
    {
        noTurnsLeft.SetActive(isDone);
        endTurnShine.SetActive(isDone);
        endTurnButtonPlayer.Get<ButtonAnimation>()!.Tone = isDone ? Tone.Gold : Jade;
        turnNearlyOverButton.Color = turnNearlyOverButtonColors[isDone ? 1 : 0];
    }

    /// <summary>
    /// Runs an action when the player's clock shows this many seconds. The referee's clock is ahead of it, because it
    /// starts while the player still watches the opponent's actions.
    /// </summary>
    IEnumerator RunWhenSecondsLeft(float seconds, Action then)
    {
        yield return Wait.For(() => clock.Left <= seconds || !IsOwnTurn);
        if (IsOwnTurn)
            then();
    }

    void RunOutOfTime()
    {
        absence.RunOutOfTime();
        StrikeGong();
    }

    void ShowTurnNearlyOverIndicator() => turnNearlyOverButton.Object.SetActive(true);

    void PromptTurn()
    {
        EventManager.Fire(this, new Au_ShowTurnPopup());
        // A player who was away has less time and should know why.
        var isShort = GameplayService.gameState.turnDuration == MasterServerManager.Settings.ShortendedTurnTime;
        Tell(isShort ? LocIDs.Gameplay_ShortTurn : LocIDs.Gameplay_YourTurn);
    }

    void Tell(LocID notice)
    {
        notices.Enqueue(notice);
        if (!isTellingNotices)
            StartRoutine(TellNotices());
    }

    internal void ShowNotice(LocID notice)
    {
        yourTurnText.Set(notice);
        // This notice also contains an explanation.
        yourTurn.Area.SizeDelta = new(notice == LocIDs.Gameplay_ShortTurn ? 980 : 540, NoticeHeight);
        yourTurn.Show();
    }

    IEnumerator TellNotices()
    {
        isTellingNotices = true;
        while (notices.TryDequeue(out var notice))
        {
            ShowNotice(notice);
            var begin = Time.Now;
            // A player who acts already knows whose turn it is, and wants to see the table.
            yield return Wait.For(() => Time.Now >= begin + (notices.Count > 0 ? GlanceTime : PromptTime)
                || World.Input.TouchCount > 0 && notice != LocIDs.Gameplay_HandFull);
        }
        yourTurn.Hide();
        isTellingNotices = false;
    }
}
