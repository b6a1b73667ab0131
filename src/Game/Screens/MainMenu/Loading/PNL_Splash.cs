/*
 * Shows a progress bar with a message above it, and Update copies both from ServiceProvider every
 * frame. The panel keeps no progress of its own.
 */
namespace Korvu.Game.Screens.MainMenu;

/// <summary>Shows the loading progress when the game starts.</summary>
public sealed class PNL_Splash : UIPanel
{
    Bar loadingBar = null!;
    UILocLabelTextMesh loadingMessageText = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Splash>(Framework_UIPanelIds.Splash, static panel =>
        {
            panel.loadingBar = panel.Object.AddBar(Tone.Gold);
            panel.loadingBar.Area.Place(
                anchor: new(0.5f, 0), position: new(0, 90), size: new(900, 62), pivot: new(0.5f, 0));
            panel.loadingMessageText = panel.Object.AddText("", TextStyle.Caption);
            panel.loadingMessageText.Area.Place(
                anchor: new(0.5f, 0), position: new(0, 164), size: new(1200, 56), pivot: new(0.5f, 0));
        });

    protected override void Update()
    {
        // Set directly rather than eased as in PNL_Loading, so the bar jumps whenever the loaded
        // part does.
        loadingBar.Amount = ServiceProvider.PercentLoaded;
        loadingMessageText.SetTextDirectly(ServiceProvider.LoadingServicesMessage);
    }
}
