namespace Korvu.Game.Screens.MainMenu;

/// <summary>A place for things to do beside the matches. There are none yet.</summary>
public sealed class PNL_Activities : UIPanel
{
    public static UIPanelReference Template => UIPanelReference.Of<PNL_Activities>(Hub_UIPanelIds.Activities, static panel => panel.Object.AddWayBack());
}
