using Korvu.Engine.Text;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>Notes beside an enlarged card or hero power. Each note explains a keyword.</summary>
sealed class PreviewNotes : Component
{
    const int MaxNotes = 5;
    const float Width = 620, Inset = 26, HeadingHeight = 54, Gap = 16;

    readonly List<(SceneObject Paper, UILocLabelTextMesh Name, UILocLabelTextMesh Text)> rows = [];

    public void Show(IEnumerable<(string Name, string Text)> notes)
    {
        var visibleNotes = notes.Take(MaxNotes).ToList();
        var heights = new float[visibleNotes.Count];
        for (var i = 0; i < rows.Count; i++)
        {
            rows[i].Paper.SetActive(i < visibleNotes.Count);
            if (i >= visibleNotes.Count)
                continue;
            rows[i].Name.SetTextDirectly(visibleNotes[i].Name, LocManager.CurrentLanguage, _hasMarkup: true);
            rows[i].Text.SetTextDirectly(visibleNotes[i].Text, LocManager.CurrentLanguage, _hasMarkup: true);
            heights[i] = HeadingHeight + rows[i].Text.TextMesh.GetPreferredSize(Width - 2 * Inset).Y + Gap;
        }
        // The notes are centred vertically.
        var top = (heights.Sum() + (visibleNotes.Count - 1) * Gap) / 2;
        for (var i = 0; i < visibleNotes.Count; i++)
        {
            RectTransform.Of(rows[i].Paper).Place(new(0.5f), new(0, top - heights[i] / 2), new(Width, heights[i]));
            top -= heights[i] + Gap;
        }
        Object.PopInOneByOne();
    }

    internal static PreviewNotes AddTo(SceneObject parent)
    {
        var column = parent.AddArea("Notes");
        column.Place(new(0.5f), new(360, 0), new(Width, 900));
        return column.Object.Add<PreviewNotes>(static notes =>
        {
            for (var i = 0; i < MaxNotes; i++)
            {
                var paper = notes.Object.AddPaper();
                paper.IsRaycastTarget = false;
                var name = paper.Object.AddText("", TextStyle.Heading with { Size = 38 }, TextAlignment.Left);
                name.Area.FillPart(new(0, 1), Vector2.One, Inset, -HeadingHeight, Inset, 6);
                var text = paper.Object.AddText("", TextStyle.Body with { Size = 32 }, TextAlignment.TopLeft);
                text.Area.Fill(Inset, 8, Inset, HeadingHeight);
                notes.rows.Add((paper.Object, name, text));
            }
        });
    }
}
