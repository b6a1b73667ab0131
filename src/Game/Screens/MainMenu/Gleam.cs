/*
 * Adds a clipped, slanted white strip to a button face and moves it from left to right. AddTo
 * paints the strip once, and Update derives its position from the clock alone, so no progress is
 * stored.
 */
namespace Korvu.Game.Screens.MainMenu;

/// <summary>A strip of light that moves across a button every few seconds.</summary>
sealed class Gleam : Component
{
    const float PeriodSeconds = 6, SweepSeconds = 0.7f, StripWidth = 180;

    RectTransform stripArea = null!;

    public static void AddTo(SceneObject buttonFace)
    {
        var clipArea = buttonFace.AddArea("Gleam");
        clipArea.Fill(12, 12, 12, 12);
        clipArea.Object.Add<ClipRect>();
        clipArea.Object.SiblingIndex = 0;
        var strip = clipArea.Object.AddCustomPainting(static (canvas, area) =>
        {
            using var outline = UI.Materials.Skia.Polygon(new(area.Left + 70, area.Top), new(area.Right, area.Top),
                new(area.Right - 70, area.Bottom), new(area.Left, area.Bottom));
            UI.Materials.Skia.Fill(canvas, outline, new SkiaSharp.SKColor(255, 255, 255, 110));
        });
        clipArea.Object.Add<Gleam>(gleam => gleam.stripArea = strip.Area);
    }

    protected override void Update()
    {
        // Passes 1 after 0.7 seconds, and the strip then stays hidden until the 6-second period
        // restarts. At 0.35 seconds progress is 0.5, which puts the strip in a 320-wide area at
        // -180 + 500 * 0.5 = 70.
        var progress = (float)(Time.Now % PeriodSeconds) / SweepSeconds;
        stripArea.Object.SetActive(progress < 1);
        if (progress < 1)
            stripArea.Place(anchor: new(0, 0.5f),
                position: new(-StripWidth + (this.Area.Size.X + StripWidth) * progress, 0),
                size: new(StripWidth, this.Area.Size.Y), pivot: new(0, 0.5f));
    }
}
