/*
 * Opens the deck selection popup if the panel service has that panel, and otherwise shows an alert
 * with the coming-soon text.
 */
using Korvu.Game.Screens.Popups;
using Korvu.Game.UI;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Lets the player take another deck.</summary>
static class DeckChoice
{
    public static void Ask(UIPanelService panels)
    {
        if (panels.HasPanel(Hub_UIPanelIds.DeckSelectionPopup))
            panels.GetPanel(Hub_UIPanelIds.DeckSelectionPopup).ShowPopup();
        else
            panels.GetPanel<PNL_Alert>().ShowAlert(LocIDs.Popup_ComingSoon);
    }
}
