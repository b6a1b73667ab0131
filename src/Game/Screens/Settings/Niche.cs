/*
 * Paints an arch with a lit back wall and a floor. The outline comes first and the fill covers its
 * inner half; light, floor and shadow follow inside a clip.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Settings;

/// <summary>
/// The arched background of the instruments that switch sounds, music and notifications on and off in the settings.
/// </summary>
sealed record Niche(Color DarkColor, Color LightColor, bool HasRays) : Artwork
{
    public override Vector4 Overhang => new(20);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (darkColor, lightColor, centerX) = (DarkColor.ToSkia(), LightColor.ToSkia(), area.MidX);
        using var arch = Skia.Path(path =>
        {
            path.MoveTo(area.Left, area.Bottom);
            path.LineTo(area.Left, area.Top + 90);
            path.CubicTo(new(area.Left, area.Top + 10), new(area.Left + 90, area.Top), new(centerX, area.Top));
            path.CubicTo(new(area.Right - 90, area.Top), new(area.Right, area.Top + 10),
                new(area.Right, area.Top + 90));
            path.LineTo(area.Right, area.Bottom);
            path.Close();
        });
        // Strokes lie half outside the path: 13 units of ink and 7 of gold, which leaves an ink
        // rim of 6 and fits into the overhang of 20.
        canvas.Stroke(arch, Skia.Ink, width: 26);
        canvas.Stroke(arch, Skia.Hex("#E0A050"), width: 14);
        canvas.FillWithGradient(arch, darkColor.Darken(0.1f), darkColor);
        // Lifts the clip again when Paint ends.
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(arch, antialias: true);
        canvas.DrawGlow(centerX, area.Top + 150, radius: 260, lightColor, strength: 1);
        if (HasRays)
            canvas.DrawRays(centerX, area.Top + 150, radius: 330, SKColors.White, rayCount: 14, strength: 0.35f);
        // Reaches 16 below the arch, where the clip cuts it off. Without rays the floor takes on
        // far more of the dark colour.
        using (var floor = Skia.RoundRect(SKRect.Create(area.Left, area.Bottom - 44, area.Width, 60), radius: 0))
            canvas.FillWithGradient(floor, Skia.Hex("#D89A5A").Mix(darkColor, HasRays ? 0.1f : 0.55f),
                Skia.Hex("#B06A40").Mix(darkColor, HasRays ? 0.1f : 0.55f));
        canvas.DrawInnerShadow(arch, width: 34, strength: 0.45f);
    }
}
