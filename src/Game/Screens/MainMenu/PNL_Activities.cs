namespace Korvu.Game.Screens.MainMenu;

/// <summary>A screen for activities besides matches. Idle: there are none.</summary>
public sealed class PNL_Activities : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Of<PNL_Activities>(Hub_UIPanelIds.Activities, static panel => panel.Object.AddWayBack());
}
