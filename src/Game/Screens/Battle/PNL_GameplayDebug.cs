namespace Korvu.Game.Screens.Battle;

/// <summary>An empty panel for information that developers may need during a match.</summary>
public sealed class PNL_GameplayDebug : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_GameplayDebug>(CardGame_UIPanelIds.GameplayDebug, static _ => { });
}
