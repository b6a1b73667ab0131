/*
 * Fills the screen with a gradient, a turning icon, a message and a bar that follow the progress
 * of ServiceProvider. Nothing here ends the wait: Update polls PercentLoaded and
 * LoadingServicesMessage each frame and eases the bar towards the real value.
 */
using Korvu.Audio;
using Korvu.Engine.Canvases;
using Korvu.Game.UI;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;
using Quorvell.Events;
using Quorvell.GameFramework;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Bridges every wait that a screen change brings.</summary>
public sealed class PNL_Loading : UIPanel
{
    Bar loadingBar = null!;
    UILocLabelTextMesh loadingMessageText = null!;
    SceneObject m_waitingImage = null!;
    float shown;

    public static UIPanelReference Template => UIPanelReference.Of<PNL_Loading>(Framework_UIPanelIds.Loading, static panel =>
    {
        // The drawing reaches 60 units past the panel on each side.
        panel.Object.AddDrawing(static (canvas, area) =>
        {
            using var all = Craft.Round(area, 0);
            canvas.Fill(all, Craft.Of("#5A3A78"), Craft.Of("#C25A78"));
        }).Area.Fill(-60, -60, -60, -60);
        panel.loadingBar = panel.Object.AddBar(Tone.Gold);
        panel.loadingBar.Area.At(new(0.5f, 0), new(0, 110), new(820, 56), new(0.5f, 0));
        panel.loadingMessageText = panel.Object.AddText("", TypeStyle.Caption);
        panel.loadingMessageText.Area.At(new(0.5f, 0), new(0, 176), new(1200, 60), new(0.5f, 0));
        var wheel = panel.Object.AddIcon("paw-print");
        wheel.Area.At(new(0.5f), default, new(180, 180), new(0.5f));
        panel.m_waitingImage = wheel.Object;
    });

    protected override void OnEnable() => EventManager.Fire(this, new Au_MusicSplash());

    /// <summary>
    /// Both values restart at zero, or the bar would glide on from the last load.
    /// </summary>
    protected override void OnTurnOn() => loadingBar.Amount = shown = 0;

    protected override void Update()
    {
        m_waitingImage.LocalAngles -= new Vector3(0, 0, 300 * Time.Delta);
        // The exponential makes the easing independent of the frame rate: a frame of 1/60 second
        // closes about 9.5 percent of the gap, and one of 1/30 second about 18 percent, the same
        // as two short ones.
        shown = float.Lerp(shown, ServiceProvider.PercentLoaded, 1 - MathF.Exp(-Time.Delta * 6));
        loadingBar.Amount = shown;
        loadingMessageText.SetTextDirectly(ServiceProvider.LoadingServicesMessage);
    }
}
