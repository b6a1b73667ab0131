/*
 * Shows a spinning wheel with a runner, and a title if there is one, until Close is called. Show
 * resets the opacity and the start time, and Update then derives the opacity from the time passed.
 * The delay keeps short waits from flashing the popup on the screen.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Alerts;

/// <summary>Blocks input while the game waits for the server.</summary>
public sealed class PNL_WaitForServerPopup : UIPanel_Popup
{
    /// <summary>
    /// In seconds. The popup stays invisible for 0.3 seconds and is fully visible after 0.5.
    /// </summary>
    const double FadeInDelay = 0.3;
    const float FadeInDuration = 0.2f;

    CanvasGroup canvasGroup = null!;
    RectTransform wheel = null!;
    double shownAt;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_WaitForServerPopup>(General_UIPanelIds.WaitForServer, static panel =>
        {
            // The group sits on the panel's root, so its opacity applies to the scrim, the plank
            // and the wheel together.
            panel.canvasGroup = panel.Object.Add<CanvasGroup>();
            panel.Object.AddScrim();
            var plank =
                panel.Object.AddPainting(
                    new WoodBoard(Palette.Pine) { CornerRadius = 30, Thickness = 12, HasRivets = true }, "Plank");
            plank.Area.Place(new(0.5f), new(120, 0), new(640, 160));
            panel.PopupTitle = plank.Object.AddLabel(textId: 0, TextStyle.Title with { Size = 48 },
                TextAlignment.Left);
            panel.PopupTitle.Area.Fill(left: 170, bottom: 16, right: 44, top: 16);
            panel.wheel = AddWheelWithRunner(panel.Object);
        });

    /// <summary>
    /// The runner and the rim are both children of the wheel, and only the rim rotates, so the
    /// runner stays upright. The rim is added last and covers the runner's edges.
    /// </summary>
    static RectTransform AddWheelWithRunner(SceneObject parent)
    {
        var wheel = parent.AddCustomPainting(static (canvas, area) =>
        {
            using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2 - 6);
            canvas.DrawShadow(disc, size: 26, strength: 0.6f);
            canvas.FillWithGradient(disc, Skia.Hex("#A8E4FF"), Skia.Hex("#4FA0E8"));
            canvas.DrawRays(area.MidX, area.MidY, area.Width / 2 - 8, SkiaSharp.SKColors.White,
                rayCount: 10, strength: 0.45f);
        }, overhang: 60, "Wheel");
        var runner = wheel.Object.AddCutoutPicture("runner");
        runner.Area.Place(new(0.5f, 0), new(0, 26), new(220, 212));
        runner.Object.Add<JoggingAnimation>();
        var rim = wheel.Object.AddCustomPainting(static (canvas, area) =>
        {
            var radius = area.Width / 2 - 6;
            using var ring = Skia.Circle(area.MidX, area.MidY, radius);
            // The wider dark stroke goes first and leaves an outline of (42 - 28) / 2 = 7 units on
            // both sides of the brown ring.
            canvas.Stroke(ring, Skia.Ink, width: 42);
            canvas.Stroke(ring, Skia.Hex("#C4874E"), width: 28);
            for (var i = 0; i < 12; i++)
            {
                // Places 12 rivets in steps of 30 degrees along the middle of the ring.
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 12);
                canvas.DrawRivet(area.MidX + cosine * radius, area.MidY + sine * radius, 6);
            }
        }, overhang: 24, "Rim");
        rim.Area.Fill();
        rim.Object.Add<Korvu.Utilities.SlowRotate>(rotate => rotate.direction = new(0, 0, 140));
        return wheel.Area;
    }

    public void Show(LocID titleID)
    {
        (shownAt, canvasGroup.Alpha) = (Time.UnscaledNow, 0);
        PopupTitle!.Set(titleID);
        // Both the id of the empty text and 0 mean that there is no title. The plank is then
        // hidden.
        var hasTitle = titleID != LocIDs.Empty_Loc_String && titleID != 0;
        PopupTitle.Object.Parent!.SetActive(hasTitle);
        // With a title, the wheel covers the left end of the plank: it spans -355 to -85, and the
        // plank starts at -200. Without one, it is centred.
        wheel.Place(new(0.5f), new(hasTitle ? -220 : 0, 6), new(270, 270));
        UIPanelService.Show(PanelId);
    }

    public void Close()
    {
        UIPanelService.Hide(PanelId);
        // Removes the popup from the queue as well, so that it can't open later if it was still
        // waiting there.
        UIPanelService.RemovePanelFromPopupQueue(PanelId);
    }

    /// <summary>
    /// After 0.4 seconds this gives (0.4 - 0.3) / 0.2 = 0.5. Unscaled time keeps the fade
    /// independent of the game's speed.
    /// </summary>
    protected override void Update() =>
        canvasGroup.Alpha = Math.Clamp((float)(Time.UnscaledNow - shownAt - FadeInDelay) / FadeInDuration, 0, 1);
}
