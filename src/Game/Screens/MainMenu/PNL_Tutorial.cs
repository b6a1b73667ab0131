namespace Korvu.Game.Screens.MainMenu;

/// <summary>A screen for the rules. Currently unused, because the first matches explain them.</summary>
public sealed class PNL_Tutorial : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Tutorial>(Hub_UIPanelIds.Tutorial,
            static panel => panel.Object.AddMainMenuButton());
}
