/*
 * Draws the bottle for the experience items, green or violet depending on IsStrong, which also
 * adds a second upgrade sign and a second sparkle. Draw first moves the origin to the centre of
 * the round body, and the later coordinates are measured from there. The layers then go from back
 * to front: glow, shadow, glass, the contents clipped to the glass, and finally cork, collar,
 * label and signs.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>A bottle for extra experience. The stronger kind is violet.</summary>
sealed record BottleWare(bool IsStrong) : Ware
{
    /// <summary>
    /// Also the distance from the body's centre to the base, so moving up by it puts the base at y
    /// = 0.
    /// </summary>
    const float Radius = 72;

    /// <summary>The glow is larger than the bottle.</summary>
    public override Vector4 Overhang => new(140);

    protected override SKSize Size => new(210, 226);

    protected override void Draw(SKCanvas canvas)
    {
        var (light, deep) = IsStrong ? (Craft.Of("#D79BFF"), Craft.Of("#7A3FC8"))
            : (Craft.Of("#8BE07A"), Craft.Of("#2F9A58"));
        canvas.Translate(0, -Radius);
        // Reaches 72 * 1.9 = 136.8 units from the centre, past the 105 units that half the Size
        // allows to each side.
        canvas.Glow(0, 0, Radius * 1.9f, light, 0.7f);
        using var glass = Brush.Path(static path =>
        {
            path.MoveTo(-24, -116);
            path.LineTo(24, -116);
            path.LineTo(24, -66);
            path.CubicTo(Craft.At(94, -43), Craft.At(86, Radius), Craft.At(36, Radius));
            path.LineTo(-36, Radius);
            path.CubicTo(Craft.At(-86, Radius), Craft.At(-94, -43), Craft.At(-24, -66));
            path.Close();
        });
        canvas.Cast(glass, 14, 0.5f);
        // Comes before the fill, which then covers the part of the line that lies inside the
        // glass.
        canvas.Stroke(glass, Craft.Ink, 12);
        canvas.Fill(glass, Craft.Of("#F2FFFF"), light.Light(0.7f));
        using (new SKAutoCanvasRestore(canvas))
        {
            // The juice runs out to x = ±140 and down to y = 140, so only this clip gives it the
            // shape of the bottle. The restore at the end of the block frees the cork and label
            // from it.
            canvas.ClipPath(glass, antialias: true);
            using (var juice = Brush.Path(static path =>
            {
                path.MoveTo(-140, -36);
                path.QuadTo(Craft.At(-36, -54), Craft.At(0, -37));
                path.QuadTo(Craft.At(43, -21), Craft.At(140, -40));
                path.LineTo(140, 140);
                path.LineTo(-140, 140);
                path.Close();
            }))
            {
                canvas.Fill(juice, light, deep);
                canvas.Edges(juice, 6, light.Light(0.8f), deep.Shade(0.3f).Fade(0.4f));
            }
            foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)
                [(-36, 36, 7), (40, 14, 9), (22, -22, 6), (-45, -7, 5), (45, 48, 5)])
            {
                using var bubble = Craft.Circle(x, y, radius);
                canvas.Fill(bubble, SKColors.White.Fade(0.75f), light.Light(0.5f).Fade(0.5f));
            }
            using var shine = new SKPaint
            {
                IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, StrokeCap = SKStrokeCap.Round,
                Color = SKColors.White.Fade(0.85f),
            };
            canvas.DrawArc(Craft.Box(-59, -45, 108, 108), 165, 62, false, shine);
        }
        using (var cork = Craft.Round(Craft.Box(-19, -144, 38, 33), 6))
            canvas.Wood(cork, Craft.Of("#C98A4A"), ink: 5);
        // Spans -120 to -105 and so hides the joint between the neck, which starts at -116, and
        // the cork, which ends at -111.
        using (var collar = Craft.Round(Craft.Box(-32, -120, 64, 15), 6))
        {
            canvas.Stroke(collar, Craft.Ink, 8);
            canvas.Fill(collar, SKColors.White, light.Light(0.5f));
        }
        using (var label = Craft.Round(Craft.Box(-42, -14, 84, 56), 8))
            canvas.Paper(label, ink: 4, shadow: 3);
        // y = 14 is the middle of the label (-14 + 56 / 2). Two signs move 18 units to either side
        // to stay centred as a pair.
        canvas.Sign("upgrade", IsStrong ? -18 : 0, 14, 42, deep.Light(0.1f), deep, 0);
        if (IsStrong)
            canvas.Sign("upgrade", 18, 14, 42, deep.Light(0.1f), deep, 0);
        Sparkle(canvas, 74, -72, 16);
        if (IsStrong)
            Sparkle(canvas, -74, -52, 16);
    }
}
