/*
 * Paints light, steam and mist onto the canvas shared by the whole painter. Each public method
 * draws at once and returns the same painter, so calls can be chained and their order decides what
 * lies on top. The blend modes used for light act on pixels already present, so the scenery must
 * be drawn first. Beams go through PaintBeam and whole-picture layers through FillPicture, while
 * LampHalos and BrightenAroundLights loop over the constructor's lights and draw nothing if that
 * list is still empty.
 */
namespace Korvu.Arenas;

sealed partial class SceneryPainter
{
    /// <summary>
    /// The gradient runs along (0.8, 0.6), a direction of length 1, so a beam fades out after
    /// exactly length pixels. With length 500, offset 0 and width 20 it is clear at (x + 400, y +
    /// 300), and the beam opens to corners at (x + 510, y + 310) and (x + 310, y + 360).
    /// </summary>
    public SceneryPainter SunbeamsFrom(float x, float y, float length, string color,
        params (float Offset, float Width)[] beams)
    {
        foreach (var (offset, width) in beams)
            PaintBeam(blur: 9, Hex(color), Hex(color).WithOpacity(0), new(x + offset, y),
                new(x + offset + length * 0.8f, y + length * 0.6f), [
                    new(x + offset, y),
                    new(x + offset + width, y - 10),
                    new(x + offset + width * 3 + length * 0.9f, y + length * 0.62f),
                    new(x + offset + length * 0.62f, y + length * 0.72f),
                ]);
        return this;
    }

    /// <summary>
    /// The beams sit at fixed places and widen on the way down from width to width * 2.2 + 130. A
    /// strength of 0.625 already asks for full opacity in the two strongest.
    /// </summary>
    public SceneryPainter BroadSunbeams(string color, float strength)
    {
        foreach (var (x, width, relativeStrength) in new[] { (40f, 130f, 1f), (300f, 90f, 0.75f),
            (520f, 170f, 1f), (860f, 80f, 0.65f) })
            PaintBeam(blur: 26, Hex(color).WithOpacity(relativeStrength * strength * 1.6f), Hex(color).WithOpacity(0),
                new(x, -40), new(x + 520, 700),
                [new(x, -60), new(x + width, -60), new(x + width * 2.2f + 560, 760), new(x + 430, 760)]);
        return this;
    }

    /// <summary>
    /// The beam is 52 pixels wide at the lamp and twice radius at the target, where the flat oval
    /// of the same width marks the lit spot.
    /// </summary>
    public SceneryPainter LampBeam(float x, float y, float toX, float toY, float radius, string color)
    {
        PaintBeam(blur: 5, Hex(color), Hex(color).WithOpacity(0.05f), new(x, y), new(toX, toY),
            [new(x - 26, y), new(x + 26, y), new(toX + radius, toY), new(toX - radius, toY)]);
        using var spotPaint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
            Color = Hex(color).WithOpacity(0.13f),
        };
        canvas.DrawOval(toX, toY, radius, radius * 0.4f, spotPaint);
        return this;
    }

    /// <summary>
    /// Plus adds light, so overlapping halos get brighter. A light of size 50 gets a circle of
    /// radius 100 that reaches the halo colour at 35 pixels and is clear at its edge, which hides
    /// the rim.
    /// </summary>
    public SceneryPainter LampHalos(string coreColor, string haloColor)
    {
        foreach (var (position, size) in lights)
        {
            using var glowPaint = new SKPaint
            {
                BlendMode = SKBlendMode.Plus,
                Shader = SKShader.CreateRadialGradient(
                    position,
                    size * 2f,
                    [Hex(coreColor).WithOpacity(0.7f), Hex(haloColor).WithOpacity(0.2f),
                        Hex(haloColor).WithOpacity(0)],
                    [0, 0.35f, 1],
                    SKShaderTileMode.Clamp),
            };
            canvas.DrawCircle(position, size * 2f, glowPaint);
        }
        return this;
    }

    public SceneryPainter SteamCurls(float x, float y, float size)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeCap = SKStrokeCap.Round,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3),
        };
        // Squaring i shortens both outer curls: the middle one rises 1.3 * size, the others 1.0 *
        // size. The gradient spans the full 1.3, so the outer tips still have an opacity of about
        // 0.13.
        for (var i = -1; i <= 1; i++)
        {
            using var curl = Skia.Path(path =>
            {
                path.MoveTo(x + i * size * 0.2f, y);
                path.CubicTo(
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

    /// <summary>
    /// The colours are evenly spaced: a band from 300 to 600 is strongest at 400 and has 80 percent
    /// of that at 500. Both ends must be clear, because the end colours continue over the rest of
    /// the picture.
    /// </summary>
    public SceneryPainter MistBand(float topY, float bottomY, string color, float opacity) =>
        FillPicture(CreateVerticalGradient(topY, bottomY, Hex(color).WithOpacity(0), Hex(color).WithOpacity(opacity),
            Hex(color).WithOpacity(opacity * 0.8f), Hex(color).WithOpacity(0)));

    /// <summary>
    /// All columns share one random sequence, so a column added at the end leaves the others
    /// unchanged, while one inserted earlier alters those after it.
    /// </summary>
    public SceneryPainter Steam(int seed, params (float X, float Y, float Size, float Density)[] columns)
    {
        var random = new Random(seed);
        foreach (var (x, y, size, density) in columns)
            for (var (i, swayPhase) = (0, random.NextSingle() * 6); i < 26; i++)
            {
                var relativeHeight = i / 25f;
                var (puffX, puffY, radius) = (
                    x + MathF.Sin(swayPhase + relativeHeight * 5) * size * 0.2f * (0.4f + relativeHeight),
                    y - relativeHeight * size * 1.7f,
                    size * (0.16f + relativeHeight * 0.3f + random.NextSingle() * 0.08f));
                // The last factor fades the steam in at the foot, the one before it fades it out
                // upwards. At density 1 the opacity is about 0.17 for i = 0, 0.51 for i = 3 and 0
                // for i = 25.
                var opacity = density * 0.58f * (1 - relativeHeight) * MathF.Min(1, relativeHeight * 6 + 0.3f);
                using var puffPaint = new SKPaint
                {
                    Shader = CreateRadialGradient(puffX, puffY, radius, Hex("#FFFBF0").WithOpacity(opacity),
                        Hex("#FFF4E2").WithOpacity(opacity * 0.8f), Hex("#FFF4E2").WithOpacity(0)),
                };
                canvas.DrawCircle(puffX, puffY, radius, puffPaint);
            }
        return this;
    }

    /// <summary>
    /// Multiplying by white changes nothing, so the inner half of the gradient leaves the picture
    /// as it is. The vertical scale makes that area an oval around (940, 330), 625 pixels to each
    /// side and 312 up and down.
    /// </summary>
    public SceneryPainter DarkenEdges(string color, float strength)
    {
        canvas.Save();
        canvas.Translate(940, 330);
        canvas.Scale(1, 0.5f);
        using var paint = new SKPaint
        {
            BlendMode = SKBlendMode.Multiply,
            Shader = SKShader.CreateRadialGradient(
                default,
                1250,
                [SKColors.White, SKColors.White, SKColors.White.Mix(Hex(color), strength)],
                [0, 0.5f, 1],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(-2000, -3000, 4000, 6000, paint);
        canvas.Restore();
        return this;
    }

    public SceneryPainter MistPatches(string color, float opacity)
    {
        foreach (var (x, y, radius) in new[]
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
            // Saving inside the loop keeps the move and scale of one patch from adding to the
            // next. A radius of 330 becomes 66 pixels of height above and below the centre.
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(1, 0.2f);
            using var paint = new SKPaint
            {
                Shader = CreateRadialGradient(0, 0, radius, Hex(color).WithOpacity(opacity),
                    Hex(color).WithOpacity(opacity * 0.5f), Hex(color).WithOpacity(0)),
            };
            canvas.DrawCircle(0, 0, radius, paint);
            canvas.Restore();
        }
        return this;
    }

    /// <summary>
    /// Screen works on the result of SoftLight, so swapping the two layers changes the picture.
    /// With strength 0.4 they ask for 0.6 and 0.32 at their centres.
    /// </summary>
    public SceneryPainter BrightenTable(string color, float strength)
    {
        FillPicture(
            CreateRadialGradient(840, 430, 900, Hex(color).WithOpacity(strength * 1.5f),
                Hex(color).WithOpacity(strength * 0.6f), Hex(color).WithOpacity(0)),
            SKBlendMode.SoftLight);
        FillPicture(
            CreateRadialGradient(760, 400, 760, Hex(color).WithOpacity(strength * 0.8f),
                Hex(color).WithOpacity(strength * 0.3f), Hex(color).WithOpacity(0)),
            SKBlendMode.Screen);
        return this;
    }

    public SceneryPainter BrightenAroundLights(string color, float scale, float strength)
    {
        foreach (var (position, size) in lights)
        {
            // The cap limits large lights: sizes 90 and 200 both give 90 * scale. With scale 4 the
            // three glows below get radii of 288, 360 and about 61.
            var lightRadius = MathF.Min(size, 90) * scale;
            AddGlow(SKBlendMode.Overlay, lightRadius * 0.8f, Hex("#FFE6B0").WithOpacity(strength * 0.8f),
                Hex("#FFD090").WithOpacity(strength * 0.5f), Hex("#FFD090").WithOpacity(0));
            AddGlow(SKBlendMode.Plus, lightRadius, Hex(color).WithOpacity(strength),
                Hex(color).WithOpacity(strength * 0.26f), Hex(color).WithOpacity(0));
            AddGlow(SKBlendMode.Screen, lightRadius * 0.17f, Hex("#FFF8D0"), Hex("#FFD878").WithOpacity(0.6f),
                Hex("#FFC050").WithOpacity(0));

            // The last colour has to be clear, because the circle ends where the gradient does and
            // would otherwise show a rim.
            void AddGlow(SKBlendMode blendMode, float radius, params SKColor[] colors)
            {
                using var shader = CreateRadialGradient(position.X, position.Y, radius, colors);
                using var paint = new SKPaint { BlendMode = blendMode, Shader = shader };
                canvas.DrawCircle(position, radius, paint);
            }
        }
        return this;
    }

    /// <summary>
    /// Screen can only lighten what lies below. The blur softens the polygon's edges, and parts of
    /// the polygon beyond start or end keep the nearer end colour.
    /// </summary>
    void PaintBeam(float blur, SKColor startColor, SKColor endColor, SKPoint start, SKPoint end, SKPoint[] corners)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur),
            Shader = SKShader.CreateLinearGradient(start, end, [startColor, endColor], SKShaderTileMode.Clamp),
        };
        using var beam = ArenaLayout.Polygon(corners);
        canvas.DrawPath(beam, paint);
    }
}
