namespace Korvu.Game.Screens.MainMenu;

/// <summary>A place to read up on the rules. The lessons have taken over.</summary>
public sealed class PNL_Tutorial : UIPanel
{
    public static UIPanelReference Template => UIPanelReference.Of<PNL_Tutorial>(Hub_UIPanelIds.Tutorial, static panel => panel.Object.AddWayBack());
}
