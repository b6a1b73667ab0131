using Korvu.Game.UI.Tweening;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// Shows at the start of a turn what has happened since the player last acted. It disappears after the player's first
/// action, and is hidden while the player reads or drags a card.
/// </summary>
sealed class MissedTurnsRow : Component
{
    const float MaxWidth = 1090, Margin = 22, FadeTime = 0.12f;

    HistoryRow historyRow = null!;
    CanvasGroup group = null!;
    UILocLabelTextMesh absenceText = null!;
    Painting absenceSign = null!;
    ShowHideTweenAnimator popAnimation = null!;

    /// <param name="isTutorial">
    /// Whether the tutorial is running. In this case, the turns are only shown if the player has lost a card.
    /// </param>
    public void Refresh(GameState match, IReadOnlyList<Turn> turns, bool isTutorial = false)
    {
        var missedTurns = FindMissedTurns(turns);
        if (turns is [.., { isPlayerTurn: true } currentTurn] && missedTurns.Exists(static turn => !turn.isPlayerTurn)
            && (!isTutorial || missedTurns.SelectMany(static turn => turn.turnActions)
                .Any(action => action.outcomes.Exists(outcome => outcome.cardChange == CardChange.Removed
                    && outcome.target.photonViewID == currentTurn.photonViewID))))
            Show(match, missedTurns);
        else
            popAnimation.Hide();
    }

    /// <summary>
    /// Returns all turns after the last one in which the player was present. What happened right after the end of that
    /// turn is also included.
    /// </summary>
    internal static List<Turn> FindMissedTurns(IReadOnlyList<Turn> turns)
    {
        List<Turn> missedTurns = [.. turns.Reverse()
            .TakeWhile(static turn => !turn.isPlayerTurn || !turn.WasPlayerPresent).Reverse()];
        if (missedTurns.Count < turns.Count && turns[^(missedTurns.Count + 1)] is var lastAttendedTurn
            && lastAttendedTurn.turnActions.FindAll(static action => action.IsAfterTurn) is { Count: > 0 } lateActions)
            missedTurns.Insert(0, lastAttendedTurn with { turnActions = lateActions, WasPlayerPresent = true });
        return missedTurns;
    }

    protected override void Update()
    {
        var isBusy = GameplayService.gameplayUIManager is { } screen
            && (screen.EnlargedCard is not null || screen.currentTargetArrow.IsAlive()
                || screen.interactionHandler.GetCursorState() != CursorState.Idle
                // Drawn cards first appear where this row is.
                || screen.playerHandRearrangeRunning);
        group.BlocksRaycasts = !isBusy;
        group.Alpha = Math.Clamp(group.Alpha + (isBusy ? -1 : 1) * Time.Delta / FadeTime, 0, 1);
        historyRow.EnlargesCards = !isBusy;
    }

    void Show(GameState match, List<Turn> missedTurns)
    {
        historyRow.Show(HistoryEntry.Create(match, missedTurns));
        // The last of these turns is the current one, which the player has not missed.
        var missedOwnTurnCount =
            missedTurns.Count(static turn => turn is { isPlayerTurn: true, WasPlayerPresent: false }) - 1;
        absenceSign.Object.SetActive(missedOwnTurnCount > 0);
        absenceText.SetSubstituteStrings([$"{missedOwnTurnCount}"]);
        absenceSign.Area.SizeDelta = new(absenceText.TextMesh.GetPreferredSize(MaxWidth).X + 76, 38);
        this.Area.SizeDelta = historyRow.Size + new Vector2(2 * Margin, 0);
        if (!Object.IsActive)
            popAnimation.Show();
    }

    internal static MissedTurnsRow AddTo(SceneObject parent, Action onPress, Action<CardID> onCardPressed,
        Func<CardID, string> explainKeywords)
    {
        var area = parent.AddArea("Missed Turn");
        // The row is between the player's fighters and hand.
        area.Place(new(0.5f), new(76, -184 - HistoryRow.Height / 2), new(MaxWidth, HistoryRow.Height), new(0.5f, 0));
        return area.Object.Add<MissedTurnsRow>(row =>
        {
            var paper = area.Object.AddPaper();
            paper.Area.Fill();
            row.group = paper.Object.Add<CanvasGroup>();
            paper.Object.Add<Button>().OnClick += onPress;
            row.absenceSign = paper.Object.AddPainting(new ClothStrip(Palette.Violet), "Missed Turns");
            row.absenceSign.IsRaycastTarget = false;
            row.absenceSign.Area.Place(new(0.5f, 1), new(0, 17), new(600, 38), new(0.5f));
            row.absenceText = row.absenceSign.Object.AddLabel(LocIDs.Battle_TurnsWithoutYou,
                TextStyle.Caption with { Size = 27 });
            row.absenceText.Area.Fill(20, 0, 20, 0);
            row.historyRow = HistoryRow.AddTo(paper.Object, MaxWidth - 2 * Margin, onCardPressed, explainKeywords);
            (row.historyRow.MaxLines, row.historyRow.MaxTwoLineScale) = (2, HistoryRow.SmallestScale);
            row.popAnimation = area.Object.AddPopAnimation();
            area.Object.SetActive(false);
        });
    }
}
