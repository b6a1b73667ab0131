/*
 * Builds the shared look of the two alert popups: a paper note with an optional title band, a body
 * label, a ringing bell and an OK button. It runs from each popup's template and stores the labels
 * in the panel, so that the popup can change their text later. A null title leaves PopupTitle
 * untouched.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;

namespace Korvu.Game.Screens.Popups;

/// <summary>The common layout of <see cref="PNL_Alert"/> and <see cref="PNL_SimpleAlert"/>.</summary>
static class AlertLayout
{
    public static void AddAlertContent(this UIPanel_Popup panel, LocID? title, Vector2 size)
    {
        var note = panel.AddContentRoot(size)
            .AddPainting(new PaperSheet(Palette.Cream)
            {
                CornerRadius = 18, OutlineWidth = 7, ShadowSize = 30,
            }, "Note");
        note.Area.Fill();
        if (title is not null)
        {
            panel.PopupTitle = note.Object.AddTitleOnBand(title, Palette.Amber);
            panel.PopupTitle.Object.Parent!.Get<Engine.Canvases.RectTransform>()!
                .SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 190, bottom: -50, right: 50, top: -44);
        }
        // ShowAlert replaces this text.
        panel.PopupBodyText = note.Object.AddLabel(LocIDs.Popup_ComingSoon, TextStyle.PopupText, TextAlignment.Left);
        // The bell is 270 wide and centred at x 70, so it reaches x 205 and the text starts clear
        // of it at 230. Without a title band, the text may start 24 below the top instead of 84.
        panel.PopupBodyText.Area.Fill(left: 230, bottom: 54, right: 40, top: title is null ? 24 : 84);
        var bell = note.Object.AddCutoutPicture("bell");
        bell.Area.Place(new(0, 0.5f), new(70, 10), new(270, 270), pivot: new(0.5f));
        bell.Object.Add<RingingAnimation>();
        var okButton = note.Object.AddButton(LocIDs.Confirm_Ok, Tone.Gold, panel.UI_ClosePopup_Confirm)
            .WithShortcut(Key.Enter).WithShortcut(Key.Escape);
        okButton.Area.Place(new(0.6f, 0), new(0, -8), new(280, Theme.ButtonHeight), pivot: new(0.5f));
    }
}
