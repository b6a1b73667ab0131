/*
 * Paints what belongs in the sky: discs, a moon, clouds, gulls and stars. Each public method draws
 * straight onto the shared canvas and returns the painter, so a background has to be painted
 * before them and nearer things after. Both cloud methods only build an outline and leave the blur
 * and the vertical gradient to PaintClouds. Random shapes come from seeded generators, so the same
 * arguments repeat the same picture on the same runtime.
 */
namespace Korvu.Arenas;

sealed partial class SceneryPainter
{
    public SceneryPainter Disc(float x, float y, float radius, string topColor, string bottomColor)
    {
        using var disc = Skia.Path(path => path.AddCircle(x, y, radius));
        canvas.FillWithGradient(disc, Hex(topColor), Hex(bottomColor));
        return this;
    }

    public SceneryPainter Clouds(
        int seed, string topColor, string bottomColor, params (float X, float Y, float Size)[] clouds)
    {
        var random = new Random(seed);
        foreach (var (x, y, size) in clouds)
        {
            using var cloud = Skia.Path(path =>
            {
                for (var i = 0; i < 9; i++)
                {
                    // Runs from -1 to 1 over the nine puffs. Its square shrinks the radius towards
                    // the ends, from at least 0.62 * size in the middle to at least 0.2 * size
                    // outside, which gives a domed cloud.
                    var relativeX = i / 8f * 2 - 1;
                    var puffX = x + relativeX * size * 1.9f;
                    var radius = size * (0.62f - 0.42f * relativeX * relativeX + random.NextSingle() * 0.12f);
                    path.AddOval(new(puffX - radius, y - radius, puffX + radius, y + radius * 0.8f));
                }
            });
            PaintClouds(cloud, blur: 2, y - size * 0.6f, y + size * 0.6f, topColor, bottomColor);
        }
        return this;
    }

    public SceneryPainter MoonWithPawPrint(
        float x, float y, float radius, string topColor, string bottomColor, string pawPrintColor)
    {
        const string haloTopColor = "#FFF6D0/40", haloBottomColor = "#F6D48A/30";
        // The halo is 9 pixels larger and must come first, so that the moon covers all but its
        // rim.
        Disc(x, y, radius + 9, haloTopColor, haloBottomColor).Disc(x, y, radius, topColor, bottomColor);
        canvas.DrawIcon("paw-print", new(x, y + 6), radius * 1.25f, Hex(pawPrintColor), degrees: -12);
        return this;
    }

    public SceneryPainter Gulls(params (float X, float Y, float Size)[] gulls)
    {
        foreach (var (x, y, size) in gulls)
        {
            using var wings = Skia.Path(path =>
            {
                path.MoveTo(x - size, y - size * 0.1f);
                path.QuadTo(new(x - size * 0.5f, y - size * 0.6f), new(x, y));
                path.QuadTo(new(x + size * 0.5f, y - size * 0.6f), new(x + size, y - size * 0.2f));
            });
            // The blue stroke is 1.5 wider than the white one drawn over it, which leaves a thin
            // outline that sets the bird off from a pale sky.
            canvas.Stroke(wings, Hex("#4A7DA0"), size * 0.2f + 1.5f);
            canvas.Stroke(wings, SKColors.White, size * 0.2f);
        }
        return this;
    }

    public SceneryPainter CloudLayer(float y, string topColor, string bottomColor, int seed)
    {
        var random = new Random(seed);
        using var clouds = Skia.Path(path =>
        {
            // The rectangle fills the layer below the puffs down to the fixed height 420, so y is
            // expected to be well above that.
            path.AddRect(new(Left, y + 16, Right, 420));
            var x = (float)Left;
            while (x < Right + 60)
            {
                var radius = 26 + random.NextSingle() * 40;
                path.AddOval(new(x - radius * 1.4f, y + 14 - radius * 0.8f, x + radius * 1.4f, y + 14 + radius));
                // A puff reaches 1.4 radii sideways but the next starts only 1.15 radii on, so
                // neighbours overlap without gaps.
                x += radius * 1.15f;
            }
        });
        PaintClouds(clouds, blur: 2.5f, y - 30, y + 74, topColor, bottomColor);
        return this;
    }

    public SceneryPainter Stars(int count)
    {
        // The fixed seed keeps the stars in place between runs, and a higher count only adds stars
        // after the existing ones.
        var random = new Random(6);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < count; i++)
        {
            paint.Color = SKColors.White.WithOpacity(0.4f + random.NextSingle() * 0.6f);
            canvas.DrawCircle(random.Next(Left, Right), random.Next(Top, 110), 1 + random.NextSingle() * 1.6f, paint);
        }
        return this;
    }

    void PaintClouds(SKPath clouds, float blur, float topY, float bottomY, string topColor, string bottomColor)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur),
            Shader = CreateVerticalGradient(topY, bottomY, Hex(topColor), Hex(bottomColor)),
        };
        canvas.DrawPath(clouds, paint);
    }
}
