/*
 * Shows CurrentBundleVersion.Version in the bottom right corner.
 */
using Quorvell;

namespace Korvu.Game.Screens.MainMenu;

public sealed class PNL_Version : UIPanel
{
    UILocLabelTextMesh versionText = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Version>(General_UIPanelIds.Version, static panel =>
        {
            panel.versionText = panel.Object.AddText("", TextStyle.Caption, Engine.Text.TextAlignment.BottomRight);
            panel.versionText.Area.Place(new(1, 0), new(-20, 16), new(320, 50));
        });

    /// <summary>
    /// Written once, as the version does not change while the game runs.
    /// </summary>
    protected override void OnInit() => versionText.SetTextDirectly(CurrentBundleVersion.Version);

    /// <summary>
    /// Set again each time the panel turns on, not just once in OnInit.
    /// </summary>
    protected override void OnTurnOn() => Locked = true;
}
