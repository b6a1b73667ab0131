/*
 * Shows up to five notes, each a name and a text on a paper of its own, in a column centred on its
 * area. AddTo makes all papers in advance; Show fills as many as it needs, hides the others,
 * measures the texts and stacks the papers from the top down.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>Explains the keywords of an enlarged card or power.</summary>
sealed class PreviewNotes : Component
{
    /// <summary>
    /// Both the number of papers made and the limit on notes shown, so that every visible note has
    /// a paper. Further notes are left out.
    /// </summary>
    const int MaxNoteCount = 5;
    const float NoteWidth = 620, Inset = 26, HeadingHeight = 54, BottomMargin = 16, Gap = 16;

    readonly List<(SceneObject Paper, UILocLabelTextMesh NameLabel, UILocLabelTextMesh TextLabel)> noteWidgets = [];

    public void Show(IEnumerable<(string Name, string Text)> notes)
    {
        var visibleNotes = notes.Take(MaxNoteCount).ToList();
        var heights = new float[visibleNotes.Count];
        for (var i = 0; i < noteWidgets.Count; i++)
        {
            var (paper, nameLabel, textLabel) = noteWidgets[i];
            paper.SetActive(i < visibleNotes.Count);
            if (i >= visibleNotes.Count)
                continue;
            nameLabel.SetTextDirectly(visibleNotes[i].Name, LocManager.CurrentLanguage, _hasMarkup: true);
            textLabel.SetTextDirectly(visibleNotes[i].Text, LocManager.CurrentLanguage, _hasMarkup: true);
            // Measured only after the text is set, at the width inside the margins: 620 - 2 * 26 =
            // 568. A text 80 high gives 54 + 80 + 16 = 150.
            heights[i] = HeadingHeight + textLabel.TextMesh.GetPreferredSize(NoteWidth - 2 * Inset).Y
                + BottomMargin;
        }
        // Half of the whole height. Notes of 150 and 110 give (260 + 16) / 2 = 138, so their
        // centres lie at 63 and -83 and the column ends at -138.
        var top = (heights.Sum() + (visibleNotes.Count - 1) * Gap) / 2;
        for (var i = 0; i < visibleNotes.Count; i++)
        {
            RectTransform.Of(noteWidgets[i].Paper).Place(new(0.5f), new(0, top - heights[i] / 2),
                new(NoteWidth, heights[i]));
            top -= heights[i] + Gap;
        }
        Object.PopInChildrenOneByOne();
    }

    internal static PreviewNotes AddTo(SceneObject parent)
    {
        var column = parent.AddArea("Notes");
        column.Place(new(0.5f), new(360, 0), new(NoteWidth, 900));
        return column.Object.Add<PreviewNotes>(static notes =>
        {
            for (var i = 0; i < MaxNoteCount; i++)
            {
                var paper = notes.Object.AddPaper();
                // The paper takes no taps, so they can reach what lies behind it.
                paper.IsRaycastTarget = false;
                var nameLabel = paper.Object.AddText("", TextStyle.PaperTitle with { Size = 38 }, TextAlignment.Left);
                var (topLeft, topRight) = (new Vector2(0, 1), Vector2.One);
                nameLabel.Area.SetAnchorsAndMargins(topLeft, topRight,
                    left: Inset, bottom: -HeadingHeight, right: Inset, top: 6);
                var textLabel = paper.Object.AddText("", TextStyle.Body with { Size = 32 }, TextAlignment.TopLeft);
                textLabel.Area.Fill(left: Inset, bottom: 8, right: Inset, top: HeadingHeight);
                notes.noteWidgets.Add((paper.Object, nameLabel, textLabel));
            }
        });
    }
}
