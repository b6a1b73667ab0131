/*
 * Builds a reusable warning popup as a child of a screen. The caller sets the message through the
 * label, then activates the returned object; closing it only deactivates it.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.Account;

static class WarningWindowExtensions
{
    /// <summary>The window is hidden until the caller activates it.</summary>
    public static SceneObject AddWarningWindow(this SceneObject parent, LocID title, out UILocLabelTextMesh text)
    {
        var window = parent.AddArea("Warning");
        window.Fill();
        window.Object.AddScrim();
        var frame = window.Object.AddFrame(title, label: out _, bandColor: Palette.Red);
        frame.Area.SizeDelta = new(860, 420);
        // Starts with text id 0, so a message must be set before the window is shown.
        text = frame.Object.AddLabel(textId: 0, TextStyle.PopupText);
        text.Area.Fill(left: Theme.Margin, bottom: 60, right: Theme.Margin, top: 60);
        // Enter and Escape do the same, as there is nothing to choose.
        var okButton = frame.Object.AddButton(LocIDs.Confirm_Ok, Tone.Gold, () => window.Object.SetActive(false))
            .WithShortcut(Key.Enter).WithShortcut(Key.Escape);
        okButton.Area.Place(new(0.5f, 0), position: default, new(300, Theme.ButtonHeight), pivot: new(0.5f));
        window.Object.SetActive(false);
        return window.Object;
    }
}
