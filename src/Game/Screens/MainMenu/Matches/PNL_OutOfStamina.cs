/*
 * Builds a panel with a message and three buttons, each of which moves the hub's state machine to
 * another screen. It keeps no state of its own.
 */
using Korvu.Game.Screens.Flow;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Tells the player that the Korvu needs a rest. Currently unused.</summary>
public sealed class PNL_OutOfStamina : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_OutOfStamina>(Hub_UIPanelIds.OutOfStaminaPopup, static panel =>
        {
            var frame = panel.AddContentRoot(new(980, 360)).AddFrame(LocIDs.Battle_Title, out _);
            frame.Area.Fill();
            frame.AddCharacterBehind("thinker", xFromCenter: 0, height: 330);
            frame.Object.AddLabel(LocIDs.Popup_OutOfStamina, TextStyle.PopupText)
                .Area.Fill(left: Theme.Margin, bottom: 66, right: Theme.Margin, top: 56);
            var buttons = frame.Object.AddButtonRow();
            // The states are named by strings, which the compiler does not check, so a state that
            // is renamed in the hub must be renamed here and in the two lines below too.
            buttons.AddButton(LocIDs.Battle_Play, Tone.Gold, static () => FSM_Hub.FSM.ChangeState("PlayOptions"));
            buttons.AddButton(LocIDs.Quests_Title, Tone.Blue, static () => FSM_Hub.FSM.ChangeState("Activities"));
            buttons.AddButton(LocIDs.Shop_Title, Tone.Plum, static () => FSM_Hub.FSM.ChangeState("Shop"));
        });
}
