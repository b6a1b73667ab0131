/*
 * Defines three panels for the end of a match: two with an experience bar and a popup for rewards.
 * Each Template pairs a panel ID with the code that builds the panel's content. Both bars receive
 * the same two actions: one sends the game's state machine to "Rematch", the other opens the
 * rewards popup through its panel ID.
 */
using Korvu.Game.Backend;
using Korvu.Game.Screens.FrontEnd;
using Korvu.Game.UI;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Screens.Results;

// Panels that the machine of a match knows and to which no way leads yet.

/// <summary>The player's experience by itself.</summary>
public sealed class PNL_PostBattle_PlayerXP : UIPanel
{
    /// <summary>
    /// Start as empty data, so OnShown has something to pass to the bar even if no user is signed
    /// in.
    /// </summary>
    UserCoreData previousUserData = new(), newUserData = new();
    XPBar xpBar = null!;

    /// <summary>
    /// Storing the bar here matters, because OnTurnOn and OnShown use it without a null check.
    /// </summary>
    public static UIPanelReference Template => UIPanelReference.Of<PNL_PostBattle_PlayerXP>(CardGame_UIPanelIds.PostBattle_PlayerXP, static panel =>
        panel.xpBar = XPBar.AddTo(panel.Object, panel.UI_ToRematch, panel.UI_ShowRewards));

    public void UI_ToRematch() => FSM_CardGame.FSM.ChangeState("Rematch");

    public void UI_ShowRewards() => UIPanelService.GetPanel(CardGame_UIPanelIds.PostBattle_Rewards).ShowPopup();

    /// <summary>
    /// The bar stays hidden until OnShown is about to fill it.
    /// </summary>
    protected override void OnTurnOn() => xpBar.Object.SetActive(false);

    protected override void OnShown()
    {
        if (ServerService.UserSignedIn)
            (previousUserData, newUserData) = (new(ServerService.User.UserPlayerData.userCoreData), ServerService.User.UserPlayerData.userCoreData);
        Log.Info("player xp end match triggered");
        xpBar.Object.SetActive(true);
        xpBar.ShowXPBar(previousUserData, newUserData);
    }
}

/// <summary>The creature's experience, which no creature gathers.</summary>
public sealed class PNL_PostBattle_KavomariXP : UIPanel
{
    /// <summary>
    /// The bar is not stored, since this panel does not update it after building it.
    /// </summary>
    public static UIPanelReference Template => UIPanelReference.Of<PNL_PostBattle_KavomariXP>(CardGame_UIPanelIds.PostBattle_KavomariXP, static panel =>
        XPBar.AddTo(panel.Object, panel.UI_ToRematch, panel.UI_ShowRewards));

    public void UI_ToRematch() => FSM_CardGame.FSM.ChangeState("Rematch");

    public void UI_ShowRewards() => UIPanelService.GetPanel(CardGame_UIPanelIds.PostBattle_Rewards).ShowPopup();
}

/// <summary>Rewards by themselves.</summary>
public sealed class PNL_PostBattle_Rewards : UIPanel_Popup
{
    /// <summary>
    /// The Enter key is bound to the same button that confirms and closes the popup.
    /// </summary>
    public static UIPanelReference Template => UIPanelReference.Of<PNL_PostBattle_Rewards>(CardGame_UIPanelIds.PostBattle_Rewards, static panel =>
        panel.Dress(new(860, 400), LocIDs.LevelUp_Rewards, 0, Dyes.Violet).Object.AddButtonRow()
            .AddButton(LocIDs.Confirm_Next, Tone.Gold, panel.UI_ClosePopup_Confirm).On(Engine.Inputs.Key.Enter));
}
