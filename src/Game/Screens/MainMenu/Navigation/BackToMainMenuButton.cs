/*
 * Gives a screen a return arrow that moves the hub to its main menu state, by click or with
 * Escape.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;

namespace Korvu.Game.Screens.MainMenu;

static class BackToMainMenuButton
{
    public static void AddBackToMainMenuButton(this SceneObject screen)
    {
        var button = screen.AddIconButton("return-arrow", Tone.Plum, static () => FSM_Hub.FSM.ChangeState("MainMenu"))
            .WithShortcut(Key.Escape);
        // Passing the button's own SizeDelta keeps its size.
        button.Area.Place(new(0, 1), new(24, -16), button.Area.SizeDelta);
    }
}
