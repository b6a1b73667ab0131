/*
 * Sums up what has happened since the player last acted, in a paper strip that pops up over the
 * match screen. Refresh gets the turns from FindRecentTurns and either passes them to Show, which
 * fills and sizes the strip, or hides it. Update separately fades the strip while the screen is
 * busy with something else. AddTo builds the parts and has to run first, as the fields are null
 * until then.
 */
using Korvu.Game.UI.Tweening;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>Shows at the start of a turn what has happened since the player last acted.</summary>
sealed class RecentTurnsRow : Component
{
    const float MaxWidth = 1090, Margin = 22, FadeSeconds = 0.12f;

    HistoryRow historyRow = null!;
    CanvasGroup group = null!;
    UILocLabelTextMesh missedOwnTurnsText = null!;
    ArtworkImage missedOwnTurnsSign = null!;
    ShowHideTweenAnimator popAnimation = null!;

    /// <summary>
    /// Turns run from the oldest to the current one. If the player has already acted in the current
    /// turn, no opponent's turn is among the recent ones, so the row hides. In the tutorial, the
    /// player must also have lost a card.
    /// </summary>
    public void Refresh(GameState match, IReadOnlyList<Turn> turns, bool isTutorial = false)
    {
        var recentTurns = FindRecentTurns(turns);
        if (turns is [.., { isPlayerTurn: true } currentTurn] && recentTurns.Exists(static turn => !turn.isPlayerTurn)
            && (!isTutorial || HasLostCard(recentTurns, currentTurn.photonViewID)))
            Show(match, recentTurns);
        else
            popAnimation.Hide();
    }

    /// <summary>
    /// Returns the turns after the one in which the player last acted. If cards reacted at the end of that turn, it is
    /// included too, but only with those reactions.
    /// </summary>
    internal static List<Turn> FindRecentTurns(IReadOnlyList<Turn> turns)
    {
        // Walks back from the latest turn, stops at the player's last turn with an action and
        // restores the order. Own turn with an action, opponent's turn, own turn without one: the
        // last two remain.
        List<Turn> recentTurns = [.. turns.Reverse()
            .TakeWhile(static turn => !turn.isPlayerTurn || !turn.HasTurnOwnerActed).Reverse()];
        // The count check keeps the index in range when the player has never acted. With 4 turns
        // of which 2 are recent, turns[^3] is the turn of the last action. The with expression
        // makes a copy, so the match's own turn keeps its full list of actions.
        if (recentTurns.Count < turns.Count && turns[^(recentTurns.Count + 1)] is var turnOfLastAction
            && turnOfLastAction.turnActions.FindAll(static action => action.HappenedAtEndOfPlayersTurn)
                is { Count: > 0 } actionsAtTurnEnd)
            recentTurns.Insert(0, turnOfLastAction with { turnActions = actionsAtTurnEnd });
        return recentTurns;
    }

    static bool HasLostCard(List<Turn> turns, int playerId) =>
        turns.SelectMany(static turn => turn.turnActions)
            .Any(action => action.outcomes.Exists(outcome =>
                outcome.addOrRemove == AddOrRemove.Removed && outcome.target.photonViewID == playerId));

    protected override void Update()
    {
        var isHidden = GameplayService.gameplayUIManager is { } screen
            && (screen.EnlargedCard is not null || screen.currentTargetArrow.IsAlive()
                || screen.interactionHandler.GetCursorState() != CursorState.Idle
                // Drawn cards first appear where this row is.
                || screen.playerHandRearrangeRunning);
        group.BlocksRaycasts = !isHidden;
        // A full fade takes FadeSeconds at any frame rate: a frame of 0.03 seconds changes the
        // alpha by 0.25. Raycasts are switched at once, so a row that is still fading out no
        // longer catches presses.
        group.Alpha = Math.Clamp(group.Alpha + (isHidden ? -1 : 1) * Time.Delta / FadeSeconds, 0, 1);
        historyRow.EnlargesHoveredCards = !isHidden;
    }

    void Show(GameState match, List<Turn> recentTurns)
    {
        historyRow.Show(HistoryEntry.Create(match, recentTurns));
        // The last of these turns is the current turn, which the player has not missed.
        var missedOwnTurnCount =
            recentTurns.Count(static turn => turn is { isPlayerTurn: true, HasTurnOwnerActed: false }) - 1;
        // Three own turns without an action, including the current one, give 2. A turn that
        // FindRecentTurns put in front for its reactions has HasTurnOwnerActed set, so it is not
        // counted.
        missedOwnTurnsSign.Object.SetActive(missedOwnTurnCount > 0);
        missedOwnTurnsText.SetSubstituteStrings([$"{missedOwnTurnCount}"]);
        // Measured only after the number is in the text, because the width depends on it.
        missedOwnTurnsSign.Area.SizeDelta = new(missedOwnTurnsText.TextMesh.GetPreferredSize(MaxWidth).X + 76, 38);
        this.Area.SizeDelta = historyRow.Size + new Vector2(2 * Margin, 0);
        if (!this.Object.IsActive)
            popAnimation.Show();
    }

    internal static RecentTurnsRow AddTo(SceneObject parent, Action onPressed, Action<CardID> onCardPressed,
        Func<CardID, string> explainKeywords)
    {
        var area = parent.AddArea("Missed Turn");
        // The pivot at the bottom centre keeps the lower edge in place when Show changes the size.
        area.Place(new(0.5f), new(76, -184 - HistoryRow.LineHeight / 2), new(MaxWidth, HistoryRow.LineHeight),
            pivot: new(0.5f, 0));
        return area.Object.Add<RecentTurnsRow>(row =>
        {
            var paper = area.Object.AddPaper();
            paper.Area.Fill();
            // The group sits on the paper and the pop animation on the area around it, so fading
            // and popping do not disturb each other.
            row.group = paper.Object.Add<CanvasGroup>();
            paper.Object.Add<Button>().OnClick += onPressed;
            row.missedOwnTurnsSign = paper.Object.AddPainting(new ClothStrip(Palette.Violet), "Missed Turns");
            row.missedOwnTurnsSign.IsRaycastTarget = false;
            row.missedOwnTurnsSign.Area.Place(new(0.5f, 1), new(0, 17), new(600, 38), pivot: new(0.5f));
            row.missedOwnTurnsText = row.missedOwnTurnsSign.Object.AddLabel(LocIDs.Battle_TurnsWithoutYou,
                TextStyle.Caption with { Size = 27 });
            row.missedOwnTurnsText.Area.Fill(left: 20, right: 20);
            row.historyRow = HistoryRow.AddTo(paper.Object, MaxWidth - 2 * Margin);
            row.historyRow.MakeCardsInteractive(onCardPressed, explainKeywords);
            (row.historyRow.MaxLines, row.historyRow.MaxScaleWithTwoLines) = (2, HistoryRow.SmallestScale);
            row.popAnimation = area.Object.AddPopAnimation();
            area.Object.SetActive(false);
        });
    }
}
