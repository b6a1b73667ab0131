/*
 * Paints beams, lamp glows, steam, mist and shading over a picture that is already on the canvas.
 * Every public method returns the painter, and the order of calls matters because most of this
 * light is blended with the pixels below it. Beams are polygons handed to PaintLight. LampHalos
 * and Lamplight read positions and sizes from lamps, which must be filled before they are called,
 * and methods that move or scale the canvas restore it before they return.
 */
namespace Korvu.Arenas;

sealed partial class ScreenPainter
{
    /// <summary>Sunbeams that start beside each other and fall to the lower right.</summary>
    public ScreenPainter SunbeamsFrom(float x, float y, float length, string color,
        params (float Offset, float Width)[] beams)
    {
        // Offset moves a whole beam sideways and width sets its upper edge. The gradient's end
        // lies 0.8 * length to the right and 0.6 * length down, which is exactly length away: 320
        // and 240 for a length of 400.
        foreach (var (offset, width) in beams)
            PaintLight(9, Hex(color), Hex(color).WithOpacity(0), new(x + offset, y),
                new(x + offset + length * 0.8f, y + length * 0.6f), [
                    new(x + offset, y),
                    new(x + offset + width, y - 10),
                    new(x + offset + width * 3 + length * 0.9f, y + length * 0.62f),
                    new(x + offset + length * 0.62f, y + length * 0.72f),
                ]);
        return this;
    }

    /// <summary>Broad, soft sunbeams from the upper left, across the whole picture.</summary>
    public ScreenPainter BroadSunbeams(string color, float amount)
    {
        // The third number weakens the narrower beams against the wide ones. With an amount of 0.5
        // the four ask for opacities of 0.8, 0.6, 0.8 and 0.52.
        foreach (var (x, width, relativeStrength) in new[] { (40f, 130f, 1f), (300f, 90f, 0.75f),
            (520f, 170f, 1f), (860f, 80f, 0.65f) })
            PaintLight(26, Hex(color).WithOpacity(relativeStrength * amount * 1.6f), Hex(color).WithOpacity(0),
                new(x, -40), new(x + 520, 700),
                [new(x, -60), new(x + width, -60), new(x + width * 2.2f + 560, 760), new(x + 430, 760)]);
        return this;
    }

    /// <summary>A cone of light from a lamp down to the table.</summary>
    public ScreenPainter LampBeam(float x, float y, float toX, float toY, float radius, string color)
    {
        // The end colour is faint but not clear, so the cone still reaches the spot drawn below.
        // Its sides run from 26 pixels beside the lamp to radius beside the target.
        PaintLight(5, Hex(color), Hex(color).WithOpacity(0.05f), new(x, y), new(toX, toY),
            [new(x - 26, y), new(x + 26, y), new(toX + radius, toY), new(toX - radius, toY)]);
        using var spotPaint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
            Color = Hex(color).WithOpacity(0.13f),
        };
        // As wide as the end of the cone but only 40 percent as high, so the spot seems to lie on
        // a level surface.
        canvas.DrawOval(toX, toY, radius, radius * 0.4f, spotPaint);
        return this;
    }

    /// <summary>Adds a round halo to every lamp among the props.</summary>
    public ScreenPainter LampHalos(string core, string halo)
    {
        foreach (var (position, size) in lamps)
        {
            // The middle stop at 0.35 keeps the core small: for size 40 the halo has a radius of
            // 80 and the core colour is gone after 28. Plus sums the light where halos overlap.
            using var glowPaint = new SKPaint
            {
                BlendMode = SKBlendMode.Plus,
                Shader = SKShader.CreateRadialGradient(
                    position,
                    size * 2f,
                    [Hex(core).WithOpacity(0.7f), Hex(halo).WithOpacity(0.2f), Hex(halo).WithOpacity(0)],
                    [0, 0.35f, 1],
                    SKShaderTileMode.Clamp),
            };
            canvas.DrawCircle(position, size * 2f, glowPaint);
        }
        return this;
    }

    /// <summary>Three thin curls of steam.</summary>
    public ScreenPainter SteamCurls(float x, float y, float size)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeCap = SKStrokeCap.Round,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3),
        };
        // The values -1, 0 and 1 place the curls 0.2 * size apart at the foot and 0.3 * size apart
        // at the top, so they spread as they rise.
        for (var i = -1; i <= 1; i++)
        {
            using var curl = Skia.Path(b =>
            {
                b.MoveTo(x + i * size * 0.2f, y);
                // The control points lie on opposite sides of the start, which bends the curl into
                // an S. The term i * i makes the outer curls end at 1.0 * size and the middle one
                // at 1.3 * size.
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

    /// <summary>A soft horizontal band of mist.</summary>
    public ScreenPainter MistBand(float from, float to, string color, float amount) =>
        FillPicture(CreateVerticalShader(from, to, Hex(color).WithOpacity(0), Hex(color).WithOpacity(amount),
            Hex(color).WithOpacity(amount * 0.8f), Hex(color).WithOpacity(0)));

    /// <summary>Columns of steam that get wider and fainter towards the top.</summary>
    public ScreenPainter Steam(int seed, params (float X, float Y, float Size, float Amount)[] columns)
    {
        // One generator serves all columns in turn, so their order in the arguments affects their
        // shape.
        var random = new Random(seed);
        foreach (var (x, y, size, amount) in columns)
            for (var (i, phase) = (0, random.NextSingle() * 6); i < 26; i++)
            {
                var t = i / 25f;
                // The sway grows from 0.08 to 0.28 of size and the radius from at least 0.16 to at
                // least 0.46, while the puffs climb 1.7 * size. The phase is drawn once per
                // column, so its puffs form one smooth wave.
                var (puffX, puffY, radius) = (
                    x + MathF.Sin(phase + t * 5) * size * 0.2f * (0.4f + t), y - t * size * 1.7f,
                    size * (0.16f + t * 0.3f + random.NextSingle() * 0.08f));
                // Rises quickly up to t of about 0.12 and then falls evenly to 0, so the steam has
                // neither a hard foot nor a hard top. For an amount of 1 the highest value is
                // about 0.51.
                var opacity = amount * 0.58f * (1 - t) * MathF.Min(1, t * 6 + 0.3f);
                using var puffPaint = new SKPaint
                {
                    Shader = CreateRadialShader(puffX, puffY, radius, Hex("#FFFBF0").WithOpacity(opacity),
                        Hex("#FFF4E2").WithOpacity(opacity * 0.8f), Hex("#FFF4E2").WithOpacity(0)),
                };
                canvas.DrawCircle(puffX, puffY, radius, puffPaint);
            }
        return this;
    }

    /// <summary>Darkens everything except the area around the table.</summary>
    public ScreenPainter DarkenSurroundings(string color, float amount)
    {
        canvas.Save();
        canvas.Translate(940, 330);
        canvas.Scale(1, 0.5f);
        // White leaves a multiplied pixel unchanged, so nothing darkens within the first half of
        // the radius. Because of the halved vertical scale, that is 625 pixels sideways but only
        // 312 up or down from (940, 330).
        using var paint = new SKPaint
        {
            BlendMode = SKBlendMode.Multiply,
            Shader = SKShader.CreateRadialGradient(
                default,
                1250,
                [SKColors.White, SKColors.White, SKColors.White.Mix(Hex(color), amount)],
                [0, 0.5f, 1],
                SKShaderTileMode.Clamp),
        };
        // The rectangle is given in moved and scaled coordinates: its 6000 units of height cover y
        // from -1170 to 1830 in the picture.
        canvas.DrawRect(-2000, -3000, 4000, 6000, paint);
        canvas.Restore();
        return this;
    }

    /// <summary>Patches of mist on the ground beside the table.</summary>
    public ScreenPainter MistPatches(string color, float amount)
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
            // Each patch needs its own Save and Restore, or the moves and the flattening would
            // build up from patch to patch.
            canvas.Save();
            canvas.Translate(x, y);
            // Turns the circle into a low oval: a radius of 420 reaches only 84 pixels up and
            // down.
            canvas.Scale(1, 0.2f);
            using var paint = new SKPaint
            {
                Shader = CreateRadialShader(0, 0, radius, Hex(color).WithOpacity(amount),
                    Hex(color).WithOpacity(amount * 0.5f), Hex(color).WithOpacity(0)),
            };
            canvas.DrawCircle(0, 0, radius, paint);
            canvas.Restore();
        }
        return this;
    }

    /// <summary>
    /// Lays two wide glows over the middle of the picture. SoftLight comes first and Screen
    /// lightens its result, and clear outer colours leave everything beyond their radii of 900 and
    /// 760 unchanged.
    /// </summary>
    public ScreenPainter BrightenTable(string color, float amount)
    {
        FillPicture(
            CreateRadialShader(840, 430, 900, Hex(color).WithOpacity(amount * 1.5f),
                Hex(color).WithOpacity(amount * 0.6f), Hex(color).WithOpacity(0)),
            SKBlendMode.SoftLight);
        FillPicture(
            CreateRadialShader(760, 400, 760, Hex(color).WithOpacity(amount * 0.8f),
                Hex(color).WithOpacity(amount * 0.3f), Hex(color).WithOpacity(0)),
            SKBlendMode.Screen);
        return this;
    }

    /// <summary>Makes every lamp among the props shine on the things around it.</summary>
    public ScreenPainter Lamplight(string color, float scale, float amount)
    {
        foreach (var (position, size) in lamps)
        {
            // Lamps larger than 90 count as 90, so a big lamp does not flood the scene. Size 60
            // and scale 3 give 180, and from that 144 for the Overlay glow and about 31 for the
            // core.
            var r = MathF.Min(size, 90) * scale;
            AddGlow(SKBlendMode.Overlay, r * 0.8f, Hex("#FFE6B0").WithOpacity(amount * 0.8f),
                Hex("#FFD090").WithOpacity(amount * 0.5f), Hex("#FFD090").WithOpacity(0));
            AddGlow(SKBlendMode.Plus, r, Hex(color).WithOpacity(amount), Hex(color).WithOpacity(amount * 0.26f),
                Hex(color).WithOpacity(0));
            // The small core depends on neither color nor amount, so it stays equally bright when
            // the other two glows are turned down.
            AddGlow(SKBlendMode.Screen, r * 0.17f, Hex("#FFF8D0"), Hex("#FFD878").WithOpacity(0.6f),
                Hex("#FFC050").WithOpacity(0));

            // Uses the position of the current lamp from the loop. The circle is as large as the
            // gradient, so the last colour has to be clear to avoid a visible edge.
            void AddGlow(SKBlendMode mode, float radius, params SKColor[] colors)
            {
                using var shader = CreateRadialShader(position.X, position.Y, radius, colors);
                using var paint = new SKPaint { BlendMode = mode, Shader = shader };
                canvas.DrawCircle(position, radius, paint);
            }
        }
        return this;
    }

    /// <summary>Fills a polygon with a gradient of light.</summary>
    void PaintLight(float softness, SKColor startColor, SKColor endColor, SKPoint start, SKPoint end, SKPoint[] corners)
    {
        // Start and end place the gradient independently of the corners, and beyond them the end
        // colours continue. The blur softens the outline, and Screen makes sure the beam never
        // darkens the picture.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, softness),
            Shader = SKShader.CreateLinearGradient(start, end, [startColor, endColor], SKShaderTileMode.Clamp),
        };
        using var shape = ArenaLayout.Polygon(corners);
        canvas.DrawPath(shape, paint);
    }
}
