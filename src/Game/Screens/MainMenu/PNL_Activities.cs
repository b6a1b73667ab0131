namespace Korvu.Game.Screens.MainMenu;

/// <summary>A screen for activities besides matches. Currently unused, because there are no such activities.</summary>
public sealed class PNL_Activities : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Activities>(Hub_UIPanelIds.Activities,
            static panel => panel.Object.AddMainMenuButton());
}
