/*
 * Adds beams, glows, steam and mist to what the easel has already painted, so the order of calls
 * affects the result. Most methods blend their colours so that they brighten the picture, while
 * Shade multiplies and darkens it. The beams are polygons that share Shine, and the glows are
 * radial gradients that fade out at their rim. Lamps and Lamplight go through the lamps of the
 * easel and paint nothing if there are none. The public methods return the easel, so calls can be
 * chained.
 */
namespace Korvu.Arenas;

// Light and mist.
sealed partial class Easel
{
    /// <summary>Sunbeams that start side by side.</summary>
    public Easel Shafts(float x, float y, float length, string color, params (float At, float Width)[] all)
    {
        // Each shaft starts at its own offset and widens on its way down to the right. With x =
        // 100, a width of 40 and a length of 500, the first one is 40 wide at the top and spans
        // 410 to 670 at its end.
        foreach (var (at, width) in all)
            Shine(9, P(color), P(color).WithOpacity(0), new(x + at, y),
                new(x + at + length * 0.8f, y + length * 0.6f), [
                    new(x + at, y),
                    new(x + at + width, y - 10),
                    new(x + at + width * 3 + length * 0.9f, y + length * 0.62f),
                    new(x + at + length * 0.62f, y + length * 0.72f),
                ]);
        return this;
    }

    /// <summary>Broad, soft light that falls across the whole place from the upper left.</summary>
    public Easel Sunbeams(string color, float amount)
    {
        // The third number weighs each beam: with an amount of 0.2, the second starts at an
        // opacity of 0.75 * 0.2 * 1.6 = 0.24. The gradient has nearly run out at the lower
        // corners, so no hard edge shows there.
        foreach (var (x, width, a) in new[] { (40f, 130f, 1f), (300f, 90f, 0.75f),
            (520f, 170f, 1f), (860f, 80f, 0.65f) })
            Shine(26, P(color).WithOpacity(a * amount * 1.6f), P(color).WithOpacity(0), new(x, -40), new(x + 520, 700),
                [new(x, -60), new(x + width, -60), new(x + width * 2.2f + 560, 760), new(x + 430, 760)]);
        return this;
    }

    /// <summary>A cone of light from a lamp above to the table.</summary>
    public Easel Beam(float x, float y, float toX, float toY, float wide, string color)
    {
        // The cone is 52 across at the lamp and twice the given width at the table. It keeps a
        // trace of light at its end, where the spot takes over.
        Shine(5, P(color), P(color).WithOpacity(0.05f), new(x, y), new(toX, toY),
            [new(x - 26, y), new(x + 26, y), new(toX + wide, toY), new(toX - wide, toY)]);
        using var spot = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
            Color = P(color).WithOpacity(0.13f),
        };
        // Flattened to 0.4 of its width, so that the round spot appears to lie on the table: a
        // width of 200 gives a height radius of 80.
        canvas.DrawOval(toX, toY, wide, wide * 0.4f, spot);
        return this;
    }

    /// <summary>A halo around every lamp among the props.</summary>
    public Easel Lamps(string core, string halo)
    {
        foreach (var (at, size) in lamps)
        {
            using var glow = new SKPaint
            {
                BlendMode = SKBlendMode.Plus,
                Shader = SKShader.CreateRadialGradient(
                    at,
                    size * 2f,
                    [P(core).WithOpacity(0.7f), P(halo).WithOpacity(0.2f), P(halo).WithOpacity(0)],
                    [0, 0.35f, 1],
                    SKShaderTileMode.Clamp),
            };
            // The circle has the radius of the gradient, which is fully clear there, so the halo
            // has no visible rim.
            canvas.DrawCircle(at, size * 2f, glow);
        }
        return this;
    }

    /// <summary>Three curls of steam.</summary>
    public Easel Curls(float x, float y, float size)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeCap = SKStrokeCap.Round,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3),
        };
        for (var i = -1; i <= 1; i++)
        {
            // The middle curl rises to 1.3 times the size and the outer two to 1.0. All share a
            // gradient that fades over 1.3, so the outer tips still have an opacity of about 0.13.
            using var curl = Skia.Path(b =>
            {
                b.MoveTo(x + i * size * 0.2f, y);
                b.CubicTo(
                    new(x + (i * 0.2f - 0.3f) * size, y - size * 0.5f),
                    new(x + (i * 0.2f + 0.4f) * size, y - size * 0.8f),
                    new(x + i * 0.3f * size, y - size * (1.3f - i * i * 0.3f)));
            });
            (paint.StrokeWidth, paint.Shader) = (
                size * 0.09f,
                SKShader.CreateLinearGradient(
                    new(0, y), new(0, y - size * 1.3f),
                    [SKColors.White.WithOpacity(0.55f), SKColors.White.WithOpacity(0)],
                    SKShaderTileMode.Clamp));
            canvas.DrawPath(curl, paint);
        }
        return this;
    }

    /// <summary>A soft band of mist.</summary>
    public Easel Bank(float from, float to, string color, float amount) =>
        Wash(Vertical(from, to, P(color).WithOpacity(0), P(color).WithOpacity(amount),
            P(color).WithOpacity(amount * 0.8f), P(color).WithOpacity(0)));

    /// <summary>Columns of steam, wider and thinner towards the top.</summary>
    public Easel Steam(int seed, params (float X, float Y, float Size, float Amount)[] all)
    {
        // The same seed and columns give the same steam. Each column takes one number for its
        // phase and one per puff, so adding a column changes those after it but none before.
        var chance = new Random(seed);
        foreach (var (x, y, size, amount) in all)
            for (var (i, phase) = (0, chance.NextSingle() * 6); i < 26; i++)
            {
                // Runs from 0 at the foot to exactly 1 at the last of the 26 puffs. The sway and
                // the radius grow with it.
                var t = i / 25f;
                var (px, py, r) = (
                    x + MathF.Sin(phase + t * 5) * size * 0.2f * (0.4f + t), y - t * size * 1.7f,
                    size * (0.16f + t * 0.3f + chance.NextSingle() * 0.08f));
                // Fades in over the first three puffs and then out towards the top, where the last
                // one is invisible. With an amount of 0.5, puff 0 gets 0.087 and puff 3 about
                // 0.255.
                var a = amount * 0.58f * (1 - t) * MathF.Min(1, t * 6 + 0.3f);
                using var puff = new SKPaint
                {
                    Shader = Radial(px, py, r, P("#FFFBF0").WithOpacity(a), P("#FFF4E2").WithOpacity(a * 0.8f),
                        P("#FFF4E2").WithOpacity(0)),
                };
                canvas.DrawCircle(px, py, r, puff);
            }
        return this;
    }

    /// <summary>Darkens all but the clearing with the table.</summary>
    public Easel Shade(string color, float amount)
    {
        canvas.Save();
        canvas.Translate(940, 330);
        // Halving the height turns the round gradient into an ellipse with radii of 1250 and 625
        // around (940, 330).
        canvas.Scale(1, 0.5f);
        // Multiplying by white changes nothing, so the inner half of the ellipse keeps its
        // brightness. Beyond the rim, the clamp continues the darkest tone.
        using var paint = new SKPaint
        {
            BlendMode = SKBlendMode.Multiply,
            Shader = SKShader.CreateRadialGradient(
                default,
                1250,
                [SKColors.White, SKColors.White, SKColors.White.Mix(P(color), amount)],
                [0, 0.5f, 1],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(-2000, -3000, 4000, 6000, paint);
        canvas.Restore();
        return this;
    }

    /// <summary>Patches of mist over the ground, beside the table.</summary>
    public Easel Wisps(string color, float amount)
    {
        foreach (
            var (x, y, w) in new[]
            {
                (120f, 300f, 330f),
                (330f, 262f, 260f),
                (1760f, 330f, 320f),
                (1560f, 262f, 260f),
                (1800f, 560f, 260f),
                (90f, 470f, 220f),
                (700f, 760f, 420f),
                (1400f, 800f, 460f),
            })
        {
            canvas.Save();
            canvas.Translate(x, y);
            // Flattens each circle into a patch that lies on the ground: a radius of 330 becomes
            // 66 in height. The scale follows the move, so that the positions above are not
            // squashed.
            canvas.Scale(1, 0.2f);
            using var paint = new SKPaint
            {
                Shader = Radial(0, 0, w, P(color).WithOpacity(amount), P(color).WithOpacity(amount * 0.5f),
                    P(color).WithOpacity(0)),
            };
            canvas.DrawCircle(0, 0, w, paint);
            canvas.Restore();
        }
        return this;
    }

    /// <summary>Brightens the table.</summary>
    public Easel Pool(string color, float amount)
    {
        // SoftLight first strengthens the colours that are there, and Screen then adds light on
        // top. The factor of 1.5 brings the opacity to 1 at an amount of about 0.67.
        Wash(Radial(840, 430, 900, P(color).WithOpacity(amount * 1.5f), P(color).WithOpacity(amount * 0.6f),
            P(color).WithOpacity(0)),
            SKBlendMode.SoftLight);
        Wash(Radial(760, 400, 760, P(color).WithOpacity(amount * 0.8f), P(color).WithOpacity(amount * 0.3f),
            P(color).WithOpacity(0)),
            SKBlendMode.Screen);
        return this;
    }

    /// <summary>
    /// The light of all lamps. It strengthens the colours around them, and each lamp has a bright core.
    /// </summary>
    public Easel Lamplight(string color, float reach, float amount)
    {
        foreach (var (at, size) in lamps)
        {
            // The cap keeps large lamps from flooding the picture: with a reach of 2, a size of
            // 120 gives a radius of 180 instead of 240.
            var r = MathF.Min(size, 90) * reach;
            // Overlay comes before the two brighter passes, so that it works on the colours of the
            // scene and not on the added light. For a radius of 180, the three passes reach 144,
            // 180 and about 31 pixels.
            Add(SKBlendMode.Overlay, r * 0.8f, P("#FFE6B0").WithOpacity(amount * 0.8f),
                P("#FFD090").WithOpacity(amount * 0.5f), P("#FFD090").WithOpacity(0));
            Add(SKBlendMode.Plus, r, P(color).WithOpacity(amount), P(color).WithOpacity(amount * 0.26f),
                P(color).WithOpacity(0));
            Add(SKBlendMode.Screen, r * 0.17f, P("#FFF8D0"), P("#FFD878").WithOpacity(0.6f),
                P("#FFC050").WithOpacity(0));

            // Uses the position of the lamp from the loop around it. The last colour of each pass
            // is clear, so the edge of the circle does not show.
            void Add(SKBlendMode mode, float radius, params SKColor[] colors)
            {
                using var light = Radial(at.X, at.Y, radius, colors);
                using var paint = new SKPaint { BlendMode = mode, Shader = light };
                canvas.DrawCircle(at, radius, paint);
            }
        }
        return this;
    }

    /// <summary>Light between these corners, from one colour to the other.</summary>
    void Shine(float softness, SKColor near, SKColor far, SKPoint from, SKPoint to, SKPoint[] corners)
    {
        // Screen can brighten but not darken, so crossing beams simply add up. The blur softens
        // the sides of the polygon, and the gradient controls the fading along it.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, softness),
            Shader = SKShader.CreateLinearGradient(from, to, [near, far], SKShaderTileMode.Clamp),
        };
        using var light = Sight.Polygon(corners);
        canvas.DrawPath(light, paint);
    }
}
