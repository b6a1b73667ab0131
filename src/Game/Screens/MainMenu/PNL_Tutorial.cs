/*
 * Defines a page whose single element is a button back to the main menu.
 */
namespace Korvu.Game.Screens.MainMenu;

/// <summary>Currently unused.</summary>
public sealed class PNL_Tutorial : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Tutorial>(Hub_UIPanelIds.Tutorial,
            static panel => panel.Object.AddBackToMainMenuButton());
}
