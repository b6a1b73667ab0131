using Korvu.Engine.Text;

namespace Korvu.Game.UI.Alerts;

/// <summary>
/// Blocks input while the game waits for the server. At first, the popup is invisible, so that it does not flicker
/// during short waits.
/// </summary>
public sealed class PNL_WaitForServerPopup : UIPanel_Popup
{
    const double FadeInDelay = 0.3;
    const float FadeInTime = 0.2f;

    CanvasGroup group = null!;
    RectTransform wheel = null!;
    double shownAt;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_WaitForServerPopup>(General_UIPanelIds.WaitForServer, static panel =>
        {
            panel.group = panel.Object.Add<CanvasGroup>();
            panel.Object.AddScrim();
            var board =
                panel.Object.AddPainting(
                    new WoodBoard(Palette.Pine) { CornerRadius = 30, Thickness = 12, HasRivets = true }, "Plank");
            board.Area.Place(new(0.5f), new(120, 0), new(640, 160));
            panel.PopupTitle = board.Object.AddLabel(0, TextStyle.Title with { Size = 48 }, TextAlignment.Left);
            panel.PopupTitle.Area.Fill(170, 16, 44, 16);
            panel.wheel = AddWheel(panel.Object);
        });

    /// <summary>Adds a wheel in which a creature runs.</summary>
    static RectTransform AddWheel(SceneObject parent)
    {
        var background = parent.AddCustomPainting(static (canvas, area) =>
        {
            using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2 - 6);
            canvas.DrawShadow(disc, 26, 0.6f);
            canvas.Fill(disc, Skia.Hex("#A8E4FF"), Skia.Hex("#4FA0E8"));
            canvas.DrawRays(area.MidX, area.MidY, area.Width / 2 - 8, SkiaSharp.SKColors.White, 10, 0.45f);
        }, 60, "Wheel");
        var runner = background.Object.AddCharacter("runner");
        runner.Area.Place(new(0.5f, 0), new(0, 26), new(220, 212));
        runner.Object.Add<RunningAnimation>();
        var rim = background.Object.AddCustomPainting(static (canvas, area) =>
        {
            var radius = area.Width / 2 - 6;
            using var ring = Skia.Circle(area.MidX, area.MidY, radius);
            canvas.Stroke(ring, Skia.Ink, 42);
            canvas.Stroke(ring, Skia.Hex("#C4874E"), 28);
            for (var i = 0; i < 12; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 12);
                canvas.DrawRivet(area.MidX + cosine * radius, area.MidY + sine * radius, 6);
            }
        }, 24, "Rim");
        rim.Area.Fill();
        rim.Object.Add<Korvu.Utilities.SlowRotate>(rotation => rotation.direction = new(0, 0, 140));
        return background.Area;
    }

    /// <summary>Opens the popup in front of all others.</summary>
    public void Show(LocID titleID)
    {
        (shownAt, group.Alpha) = (Time.RealNow, 0);
        PopupTitle!.Set(titleID);
        var hasText = titleID != LocIDs.Empty_Loc_String && titleID != 0;
        PopupTitle.Object.Parent!.SetActive(hasText);
        wheel.Place(new(0.5f), new(hasText ? -220 : 0, 6), new(270, 270));
        UIPanelService.Show(PanelId);
    }

    /// <summary>Closes the popup.</summary>
    public void StopWaiting()
    {
        UIPanelService.Hide(PanelId);
        UIPanelService.RemovePanelFromPopupQueue(PanelId);
    }

    protected override void Update() =>
        group.Alpha = Math.Clamp((float)(Time.RealNow - shownAt - FadeInDelay) / FadeInTime, 0, 1);
}
