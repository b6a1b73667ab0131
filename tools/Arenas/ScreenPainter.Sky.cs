/*
 * Paints discs, a moon, clouds, gulls and stars onto the painter's shared canvas. Each call draws
 * at once, so the order of the chain is the order of depth: what comes later covers what is
 * already there. Clouds, cloud rows and stars get their shapes from a seeded random generator, so
 * the same arguments give the same picture.
 */
namespace Korvu.Arenas;

sealed partial class ScreenPainter
{
    /// <summary>A disc whose colour changes from top to bottom.</summary>
    public ScreenPainter Disc(float x, float y, float r, string top, string bottom)
    {
        using var disc = Skia.Path(b => b.AddCircle(x, y, r));
        canvas.Fill(disc, Hex(top), Hex(bottom));
        return this;
    }

    public ScreenPainter Clouds(int seed, string top, string bottom, params (float X, float Y, float Size)[] clouds)
    {
        // One generator serves all clouds of a call, so a cloud added at the front changes the
        // shapes of those after it, while one added at the end does not.
        var random = new Random(seed);
        foreach (var (x, y, size) in clouds)
        {
            using var cloud = Skia.Path(b =>
            {
                for (var i = 0; i < 9; i++)
                {
                    var t = i / 8f * 2 - 1;
                    // For size 100 the radius is 62 to 74 in the middle (t = 0) but only 20 to 32
                    // at the ends, which tapers the cloud.
                    var r = size * (0.62f - 0.42f * t * t + random.NextSingle() * 0.12f);
                    b.AddOval(new(x + t * size * 1.9f - r, y - r, x + t * size * 1.9f + r, y + r * 0.8f));
                }
            });
            using var paint = new SKPaint
            {
                IsAntialias = true,
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2),
                Shader = SKShader.CreateLinearGradient(
                    new(0, y - size * 0.6f),
                    new(0, y + size * 0.6f),
                    [Hex(top), Hex(bottom)],
                    SKShaderTileMode.Clamp),
            };
            canvas.DrawPath(cloud, paint);
        }
        return this;
    }

    /// <summary>A moon with craters in the shape of a paw print.</summary>
    public ScreenPainter Moon(float x, float y, float r, string top, string bottom, string craterColor)
    {
        // The pale halo goes first, so that the moon covers all but a ring 9 pixels wide.
        Disc(x, y, r + 9, "#FFF6D0/40", "#F6D48A/30").Disc(x, y, r, top, bottom);
        canvas.DrawIcon("paw-print", new(x, y + 6), r * 1.25f, Hex(craterColor), -12);
        return this;
    }

    public ScreenPainter Gulls(params (float X, float Y, float Size)[] gulls)
    {
        foreach (var (x, y, size) in gulls)
        {
            using var wings = Skia.Path(b =>
            {
                b.MoveTo(x - size, y - size * 0.1f);
                b.QuadTo(new(x - size * 0.5f, y - size * 0.6f), new(x, y));
                b.QuadTo(new(x + size * 0.5f, y - size * 0.6f), new(x + size, y - size * 0.2f));
            });
            // The wider line lies under the white one and shows 0.75 pixels on each side, whatever
            // the size.
            canvas.Stroke(wings, Hex("#4A7DA0"), size * 0.2f + 1.5f);
            canvas.Stroke(wings, SKColors.White, size * 0.2f);
        }
        return this;
    }

    /// <summary>A row of clouds across the whole picture.</summary>
    public ScreenPainter CloudRow(float y, string top, string bottom, int seed)
    {
        var random = new Random(seed);
        using var clouds = Skia.Path(b =>
        {
            // Closes the space under the puffs down to 420, a fixed height that does not move with
            // y.
            b.AddRect(new(Left, y + 16, Right, 420));
            for (float x = Left; x < Right + 60;)
            {
                var r = 26 + random.NextSingle() * 40;
                b.AddOval(new(x - r * 1.4f, y + 14 - r * 0.8f, x + r * 1.4f, y + 14 + r));
                // An oval reaches 1.4 r to each side and the next centre is only 1.15 r away, so
                // neighbours overlap and no gap opens.
                x += r * 1.15f;
            }
        });
        using var paint = new SKPaint
        {
            IsAntialias = true,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
            Shader = CreateVerticalShader(y - 30, y + 74, Hex(top), Hex(bottom)),
        };
        canvas.DrawPath(clouds, paint);
        return this;
    }

    public ScreenPainter Stars(int count)
    {
        var random = new Random(6);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < count; i++)
        {
            // Each star takes its values in the same order, so a larger count keeps the earlier
            // stars and adds new ones.
            paint.Color = SKColors.White.WithOpacity(0.4f + random.NextSingle() * 0.6f);
            canvas.DrawCircle(random.Next(Left, Right), random.Next(Top, 110), 1 + random.NextSingle() * 1.6f, paint);
        }
        return this;
    }
}
