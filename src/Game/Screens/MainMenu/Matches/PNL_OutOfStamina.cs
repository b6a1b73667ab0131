using Korvu.Game.Screens.Flow;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>
/// Appears when a creature is too tired to fight. Currently unused, because creatures never get tired.
/// </summary>
public sealed class PNL_OutOfStamina : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_OutOfStamina>(Hub_UIPanelIds.OutOfStaminaPopup, static panel =>
        {
            var board = panel.AddPopupArea(new(980, 360)).AddFrame(LocIDs.Battle_Title, out _);
            board.Area.Fill();
            board.AddCharacterBehind("thinker", 0, 330);
            board.Object.AddLabel(LocIDs.Popup_OutOfStamina, TextStyle.PopupText)
                .Area.Fill(Theme.Margin, 66, Theme.Margin, 56);
            var buttons = board.Object.AddButtonRow();
            buttons.AddButton(LocIDs.Battle_Play, Tone.Gold, static () => FSM_Hub.FSM.ChangeState("PlayOptions"));
            buttons.AddButton(LocIDs.Quests_Title, Tone.Blue, static () => FSM_Hub.FSM.ChangeState("Activities"));
            buttons.AddButton(LocIDs.Shop_Title, Tone.Plum, static () => FSM_Hub.FSM.ChangeState("Shop"));
        });
}
