/*
 * Paints the floor as a chain of layers on one canvas. Boards and Worktop cover the whole canvas,
 * so they come before layers such as Worn, Shadow and Sunlit; Pit cuts a part away again. Some
 * methods work in pixels, with X, Y and Row to place things, while Worktop calls InUnits first and
 * then draws in units with Base and Soft. In pixels a larger z is farther up; in units a larger y
 * is farther down.
 */
namespace Korvu.Arenas;

/// <summary>
/// Paints the ground below the table. It is 48 units wide and 21 deep, with 64 pixels for each unit. The table stands
/// one unit behind its middle.
/// </summary>
sealed partial class Floor(SKCanvas canvas)
{
    public const int Width = 3072, Height = 1344, Unit = 64;
    const int W = Width, H = Height;
    /// <summary>
    /// The pixel of the world's 0, 0: (1536, 608).
    /// </summary>
    const float X = W / 2, Y = H / 2 - Unit;
    /// <summary>
    /// The fixed seed makes each run paint the same floor. The methods share this sequence, so one
    /// more draw in an early layer shifts the details of the later ones.
    /// </summary>
    readonly Random chance = new(8);

    static SKColor P(string text) => Sight.P(text);

    /// <summary>
    /// Row(0) is 608 and Row(2) is 480. The canvas ends at z = 9.5 at the top and at z = -11.5 at
    /// the bottom.
    /// </summary>
    static float Row(float z) => Y - z * Unit;

    /// <summary>
    /// Asks Sight.Around for 240 points in units and turns them into pixels, with y flipped because
    /// rows grow downwards. The caller disposes the path.
    /// </summary>
    static SKPath Around(float beyond) =>
        Sight.Polygon(
            Enumerable
                .Range(0, 240)
                .Select(i =>
                {
                    var p = Sight.Around(i / 240f, beyond, 0.64f);
                    return new SKPoint(X + p.X * Unit, Y - p.Y * Unit);
                }));

    public Floor Sunlit(Panes sun, float strength)
    {
        // The function tells the panes where a point of the floor lies on the canvas: (1, 2)
        // becomes (1600, 480).
        sun.Throw(canvas, -1.6f, (x, z) => new(X + x * Unit, Row(z)), strength);
        return this;
    }

    /// <summary>Planks, seen along their length.</summary>
    public Floor Boards(string a, string b, string gap, float width)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // A width of 1.5 gives planks of 96 pixels. Below 10 pixels, the draw from wide - 10
        // further down gets a negative limit and throws.
        var wide = (int)(width * Unit);
        for (var x = 0; x < W; x += wide)
        {
            paint.Color = P(a).Mix(P(b), chance.NextSingle()).Darken(chance.NextSingle() * 0.1f);
            canvas.DrawRect(x, 0, wide, H, paint);
            for (var i = 0; i < 26; i++)
            {
                paint.Color = (i % 3 == 0 ? SKColors.White : P(gap)).WithOpacity(0.05f + chance.NextSingle() * 0.1f);
                canvas.DrawRoundRect(
                    x + 5 + chance.Next(wide - 10), chance.Next(H), 2 + chance.Next(3),
                    60 + chance.Next(300), 2, 2, paint);
            }
            // About half of the planks get a knot. Its four ovals lie inside one another, so their
            // opacity of 0.14 adds up to about 0.45 in the middle.
            if (chance.Next(2) == 0)
            {
                var (kx, ky) = (x + wide * 0.5f, chance.Next(H));
                for (var r = 4; r > 0; r--)
                {
                    paint.Color = P(gap).WithOpacity(0.14f);
                    canvas.DrawOval(kx, ky, r * 3.4f, r * 7, paint);
                }
            }
            paint.Color = SKColors.White.WithOpacity(0.13f);
            canvas.DrawRect(x + 2, 0, 3, H, paint);
            // This color also serves the joint and the four nails around it.
            paint.Color = P(gap).WithOpacity(0.85f);
            canvas.DrawRect(x + wide - 4, 0, 4, H, paint);
            var joint = chance.Next(H);
            canvas.DrawRect(x, joint, wide, 5, paint);
            foreach (var s in new[] { -14, 16 })
            {
                canvas.DrawCircle(x + 14, joint + s, 3.4f, paint);
                canvas.DrawCircle(x + wide - 18, joint + s, 3.4f, paint);
            }
        }
        return this;
    }

    /// <summary>Wood that is worn and shiny around the table.</summary>
    public Floor Worn(string light)
    {
        // The wide line is blurred so far that it has no visible edge and reads as a sheen along
        // the way around the table.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = P(light).WithOpacity(0.2f),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 90,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 40),
        };
        using var way = Around(1.4f);
        canvas.DrawPath(way, paint);
        return this;
    }

    /// <summary>The dark in front of the stage.</summary>
    public Floor Pit(float z)
    {
        // Clear makes pixels transparent instead of painting them, so layers for this area that
        // come earlier are lost. The rectangle runs past the bottom, where the canvas cuts it off.
        using var paint = new SKPaint { BlendMode = SKBlendMode.Clear };
        canvas.DrawRect(0, Row(z), W, H, paint);
        return this;
    }

    /// <summary>The shadow of the table and the drums, with light from the left.</summary>
    public Floor Shadow(string color, float strength)
    {
        using var shade = new SKPaint
        {
            IsAntialias = true,
            Color = P(color).WithOpacity(strength),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14),
        };
        using var under = Around(0.25f);
        // Moves the outline and both drum ovals right and down together. The opposite move below
        // has to match, or the later layers would be shifted too.
        canvas.Translate(36, 22);
        canvas.DrawPath(under, shade);
        canvas.DrawOval(X - 7.35f * Unit, Y + 3.9f * Unit, 1.7f * Unit, 1.6f * Unit, shade);
        canvas.DrawOval(X + 7.5f * Unit, Y - 4.3f * Unit, 1.7f * Unit, 1.6f * Unit, shade);
        canvas.Translate(-36, -22);
        return this;
    }

    /// <summary>
    /// Lets the canvas use units of the world, with 0, 0 in the middle of the table and y towards the player.
    /// </summary>
    SKAutoCanvasRestore InUnits()
    {
        // The caller has to dispose the result, which brings back the pixel coordinates. Until
        // then line widths and blurs are in units as well: 0.1 is 6.4 pixels.
        var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(X, Y);
        canvas.Scale(Unit);
        return restored;
    }

    /// <summary>
    /// Needs InUnits. The rectangle reaches beyond the canvas, which spans -24 to 24 and -9.5 to
    /// 11.5 in units. Below y = 9 the last color goes on unchanged.
    /// </summary>
    void Base(params string[] colors)
    {
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, -9.5f), new(0, 9), [.. colors.Select(P)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(-24, -10, 48, 23, paint);
    }

    /// <summary>
    /// A stroke of 0 gives a filled shape, and a blur of 0 gives sharp edges. The caller disposes
    /// the paint.
    /// </summary>
    static SKPaint Soft(string color, float alpha, float blur, float stroke = 0) =>
        new()
        {
            IsAntialias = true,
            Color = P(color).WithOpacity(alpha),
            MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null,
            Style = stroke > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill,
            StrokeWidth = stroke,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };

    /// <summary>
    /// Needs InUnits, since all sizes are in units.
    /// </summary>
    void Tiles()
    {
        canvas.DrawColor(P("#4A5C9A"));
        using var light = Soft("#8FA6E2", 0.9f, 0.03f, 0.2f);
        using var gap = Soft("#26306A", 0.8f, 0.02f, 0.1f);
        using var lip = Soft("#2C3674", 0.85f, 0, 0.07f);
        for (var x = -16.5f; x < 17; x += 0.72f)
        {
            canvas.DrawLine(x - 0.3f, -10, x - 0.3f, 13, light);
            canvas.DrawLine(x, -10, x, 13, gap);
            // Half a turn from 0 degrees draws the lower half of the oval, so each tile ends in a
            // curve towards the player.
            for (var y = -10f; y < 13; y += 0.9f)
                canvas.DrawArc(new(x - 0.68f, y - 0.3f, x - 0.04f, y + 0.3f), 0, 180, false, lip);
        }
    }

    /// <summary>Oiled boards with flour and rings of spring onion on them.</summary>
    public Floor Worktop()
    {
        using var units = InUnits();
        Base("#F0A060", "#D97A48", "#B85A40", "#8A3C42");
        // Hides the field of the same name. The worktop therefore looks the same whatever was
        // painted before it, and does not shift the details of later layers.
        var chance = new Random(5);
        for (var y = -10f; y < 13; y += 1.7f)
        {
            using var board = Soft(chance.Next(2) == 0 ? "#FFC07A" : "#7A2E3C", 0.05f + chance.NextSingle() * 0.1f, 0);
            canvas.DrawRect(-17, y, 34, 1.7f, board);
            using var grain = Soft("#6A2834", 0.16f, 0, 0.03f);
            for (var i = 0; i < 26; i++)
            {
                // The grain starts 0.1 to 1.6 units below the board's top edge, which keeps it
                // inside the board's 1.7 units.
                var (x, l, h) =
                    (chance.NextSingle() * 34 - 17, 1 + chance.NextSingle() * 4, y + 0.1f + chance.NextSingle() * 1.5f);
                canvas.DrawLine(x, h, x + l, h + 0.04f, grain);
            }
            using var gap = Soft("#4E1C30", 0.75f, 0, 0.06f);
            canvas.DrawLine(-17, y, 17, y, gap);
            using var lit = Soft("#FFD9A0", 0.4f, 0, 0.035f);
            canvas.DrawLine(-17, y + 0.06f, 17, y + 0.06f, lit);
        }
        for (var i = 0; i < 900; i++)
        {
            using var flour = Soft("#FFF0D6", 0.5f, 0);
            canvas.DrawCircle(chance.NextSingle() * 34 - 17, chance.NextSingle() * 20 - 9,
                0.012f + chance.NextSingle() * 0.025f, flour);
        }
        // Paw prints of soup.
        for (var i = 0; i < 13; i++)
            canvas.DrawIcon(
                "paw-print", new(-5.6f + i * 0.7f, 7.3f + i * 0.03f + i % 2 * 0.46f), 0.48f,
                P("#4E1426").WithOpacity(0.62f - i * 0.04f), 86);
        for (var i = 0; i < 34; i++)
        {
            var (x, y) = (chance.NextSingle() * 26 - 13, chance.NextSingle() * 17 - 8);
            // Has to come before the ring, which then covers most of it and leaves a shadow at the
            // lower right.
            using var under = Soft("#3C1428", 0.4f, 0.04f, 0.09f);
            canvas.DrawOval(x + 0.05f, y + 0.06f, 0.16f, 0.13f, under);
            using var ring = Soft(i % 2 == 0 ? "#A6D65A" : "#E4F4A8", 1, 0, 0.09f);
            canvas.DrawOval(x, y, 0.16f, 0.13f, ring);
        }
        return this;
    }
}
