/*
 * Fills a paper with the end of a match: the last entry in a large row, the entries before it in a
 * smaller row, and the killer's name at the bottom. AddTo builds both rows once, and Show can then
 * be called with each new ending. Show resizes the paper to fit the earlier actions, or hides it
 * if there is no ending.
 */
using Korvu.Game.Screens.Battle.History;

namespace Korvu.Game.Screens.Results;

/// <summary>
/// A paper that shows the action that defeated a hero. The earlier actions are above it, in a smaller size.
/// </summary>
sealed class LastBlow : Component
{
    public const float Width = 480;

    const float RowWidth = Width - 48, LastRowScale = 1.5f, EarlierRowHeight = 92, EarlierRowY = -86, Height = 242;

    HistoryRow lastRow = null!, earlierRow = null!;
    UILocLabelTextMesh killerName = null!;

    public void Show(MatchEnding? ending)
    {
        Object.SetActive(ending is not null);
        if (ending is null)
            return;
        var hasEarlierActions = ending.Entries.Count > 1;
        // A winner sees only one line of earlier actions, because the chest needs room below the paper.
        earlierRow.MaxLines = ending.IsDefeat ? 2 : 1;
        // With five entries, a loser sees the first four here and a winner only the third and
        // fourth. The fifth goes to the large row.
        earlierRow.Object.SetActive(hasEarlierActions);
        if (hasEarlierActions)
            earlierRow.Show([.. ending.Entries.SkipLast(1).TakeLast(ending.IsDefeat ? ending.Entries.Count : 2)]);
        // Read after the row has been filled, because its size depends on the lines it needs. If a
        // second line adds 60, the row's centre moves from -86 to -116, so its top stays in place,
        // and the paper grows to 242 + 92 + 60 = 394.
        var extraHeight = hasEarlierActions ? earlierRow.Size.Y - HistoryRow.Height : 0;
        earlierRow.Area.AnchoredPosition = new(0, EarlierRowY - extraHeight / 2);
        // An ending needs at least one entry, or this index throws.
        lastRow.Show([ending.Entries[^1]]);
        killerName.SetTextDirectly(() => ending.KillerName);
        this.Area.SizeDelta = new(Width, Height + (hasEarlierActions ? EarlierRowHeight + extraHeight : 0));
    }

    /// <param name="ropeLength">The length of the ropes above the paper. If it is 0, the paper does not hang.</param>
    public static LastBlow AddTo(SceneObject parent, float ropeLength = 0)
    {
        var paper = parent.AddPaper();
        paper.IsRaycastTarget = false;
        return paper.Object.Add<LastBlow>(lastBlow =>
        {
            if (ropeLength > 0)
            {
                paper.Object.AddRopes(ropeLength);
                paper.Object.Add<SwingAnimation>(swing => swing.RopeLength = ropeLength);
            }
            var heading = paper.Object.AddPainting(new ClothStrip(Palette.Rose), "Heading");
            heading.IsRaycastTarget = false;
            // Centred on the paper's top edge, so half of the strip, 28 units, stands out above
            // it.
            heading.Area.Place(new(0.5f, 1), default, new(388, 56), new(0.5f));
            heading.Object.AddLabel(LocIDs.PostBattle_LastBlow, TextStyle.Caption with { Size = 36 })
                .Area.Fill(36, 0, 36, 0);
            lastBlow.earlierRow = AddRow(1);
            lastBlow.earlierRow.Area.Place(new(0.5f, 1), new(0, EarlierRowY),
                lastBlow.earlierRow.Area.SizeDelta, new(0.5f));
            lastBlow.lastRow = AddRow(LastRowScale);
            lastBlow.lastRow.Area.Place(new(0.5f, 0), new(0, 124), lastBlow.lastRow.Area.SizeDelta, new(0.5f));
            lastBlow.killerName = paper.Object.AddText("", TextStyle.Body with { Size = 34 });
            lastBlow.killerName.Area.FillPart(Vector2.Zero, new(1, 0), 20, 8, 20, -48);
        });

        HistoryRow AddRow(float scale)
        {
            // The width is divided by the scale that is applied next: 432 / 1.5 = 288 units, which
            // appear 432 wide again.
            var row = HistoryRow.AddTo(paper.Object, RowWidth / scale);
            row.Object.LocalScale = new(scale);
            return row;
        }
    }
}
