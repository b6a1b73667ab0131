using Korvu.Game.Screens.Popups;
using Quorvell.Data;

namespace Korvu.Game.Screens.Collection;

/// <summary>Asks for confirmation before a creature is removed. The player can turn the question off.</summary>
public sealed class PNL_KavomariRetirement : PNL_YesNoPopup
{
    public const string RETIREMENT_HIDE_KEY = "HideRetirementPanel";

    string playerPrefKey = RETIREMENT_HIDE_KEY;

    public static new UIPanelReference Template =>
        UIPanelReference.Create<PNL_KavomariRetirement>(General_UIPanelIds.KavomariRetirement, static panel =>
        {
            var board = AddParts(panel);
            // Makes the board higher, so that the toggle fits below the question.
            board.Area.Fill(bottom: -100);
            board.AddBeggingCharacter();
            var toggler = board.Object.AddToggle(LocIDs.Kavomari_Collection_DoNotShowThisAgain,
                onChanged: panel.SetNeverShowAgain);
            toggler.Area.Place(new(0.5f, 0), new(0, 70), new(620, 76), new(0.5f, 0));
        });

    public void SetKey(string playerPrefToSet) => playerPrefKey = playerPrefToSet;

    public void SetNeverShowAgain(bool value) => KeyedPlayerPrefs.Instance.WriteKey(playerPrefKey, value ? 1 : 0);
}
