/*
 * Offers a page that holds just a button back to the main menu.
 */
namespace Korvu.Game.Screens.MainMenu;

/// <summary>An empty page. Currently unused.</summary>
public sealed class PNL_Activities : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Activities>(Hub_UIPanelIds.Activities,
            static panel => panel.Object.AddBackToMainMenuButton());
}
