namespace Korvu.Game.UI;

/// <summary>The screens that are shown while the game starts or loads something.</summary>
[PanelIds]
public static class Framework_UIPanelIds
{
    public static readonly PanelID Splash = nameof(Splash);
    public static readonly PanelID Loading = nameof(Loading);
    public static readonly PanelID LoadingOverlay = nameof(LoadingOverlay);
}
