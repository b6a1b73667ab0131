namespace Korvu.Game.Screens.Battle;

/// <summary>A place for what developers want to see of a match. Nothing fills it.</summary>
public sealed class PNL_GameplayDebug : UIPanel
{
    public static UIPanelReference Template => UIPanelReference.Of<PNL_GameplayDebug>(CardGame_UIPanelIds.GameplayDebug, static _ => { });
}
