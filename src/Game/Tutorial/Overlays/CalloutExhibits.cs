/*
 * Lays out the callouts of all match and menu scenes on one scaled-down wall, so that their texts
 * can be checked side by side. Each callout is instantiated from the real template and configured
 * without a subject.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using Korvu.Game.Tutorial.Script;

namespace Korvu.Game.Tutorial.Overlays;

static class CalloutExhibits
{
    const int ColumnCount = 5;

    [Exhibit("callouts")]
    static void TutorialCallouts(ExhibitWithoutServer room)
    {
        var wall = room.Screen.AddArea("Wall");
        wall.Fill();
        wall.Object.LocalScale = new(0.37f);
        var calloutIndex = 0;
        foreach (var instruction in MatchScript.Scenes.Concat(MenuScript.Scenes)
            .SelectMany(static scene => scene.GetInstructions()).OfType<CalloutInstruction>())
        {
            var callout = CalloutOverlay.Template.Instantiate<CalloutOverlay>(wall.Object);
            callout.SetText(instruction.calloutText);
            callout.SetOrientation(instruction.orientation);
            callout.Init(instruction.continueSource, _inverseFades: false);
            // Fills the grid row by row: index 7 gives column 2 and row 1, which is placed at x =
            // 30 and y = 370. Subtracting 2 centers the five columns.
            var (column, row) = (calloutIndex % ColumnCount, calloutIndex / ColumnCount);
            RectTransform.Of(callout.Object)
                .Place(anchor: new(0.5f), position: new((column - 2) * 1010 + 30, (2 - row) * 460 - 90),
                    size: callout.rectTransform.SizeDelta, pivot: new(0.5f));
            calloutIndex++;
        }
    }
}
