/*
 * Puts an experience bar on a panel and gives it two callbacks: one switches the card game's state
 * machine to "Rematch", the other opens the rewards popup.
 */
using Korvu.Game.Screens.Flow;

namespace Korvu.Game.Screens.Results;

/// <summary>Currently unused, because Korvu get no experience.</summary>
public sealed class PNL_PostBattle_KavomariXP : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PostBattle_KavomariXP>(CardGame_UIPanelIds.PostBattle_KavomariXP, static panel =>
            XPBar.AddTo(panel.Object, panel.UI_ToRematch, panel.UI_ShowRewards));

    public void UI_ToRematch() => FSM_CardGame.FSM.ChangeState("Rematch");

    public void UI_ShowRewards() => UIPanelService.GetPanel(CardGame_UIPanelIds.PostBattle_Rewards).ShowPopup();
}
