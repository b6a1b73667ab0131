/*
 * Adds a full-size scrim with a red board on it, and gives the caller the window to activate and
 * the label to fill. The OK button only deactivates the window, so it can be shown again.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Account;

/// <summary>A window for the errors of an account screen. It stays hidden until the screen shows it.</summary>
static class WarningWindow
{
    public static SceneObject AddWarning(this SceneObject parent, LocID title, out UILocLabelTextMesh text)
    {
        var window = parent.AddArea("Warning");
        window.Fill();
        window.Object.AddScrim();
        var board = window.Object.AddFrame(title, out _, Palette.Red);
        board.Area.SizeDelta = new(860, 420);
        text = board.Object.AddLabel(0, TextStyle.PopupText);
        text.Area.Fill(Theme.Margin, 60, Theme.Margin, 60);
        var button = board.Object.AddButton(LocIDs.Confirm_Ok, Tone.Gold, () => window.Object.SetActive(false))
            .WithShortcut(Key.Enter).WithShortcut(Key.Escape);
        // With its pivot in the middle, the button is centred on the board's bottom edge and half
        // of it hangs below.
        button.Area.Place(new(0.5f, 0), default, new(300, Theme.RowHeight), new(0.5f));
        window.Object.SetActive(false);
        return window.Object;
    }
}
