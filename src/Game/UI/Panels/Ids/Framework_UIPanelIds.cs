/*
 * Defines the ids of the splash and loading panels, whose texts equal the field names.
 */
namespace Korvu.Game.UI;

[PanelIds]
public static class Framework_UIPanelIds
{
    public static readonly PanelID Splash = nameof(Splash);
    public static readonly PanelID Loading = nameof(Loading);
    public static readonly PanelID LoadingOverlay = nameof(LoadingOverlay);
}
