/*
 * Paints a cloth awning as a row of stripes in two alternating colours, with round lower ends.
 * Paint works from back to front: one shadow and outline for the whole row, then the stripes, then
 * a band of sunlight, and last a rope along the seam. Each layer covers part of those before it,
 * so the order matters.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

sealed record ShopAwning : Artwork
{
    const float RoundEndHeight = 44, StripeWidth = 143;

    /// <summary>
    /// The stripes begin this far above the area, so their round upper ends, 44 high, stay out of
    /// it.
    /// </summary>
    const float HeightAboveArea = 90;

    public override Vector4 Overhang => Overhangs.ForOutlineAndShadow(outlineWidth: 7, shadowSize: 40);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var roundEndTop = area.Bottom - RoundEndHeight;
        // Rounding up leaves no gap at the right: a width of 1000 gives 7 stripes, which take
        // 1001.
        var stripeCount = (int)MathF.Ceiling(area.Width / StripeWidth);
        using (var outline = Skia.Path(path =>
        {
            for (var i = 0; i < stripeCount; i++)
                path.AddRoundRect(new SKRoundRect(
                    Skia.Rect(area.Left + i * StripeWidth, area.Top - HeightAboveArea, StripeWidth,
                        area.Height + HeightAboveArea),
                    StripeWidth / 2, RoundEndHeight));
        }))
        {
            canvas.DrawShadow(outline, size: 40, strength: 0.6f);
            // Half of the stroke, 7, lies outside the path, which matches the outline width in
            // Overhang. The cloth then covers the inner half.
            canvas.Stroke(outline, Skia.Ink, width: 14);
        }
        for (var i = 0; i < stripeCount; i++)
        {
            var stripeArea = Skia.Rect(area.Left + i * StripeWidth, area.Top - HeightAboveArea, StripeWidth,
                area.Height + HeightAboveArea);
            using var stripe =
                Skia.Path(path => path.AddRoundRect(new SKRoundRect(stripeArea, StripeWidth / 2, RoundEndHeight)));
            canvas.DrawCloth(stripe, i % 2 == 0 ? Skia.Hex("#F2506A") : Skia.Hex("#FFF0DA"), foldCount: 1,
                outlineWidth: 2);
        }
        using (var shader = SKShader.CreateLinearGradient(Skia.Point(0, area.Top), Skia.Point(0, roundEndTop),
            [Skia.Hex("#FFF6E0").WithOpacity(0.42f), Skia.Hex("#FFF6E0").WithOpacity(0.08f)], SKShaderTileMode.Clamp))
        using (var sunlight = new SKPaint { Shader = shader })
            canvas.DrawRect(area.Left, area.Top, area.Width, roundEndTop - area.Top - 20, sunlight);
        using var seam = Skia.Line(new(area.Left, roundEndTop - 14), new(area.Right, roundEndTop - 14));
        canvas.DrawRope(seam, width: 9, Skia.Hex("#F2C070"), outlineWidth: 3);
    }
}
