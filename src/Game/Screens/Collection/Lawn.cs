/*
 * Paints a scene from back to front: a glow, two lantern posts, the lawn, pebbles on its back
 * edge, the Korvu's shadow and the flowers. The order matters, because later shapes cover earlier
 * ones. Positions are measured from the horizontal middle and from feetY, the height of the
 * Korvu's feet, which lies SpaceBelowKorvu above the bottom of the area. As y grows downwards,
 * subtracting from feetY moves a shape up.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Collection;

/// <summary>The round lawn on which the selected Korvu stands.</summary>
sealed record Lawn(float SpaceBelowKorvu) : Artwork
{
    static readonly SKColor Grass = Skia.Hex("#8CD85A"), DarkGrass = Skia.Hex("#2F8F54");

    /// <summary>
    /// The lawn is 6 wider than the area on each side, and its outline and shadow reach further
    /// still.
    /// </summary>
    public override Vector4 Overhang => new(40);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (centerX, feetY) = (area.MidX, area.Bottom - SpaceBelowKorvu);
        canvas.DrawGlow(centerX, feetY - 190, area.Width * 0.52f, Skia.Hex("#FFF6B8"), strength: 0.75f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            PaintLanternPost(canvas, centerX + side * (area.Width / 2 - 62), feetY);
        // The oval reaches from 54 above the feet to 116 below them. Its middle is therefore 31
        // below the feet, which puts the Korvu on the back half of the lawn.
        var lawnArea = SKRect.Create(area.Left - 6, feetY - 54, area.Width + 12, 170);
        using var lawn = Skia.Path(path => path.AddOval(lawnArea));
        canvas.DrawShadow(lawn, size: 20, strength: 0.4f);
        // Outlines come before fills here and below, so that the fill covers the inner part of the
        // outline.
        canvas.Stroke(lawn, Skia.Ink, 10);
        canvas.FillWithGradient(lawn, Grass, DarkGrass);
        canvas.DrawGlow(centerX - 40, feetY, 260, Skia.Hex("#E8FF9C"), strength: 0.7f);
        PaintPebblesAtBackEdge(canvas, lawnArea);
        using (var korvuShadowPaint = new SKPaint
        {
            IsAntialias = true, Color = Skia.Hex("#0F4A3C").WithOpacity(0.6f),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7),
        })
            canvas.DrawOval(centerX + 16, feetY + 2, 122, 19, korvuShadowPaint);
        foreach (var (offsetX, offsetY, height, color) in (ReadOnlySpan<(float, float, float, string)>)
            [(-250, 2, 40, "#FFFFFF"), (-205, 20, 34, "#FFD84A"), (-282, 24, 30, "#FF9AB8"), (196, 20, 36, "#FF9AB8"),
                (244, 0, 42, "#FFD84A"), (282, 24, 32, "#FFFFFF")])
            PaintFlower(canvas, centerX + offsetX, feetY + offsetY, height, Skia.Hex(color));
    }

    static void PaintPebblesAtBackEdge(SKCanvas canvas, SKRect lawnArea)
    {
        // The fixed seed repeats the same pebble sizes at each painting; without it the edge would
        // change whenever the lawn is painted again.
        var random = new Random(Seed: 4);
        // Between 180 and 360 degrees the sine is zero or negative, which is the upper and so the
        // far half of the oval. The steps run from the left end over the top at 270 to the right
        // end, which makes 25 pebbles.
        for (var degrees = 180f; degrees <= 360; degrees += 7.5f)
        {
            var (sine, cosine) = MathF.SinCos(degrees * MathF.PI / 180);
            var radius = 13 + random.NextSingle() * 7;
            using var pebble = Skia.Path(path => path.AddOval(SKRect.Create(
                lawnArea.MidX + cosine * lawnArea.Width / 2 - radius,
                lawnArea.MidY + sine * lawnArea.Height / 2 - radius * 0.7f,
                radius * 2, radius * 1.4f)));
            canvas.Stroke(pebble, Skia.Ink, 7);
            canvas.FillWithGradient(pebble, Skia.Hex("#FFFDF2"), Skia.Hex("#B8B4D0"));
        }
    }

    static void PaintLanternPost(SKCanvas canvas, float x, float bottomY)
    {
        using (var post = Skia.RoundRect(Skia.Rect(x - 9, bottomY - 300, 18, 300), 6))
            canvas.DrawWood(post, Skia.Hex("#8A4A3C"), upright: true);
        using (var beam = Skia.RoundRect(Skia.Rect(x - 44, bottomY - 306, 88, 16), 6))
            canvas.DrawWood(beam, Skia.Hex("#8A4A3C"));
        canvas.DrawLantern(x, bottomY - 238, width: 62, Skia.Hex("#FF9A4A"), cordLength: 18);
    }

    static void PaintFlower(SKCanvas canvas, float x, float bottomY, float height, SKColor color)
    {
        using (var stem = Skia.Line(new(x, bottomY), new(x, bottomY - height)))
        {
            canvas.Stroke(stem, Skia.Ink, 11);
            canvas.Stroke(stem, Skia.Hex("#4FB35A"), 5);
        }
        using var petals = Skia.Path(path =>
        {
            for (var i = 0; i < 5; i++)
            {
                // Angle 0 puts the first petal straight above the middle. For a height of 40,
                // petals with a radius of 9.6 sit 12 from the middle, close enough to overlap
                // their neighbours.
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 5);
                path.AddCircle(x + sine * height * 0.3f, bottomY - height - cosine * height * 0.3f,
                    height * 0.24f);
            }
        });
        canvas.Stroke(petals, Skia.Ink, 8);
        canvas.FillWithGradient(petals, color.Lighten(0.3f), color);
        using var flowerCenter = Skia.Circle(x, bottomY - height, height * 0.18f);
        canvas.Fill(flowerCenter, Skia.Hex("#F08A2C"));
    }
}
