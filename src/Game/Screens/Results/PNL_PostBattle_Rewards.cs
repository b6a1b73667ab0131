/*
 * Builds a framed popup with a single button; the button, Enter and Escape all lead to
 * UI_ClosePopup_Confirm, so the usual cancel key confirms here as well.
 */
namespace Korvu.Game.Screens.Results;

/// <summary>Currently unused.</summary>
public sealed class PNL_PostBattle_Rewards : UIPanel_Popup
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PostBattle_Rewards>(CardGame_UIPanelIds.PostBattle_Rewards, static panel =>
            panel.AddPopupFrame(new(860, 400), LocIDs.LevelUp_Rewards, text: 0, Palette.Violet).Object.AddButtonRow()
                .AddButton(LocIDs.Confirm_Next, Tone.Gold, panel.UI_ClosePopup_Confirm)
                .WithShortcut(Engine.Inputs.Key.Enter)
                .WithShortcut(Engine.Inputs.Key.Escape));
}
