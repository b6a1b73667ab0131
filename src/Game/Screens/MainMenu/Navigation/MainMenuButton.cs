using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;

namespace Korvu.Game.Screens.MainMenu;

static class MainMenuButton
{
    /// <summary>Adds a button that leads to the main menu, in the upper left corner.</summary>
    public static void AddMainMenuButton(this SceneObject screen)
    {
        var back = screen.AddIconButton("return-arrow", Tone.Plum, static () => FSM_Hub.FSM.ChangeState("MainMenu"))
            .WithShortcut(Key.Escape);
        back.Area.Place(new(0, 1), new(24, -16), back.Area.SizeDelta);
    }
}
