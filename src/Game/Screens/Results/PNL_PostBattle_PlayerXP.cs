/*
 * Shows the signed-in user's experience in a bar whose callbacks lead to the "Rematch" state or
 * the rewards popup. The bar is hidden when the panel turns on and appears in OnShown, just before
 * it receives its data.
 */
using Korvu.Game.Screens.Flow;

namespace Korvu.Game.Screens.Results;

/// <summary>
/// Currently unused, because <see cref="PNL_PostBattle_QuestUpdates"/> also shows the player's experience.
/// </summary>
public sealed class PNL_PostBattle_PlayerXP : UIPanel
{
    /// <summary>
    /// They start as new objects, so that the bar has something to show even if no user is signed
    /// in.
    /// </summary>
    UserCoreData previousUserData = new(), newUserData = new();
    XPBar xpBar = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PostBattle_PlayerXP>(CardGame_UIPanelIds.PostBattle_PlayerXP, static panel =>
            panel.xpBar = XPBar.AddTo(panel.Object, panel.UI_ToRematch, panel.UI_ShowRewards));

    public void UI_ToRematch() => FSM_CardGame.FSM.ChangeState("Rematch");

    public void UI_ShowRewards() => UIPanelService.GetPanel(CardGame_UIPanelIds.PostBattle_Rewards).ShowPopup();

    protected override void OnTurnOn() => xpBar.Object.SetActive(false);

    protected override void OnShown()
    {
        if (ServerService.UserSignedIn)
            // The previous data are unknown, so the bar does not grow.
            (previousUserData, newUserData) =
                (new(ServerService.User.UserPlayerData.userCoreData), ServerService.User.UserPlayerData.userCoreData);
        Log.Info("player xp end match triggered");
        xpBar.Object.SetActive(true);
        xpBar.ShowXPBar(previousUserData, newUserData);
    }
}
