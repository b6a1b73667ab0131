/*
 * Presents how a hero was defeated on a paper sign whose height follows its content. AddTo creates
 * the heading, two HistoryRow objects and the line for the cause, and hangs the sign on swinging
 * ropes if a rope length is given. Show distributes the entries of a MatchEnding over the rows:
 * the final one goes to the enlarged row, the others to the row above. It can be called again, and
 * a null ending hides the sign.
 */
using Korvu.Game.Screens.Battle.History;

namespace Korvu.Game.Screens.Results;

/// <summary>Shows the action that defeated a hero, and the earlier actions that led to the defeat.</summary>
sealed class LastBlowSign : Component
{
    public const float Width = 480;

    /// <summary>
    /// RowWidth is 432, which leaves a margin of 24 on each side of a centred row.
    /// </summary>
    const float RowWidth = Width - 48, LastActionScale = 1.5f, EarlierActionsHeight = 92,
        EarlierActionsFirstLineCenterY = -86, HeightWithoutEarlierActions = 242;

    HistoryRow lastActionRow = null!, earlierActionsRow = null!;
    UILocLabelTextMesh causeText = null!;

    public void Show(MatchEnding? ending)
    {
        Object.SetActive(ending is not null);
        if (ending is null)
            return;
        var hasEarlierActions = ending.Entries.Count > 1;
        // After a victory, this sign must leave room for a chest below.
        earlierActionsRow.MaxLines = ending.HasLocalPlayerLost ? 2 : 1;
        earlierActionsRow.Object.SetActive(hasEarlierActions);
        // After a defeat the limit is the number of all entries, so it cuts nothing off. After a
        // victory, only the two actions just before the last one remain.
        var maxEarlierActions = ending.HasLocalPlayerLost ? ending.Entries.Count : 2;
        if (hasEarlierActions)
            earlierActionsRow.Show([.. ending.Entries.SkipLast(1).TakeLast(maxEarlierActions)]);
        // Zero for a single line. The row is positioned by its centre, so moving it down by half
        // the added height keeps the first line where it was.
        var secondLineHeight = hasEarlierActions ? earlierActionsRow.Size.Y - HistoryRow.LineHeight : 0;
        earlierActionsRow.Area.AnchoredPosition = new(0, EarlierActionsFirstLineCenterY - secondLineHeight / 2);
        // Entries must not be empty, since the last one is read without a check.
        lastActionRow.Show([ending.Entries[^1]]);
        causeText.SetTextDirectly(() => ending.CauseOfDefeat);
        // The sign is 242 high with one action and 334 with one line of earlier actions; a second
        // line adds its own height.
        this.Area.SizeDelta = new(Width,
            HeightWithoutEarlierActions + (hasEarlierActions ? EarlierActionsHeight + secondLineHeight : 0));
    }

    public static LastBlowSign AddTo(SceneObject parent, float ropeLength = 0)
    {
        var paper = parent.AddPaper();
        paper.IsRaycastTarget = false;
        return paper.Object.Add<LastBlowSign>(lastBlowSign =>
        {
            if (ropeLength > 0)
            {
                paper.Object.AddRopesAbove(ropeLength);
                // The swing gets the same length as the drawn ropes, so the two must be changed
                // together.
                paper.Object.Add<SwingAnimation>(swing => swing.RopeLength = ropeLength);
            }
            var heading = paper.Object.AddPainting(new ClothStrip(Palette.Rose), "Heading");
            heading.IsRaycastTarget = false;
            heading.Area.Place(new(0.5f, 1), default, new(388, 56), new(0.5f));
            heading.Object.AddLabel(LocIDs.PostBattle_LastBlow, TextStyle.Caption with { Size = 36 })
                .Area.Fill(36, 0, 36, 0);
            lastBlowSign.earlierActionsRow = AddRow(scale: 1);
            lastBlowSign.earlierActionsRow.Area.Place(new(0.5f, 1), new(0, EarlierActionsFirstLineCenterY),
                lastBlowSign.earlierActionsRow.Area.SizeDelta, new(0.5f));
            lastBlowSign.lastActionRow = AddRow(LastActionScale);
            lastBlowSign.lastActionRow.Area.Place(new(0.5f, 0), new(0, 124),
                lastBlowSign.lastActionRow.Area.SizeDelta, new(0.5f));
            lastBlowSign.causeText = paper.Object.AddText("", TextStyle.Body with { Size = 34 });
            // Anchored to the bottom edge, the text takes the strip from 8 to 48 above it, below
            // the large row centred at 124.
            lastBlowSign.causeText.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), 20, 8, 20, -48);
        });

        HistoryRow AddRow(float scale)
        {
            // HistoryRow is laid out before scaling, so the enlarged row gets a smaller width and
            // both rows end up equally wide.
            var row = HistoryRow.AddTo(paper.Object, RowWidth / scale);
            row.Object.LocalScale = new(scale);
            return row;
        }
    }
}
