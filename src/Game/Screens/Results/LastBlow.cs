using Korvu.Game.Screens.Battle.History;

namespace Korvu.Game.Screens.Results;

/// <summary>
/// A paper that shows what ended the match, and in a smaller line above it what happened just before.
/// </summary>
sealed class LastBlow : Component
{
    public const float Width = 480;

    const float Room = Width - 48, BlowSize = 1.5f, EarlierHeight = 92, EarlierTop = -86, Height = 242;

    HistoryRow blow = null!, earlier = null!;
    UILocLabelTextMesh name = null!;

    public void Show(MatchEnding? ending)
    {
        Object.SetActive(ending is not null);
        if (ending is null)
            return;
        var hasEarlier = ending.Entries.Count > 1;
        // For a winner there is only one line, because the chest is below.
        earlier.MaxLines = ending.IsDefeat ? 2 : 1;
        earlier.Object.SetActive(hasEarlier);
        if (hasEarlier)
            earlier.Show([.. ending.Entries.SkipLast(1).TakeLast(ending.IsDefeat ? ending.Entries.Count : 2)]);
        // Two lines are higher than one.
        var more = hasEarlier ? earlier.Size.Y - HistoryRow.Height : 0;
        earlier.Area.AnchoredPosition = new(0, EarlierTop - more / 2);
        blow.Show([ending.Entries[^1]]);
        name.SetTextDirectly(() => ending.KillerName);
        this.Area.SizeDelta = new(Width, Height + (hasEarlier ? EarlierHeight + more : 0));
    }

    /// <param name="rope">The length of the ropes above the paper. If it is 0, the paper does not hang.</param>
    public static LastBlow AddTo(SceneObject parent, float rope = 0)
    {
        var paper = parent.AddPaper();
        paper.RaycastTarget = false;
        return paper.Object.Add<LastBlow>(made =>
        {
            if (rope > 0)
            {
                paper.Object.AddRopes(rope);
                paper.Object.Add<SwingAnimation>(swing => swing.RopeLength = rope);
            }
            var heading = paper.Object.AddPainting(new ClothStrip(Palette.Rose), "Heading");
            heading.RaycastTarget = false;
            heading.Area.At(new(0.5f, 1), default, new(388, 56), new(0.5f));
            heading.Object.AddLabel(LocIDs.PostBattle_LastBlow, TextStyle.Caption with { Size = 36 })
                .Area.Fill(36, 0, 36, 0);
            made.earlier = AddRow(1);
            made.earlier.Area.At(new(0.5f, 1), new(0, EarlierTop), made.earlier.Area.SizeDelta, new(0.5f));
            made.blow = AddRow(BlowSize);
            made.blow.Area.At(new(0.5f, 0), new(0, 124), made.blow.Area.SizeDelta, new(0.5f));
            made.name = paper.Object.AddText("", TextStyle.Body with { Size = 34 });
            made.name.Area.Between(Vector2.Zero, new(1, 0), 20, 8, 20, -48);
        });

        HistoryRow AddRow(float size)
        {
            var row = HistoryRow.AddTo(paper.Object, Room / size);
            row.Object.LocalScale = new(size);
            return row;
        }
    }
}
