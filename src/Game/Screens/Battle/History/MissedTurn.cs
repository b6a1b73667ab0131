using Korvu.Game.UI.Tweening;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// Shows at the start of a turn what has happened since the player last acted. It disappears after the player's first
/// action, and is hidden while the player reads or drags a card.
/// </summary>
sealed class MissedTurn : Component
{
    const float MaxWidth = 1090, Margin = 22, FadeTime = 0.12f;

    HistoryRow row = null!;
    CanvasGroup group = null!;
    UILocLabelTextMesh missedTurnsText = null!;
    Painting missedTurnsSign = null!;
    ShowHideTweenAnimator appearance = null!;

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
            appearance.Hide();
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
        row.EnlargesCards = !isBusy;
    }

    void Show(GameState match, List<Turn> missedTurns)
    {
        row.Show(HistoryEntry.Create(match, missedTurns));
        // The last of these turns is the current one, which the player has not missed.
        var missedOwnTurns =
            missedTurns.Count(static turn => turn is { isPlayerTurn: true, WasPlayerPresent: false }) - 1;
        missedTurnsSign.Object.SetActive(missedOwnTurns > 0);
        missedTurnsText.SetSubstituteStrings([$"{missedOwnTurns}"]);
        missedTurnsSign.Area.SizeDelta = new(missedTurnsText.TextMesh.GetPreferredSize(MaxWidth).X + 76, 38);
        this.Area.SizeDelta = row.Size + new Vector2(2 * Margin, 0);
        if (!Object.IsActive)
            appearance.Show();
    }

    internal static MissedTurn AddTo(SceneObject parent, Action onPress, Action<CardID> onCardPressed,
        Func<CardID, string> explainKeywords)
    {
        var area = parent.AddArea("Missed Turn");
        // The row is between the player's fighters and hand.
        area.Place(new(0.5f), new(76, -184 - HistoryRow.Height / 2), new(MaxWidth, HistoryRow.Height), new(0.5f, 0));
        return area.Object.Add<MissedTurn>(missedTurn =>
        {
            var paper = area.Object.AddPaper();
            paper.Area.Fill();
            missedTurn.group = paper.Object.Add<CanvasGroup>();
            paper.Object.Add<Button>().OnClick += onPress;
            missedTurn.missedTurnsSign = paper.Object.AddPainting(new ClothStrip(Palette.Violet), "Missed Turns");
            missedTurn.missedTurnsSign.IsRaycastTarget = false;
            missedTurn.missedTurnsSign.Area.Place(new(0.5f, 1), new(0, 17), new(600, 38), new(0.5f));
            missedTurn.missedTurnsText = missedTurn.missedTurnsSign.Object.AddLabel(LocIDs.Battle_TurnsWithoutYou,
                TextStyle.Caption with { Size = 27 });
            missedTurn.missedTurnsText.Area.Fill(20, 0, 20, 0);
            missedTurn.row = HistoryRow.AddTo(paper.Object, MaxWidth - 2 * Margin, onCardPressed, explainKeywords);
            (missedTurn.row.MaxLines, missedTurn.row.MaxTwoLineScale) = (2, HistoryRow.SmallestScale);
            missedTurn.appearance = area.Object.AddPopAnimation();
            area.Object.SetActive(false);
        });
    }
}
