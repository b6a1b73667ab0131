/*
 * Builds a popup with a yes and a no button. No match is started here: the buttons only close the
 * popup, through the inherited confirm and cancel methods.
 */
using Korvu.Engine.Inputs;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Offers a match against the computer after a long search for an opponent.</summary>
public sealed class PNL_VerseAI : UIPanel_Popup
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_VerseAI>(General_UIPanelIds.VerseAI, static panel =>
        {
            var frame = panel.AddPopupFrame(new(860, 440), LocIDs.Txt_Header_VerseAI, LocIDs.Txt_Body_VerseAI);
            frame.AddCharacterBehind("seeker", xFromCenter: 0, height: 330);
            var buttons = frame.Object.AddButtonRow();
            // Each shortcut belongs to one answer: Escape declines and Enter accepts.
            buttons.AddButton(LocIDs.Popup_No, Tone.Plum, panel.UI_ClosePopup_Cancel).WithShortcut(Key.Escape);
            buttons.AddButton(LocIDs.Popup_Yes, Tone.Green, panel.UI_ClosePopup_Confirm).WithShortcut(Key.Enter);
        });
}
