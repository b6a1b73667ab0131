using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using Korvu.Game.Tutorial.Script;

namespace Korvu.Game.Tutorial.Overlays;

static class CalloutExhibits
{
    const int Columns = 5;

    /// <summary>Shows the speech bubbles from the tutorial match and from the tour of the menus.</summary>
    [Exhibit("callouts")]
    static void Callouts(ExhibitRoom room)
    {
        var container = room.Screen.AddArea("Wall");
        container.Fill();
        container.Object.LocalScale = new(0.37f);
        var i = 0;
        foreach (var instruction in MatchScript.Scenes.Concat(MenuScript.Scenes)
            .SelectMany(static scene => scene.GetInstructions()).OfType<CalloutInstruction>())
        {
            var callout = CalloutOverlay.Template.Instantiate<CalloutOverlay>(container.Object);
            callout.SetText(instruction.calloutText);
            callout.SetOrientation(instruction.orientation);
            callout.Init(instruction.continueSource, _inverseFades: false);
            RectTransform.Of(callout.Object)
                .Place(new(0.5f), new((i % Columns - 2) * 1010 + 30, (2 - i / Columns) * 460 - 90),
                    callout.rectTransform.SizeDelta, new(0.5f));
            i++;
        }
    }
}
