/*
 * Draws a bottle of liquid in layers from back to front: glow, glass, contents, cork, collar,
 * label and sparkles. IsStrong picks the colour pair and adds a second icon and a second sparkle.
 * Later layers cover the edges of earlier ones, so the order of the calls matters.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>The picture of an experience boost: a bottle.</summary>
sealed record BoostPicture(bool IsStrong) : ShopItemPicture
{
    /// <summary>
    /// The glow's radius is 72 * 1.9 = 136.8, just within the overhang of 140. A factor of 2 would
    /// give 144 and exceed it.
    /// </summary>
    const float BottleRadius = 72, GlowOverhang = 140;

    public override Vector4 Overhang => new(GlowOverhang);

    protected override SKSize PictureSize => new(210, 226);

    protected override void DrawPicture(SKCanvas canvas)
    {
        var (lightColor, darkColor) = IsStrong ? (Skia.Hex("#D79BFF"), Skia.Hex("#7A3FC8"))
            : (Skia.Hex("#8BE07A"), Skia.Hex("#2F9A58"));
        // Moves the origin to the middle of the bottle's body, so its bottom at y = 72 lands on
        // the old y = 0. The cork's top at -144 lands on -216, within the height of 226.
        canvas.Translate(0, -BottleRadius);
        canvas.DrawGlow(0, 0, BottleRadius * 1.9f, lightColor, strength: 0.7f);
        using var glass = Skia.Path(static path =>
        {
            path.MoveTo(-24, -116);
            path.LineTo(24, -116);
            path.LineTo(24, -66);
            // The control points at 94 and 86 are not reached; the side bulges to about x = 75.
            path.CubicTo(Skia.Point(94, -43), Skia.Point(86, BottleRadius), Skia.Point(36, BottleRadius));
            path.LineTo(-36, BottleRadius);
            path.CubicTo(Skia.Point(-86, BottleRadius), Skia.Point(-94, -43), Skia.Point(-24, -66));
            path.Close();
        });
        canvas.DrawShadow(glass, size: 14, strength: 0.5f);
        canvas.Stroke(glass, Skia.Ink, 12);
        // Covers the inner half of the outline, leaving about 6 of its 12 units visible.
        canvas.FillWithGradient(glass, Skia.Hex("#F2FFFF"), lightColor.Lighten(0.7f));
        using (new SKAutoCanvasRestore(canvas))
        {
            // The liquid is drawn far wider than the bottle and cut to shape here. The restore
            // ends the clip before the cork, which lies outside the glass.
            canvas.ClipPath(glass, antialias: true);
            using (var liquid = Skia.Path(static path =>
            {
                path.MoveTo(-140, -36);
                path.QuadTo(Skia.Point(-36, -54), Skia.Point(0, -37));
                path.QuadTo(Skia.Point(43, -21), Skia.Point(140, -40));
                path.LineTo(140, 140);
                path.LineTo(-140, 140);
                path.Close();
            }))
            {
                canvas.FillWithGradient(liquid, lightColor, darkColor);
                canvas.DrawBevel(liquid, width: 6, lightColor.Lighten(0.8f),
                    darkColor.Darken(0.3f).WithOpacity(0.4f));
            }
            // Bubbles must stay below the surface: the one at (22, -22) with radius 6 reaches -28,
            // where the liquid starts near -31.
            foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)
                [(-36, 36, 7), (40, 14, 9), (22, -22, 6), (-45, -7, 5), (45, 48, 5)])
            {
                using var bubble = Skia.Circle(x, y, radius);
                canvas.FillWithGradient(bubble, SKColors.White.WithOpacity(0.75f),
                    lightColor.Lighten(0.5f).WithOpacity(0.5f));
            }
            using var shinePaint = new SKPaint
            {
                IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, StrokeCap = SKStrokeCap.Round,
                Color = SKColors.White.WithOpacity(0.85f),
            };
            canvas.DrawArc(Skia.Rect(-59, -45, 108, 108), startAngle: 165, sweepAngle: 62, useCenter: false,
                shinePaint);
        }
        using (var cork = Skia.RoundRect(Skia.Rect(-19, -144, 38, 33), 6))
            canvas.DrawWood(cork, Skia.Hex("#C98A4A"), outlineWidth: 5);
        // Drawn after the cork to hide its lower end and the rim of the glass at -116.
        using (var collar = Skia.RoundRect(Skia.Rect(-32, -120, 64, 15), 6))
        {
            canvas.Stroke(collar, Skia.Ink, 8);
            canvas.FillWithGradient(collar, SKColors.White, lightColor.Lighten(0.5f));
        }
        using (var label = Skia.RoundRect(Skia.Rect(-42, -14, 84, 56), 8))
            canvas.DrawPaper(label, outlineWidth: 4, shadowSize: 3);
        // The label's middle is at y = 14. Two icons of size 42 at -18 and 18 overlap slightly and
        // span -39 to 39, inside its width of 84.
        canvas.DrawOutlinedIcon("upgrade", IsStrong ? -18 : 0, 14, size: 42, darkColor.Lighten(0.1f), darkColor,
            outlineWidth: 0);
        if (IsStrong)
            canvas.DrawOutlinedIcon("upgrade", 18, 14, size: 42, darkColor.Lighten(0.1f), darkColor, outlineWidth: 0);
        DrawSparkle(canvas, 74, -72, radius: 16);
        if (IsStrong)
            DrawSparkle(canvas, -74, -52, radius: 16);
    }
}
