/*
 * Adds a begging Korvu and a toggle to the yes/no popup. The toggle writes its state to the player
 * preferences as soon as it changes, whichever button closes the popup afterwards.
 */
using Korvu.Game.Screens.Popups;
using Quorvell.Data;

namespace Korvu.Game.Screens.Collection;

/// <summary>Asks whether a Korvu should really retire.</summary>
public sealed class PNL_KavomariRetirement : PNL_YesNoPopup
{
    public const string RETIREMENT_HIDE_KEY = "HideRetirementPanel";

    string playerPrefKey = RETIREMENT_HIDE_KEY;

    public static new UIPanelReference Template =>
        UIPanelReference.Create<PNL_KavomariRetirement>(General_UIPanelIds.KavomariRetirement, static panel =>
        {
            var frame = AddFrameWithButtons(panel);
            frame.Area.Fill(bottom: -100);
            frame.AddBeggingKorvu();
            var toggle = frame.Object.AddToggle(LocIDs.Kavomari_Collection_DoNotShowThisAgain,
                onChanged: panel.SetNeverShowAgain);
            toggle.Area.Place(new(0.5f, 0), new(0, 70), new(620, 76), new(0.5f, 0));
        });

    /// <summary>
    /// The key stays in use until the next call, so set it before the player can reach the toggle.
    /// </summary>
    public void SetKey(string playerPrefToSet) => playerPrefKey = playerPrefToSet;

    /// <summary>
    /// A ticked toggle is stored as 1, an unticked one as 0.
    /// </summary>
    public void SetNeverShowAgain(bool value) => KeyedPlayerPrefs.Instance.WriteKey(playerPrefKey, value ? 1 : 0);
}
