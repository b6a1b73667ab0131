using Korvu.Game.UI.Tweening;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// Shows everything that has happened since the player was last present, from left to right. It disappears after the
/// player's first action, and is hidden while the player reads or drags a card.
/// </summary>
sealed class MissedTurn : Component
{
    const float MaxWidth = 1090, Margin = 22, FadeTime = 0.12f;

    HistoryRow row = null!;
    CanvasGroup group = null!;
    UILocLabelTextMesh missedTurns = null!;
    Painting missedSign = null!;
    ShowHideTweenAnimator appearance = null!;

    /// <summary>
    /// Shows what the player has missed when the player's turn begins, and hides it after the player's first action.
    /// </summary>
    /// <param name="isLesson">Whether the tutorial is running. It explains the turn itself, but not why a fighter has
    /// died.</param>
    public void Refresh(GameState match, IReadOnlyList<Turn> turns, bool isLesson = false)
    {
        var missed = FindMissedTurns(turns);
        if (turns is [.., { isPlayerTurn: true } currentTurn] && missed.Exists(static turn => !turn.isPlayerTurn)
            && (!isLesson || missed.SelectMany(static turn => turn.turnActions)
                .Any(action => action.outcomes.Exists(outcome => outcome.cardChange == CardChange.Removed
                    && outcome.target.photonViewID == currentTurn.photonViewID))))
            Show(match, missed);
        else
            appearance.Hide();
    }

    /// <summary>
    /// Returns all turns since the last turn in which the player was present. The actions after the player had ended
    /// that turn come first.
    /// </summary>
    internal static List<Turn> FindMissedTurns(IReadOnlyList<Turn> turns)
    {
        List<Turn> missed = [.. turns.Reverse()
            .TakeWhile(static turn => !turn.isPlayerTurn || !turn.WasPlayerPresent).Reverse()];
        if (missed.Count < turns.Count && turns[^(missed.Count + 1)] is var lastAttendedTurn
            && lastAttendedTurn.turnActions.FindAll(static action => action.IsAfterTurn) is { Count: > 0 } lateActions)
            missed.Insert(0, lastAttendedTurn with { turnActions = lateActions, WasPlayerPresent = true });
        return missed;
    }

    protected override void Update()
    {
        var isBusy = GameplayService.gameplayUIManager is { } screen
            && (screen.EnlargedCard is not null || screen.currentTargetArrow.IsAlive()
                || screen.interactionHandler.GetCursorState() != CursorState.Idle
                // Cards that have just been drawn are shown in this place.
                || screen.playerHandRearrangeRunning);
        group.BlocksRaycasts = !isBusy;
        group.Alpha = Math.Clamp(group.Alpha + (isBusy ? -1 : 1) * Time.Delta / FadeTime, 0, 1);
        row.IsReadable = !isBusy;
    }

    void Show(GameState match, List<Turn> missed)
    {
        row.Show(HistoryEntry.Create(match, missed));
        var ownTurns = missed.Count(static turn => turn is { isPlayerTurn: true, WasPlayerPresent: false }) - 1;
        missedSign.Object.SetActive(ownTurns > 0);
        missedTurns.SetSubstituteStrings([$"{ownTurns}"]);
        missedSign.Area.SizeDelta = new(missedTurns.TextMesh.PreferredSize(MaxWidth).X + 76, 38);
        this.Area.SizeDelta = row.Size + new Vector2(2 * Margin, 0);
        if (!Object.IsActive)
            appearance.Show();
    }

    internal static MissedTurn AddTo(SceneObject parent, Action onPress, Action<CardID> onCardPressed,
        Func<CardID, string> explain)
    {
        var area = parent.AddArea("Missed Turn");
        // The row is between the fighters and the hand, and between the hero power and the gong.
        area.At(new(0.5f), new(76, -184 - HistoryRow.Height / 2), new(MaxWidth, HistoryRow.Height), new(0.5f, 0));
        return area.Object.Add<MissedTurn>(missedTurn =>
        {
            var paper = area.Object.AddPaper();
            paper.Area.Fill();
            missedTurn.group = paper.Object.Add<CanvasGroup>();
            paper.Object.Add<Button>().OnClick += onPress;
            missedTurn.missedSign = paper.Object.AddPainting(new ClothStrip(Palette.Violet), "Missed Turns");
            missedTurn.missedSign.RaycastTarget = false;
            missedTurn.missedSign.Area.At(new(0.5f, 1), new(0, 17), new(600, 38), new(0.5f));
            missedTurn.missedTurns = missedTurn.missedSign.Object.AddLabel(LocIDs.Battle_TurnsWithoutYou,
                TextStyle.Caption with { Size = 27 });
            missedTurn.missedTurns.Area.Fill(20, 0, 20, 0);
            missedTurn.row = HistoryRow.AddTo(paper.Object, MaxWidth - 2 * Margin, onCardPressed, explain);
            (missedTurn.row.MaxLines, missedTurn.row.MaxTwoLineScale) = (2, HistoryRow.SmallestScale);
            missedTurn.appearance = area.Object.AddPopAnimation();
            area.Object.SetActive(false);
        });
    }
}
