using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Game.UI.Widgets;
using Korvu.Gameplay;
using Quorvell.GameFramework;

namespace Korvu.Game.Screens.FrontEnd;

/// <summary>Lets a match be played without its own screens: it begins at once, and a key leads out of it.</summary>
static class PlainMatch
{
    public static void Begin()
    {
        GlobalCoroutine.StartGlobalCoroutine(PracticeMatch.ChooseHand());
        var canvas = new SceneObject("Way out").Add<Canvas>(static canvas => canvas.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        var leave = canvas.Object.AddIconButton("cancel", Tone.Plum, static () => GameplayService.Instance!.EndGameWithoutRewards()).On(Key.Escape);
        leave.Area.At(new(0, 1), new(24, -24), leave.Area.SizeDelta);
    }
}
