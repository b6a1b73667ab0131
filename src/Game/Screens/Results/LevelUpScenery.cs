/*
 * Paints three vector pictures with Skia: a festive night backdrop, a glowing paper lantern and a
 * woven basket. Each Paint works from back to front, so the order of the calls decides what covers
 * what. The backdrop is laid out on a fixed 1920 by 1080 plane that is fitted to the area, while
 * the lantern and the basket take their shapes from the area itself, mixed with some fixed widths.
 * No picture keeps state between paints, and the paths, paints and shaders created here are
 * released by their using statements.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Results;

sealed record LevelUpBackground : Artwork
{
    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // Everything below uses coordinates of a 1920 by 1080 plane. An area of 960 by 540 gives a
        // scale of 0.5 on both axes; another aspect ratio stretches the picture, since each axis
        // has its own factor.
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 1920, area.Height / 1080);
        canvas.FillWithGradient(SKRect.Create(1920, 1080), gradientTop: 0, gradientBottom: 1080,
            [Skia.Hex("#1E0A78"), Skia.Hex("#4A12B4"), Skia.Hex("#8A24CC"), Skia.Hex("#E848B0"), Skia.Hex("#FF9A6A")],
            [0, 0.3f, 0.5f, 0.66f, 0.8f]);
        canvas.DrawGlow(960, 480, radius: 1000, Skia.Hex("#F040A0"), strength: 0.6f);
        canvas.DrawGlow(960, 480, radius: 700, Skia.Hex("#FF8A3C"), strength: 0.8f);
        canvas.DrawRays(960, 480, radius: 1300, Skia.Hex("#FFB060"), rayCount: 18, strength: 0.5f, endStrength: 0);
        // The fixed seed puts stars and lanterns in the same places at each paint. Both loops draw
        // from this one generator, so another star, or one more random call per star, moves all
        // the lanterns too.
        var random = new Random(11);
        using var starPaint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 110; i++)
        {
            starPaint.Color = SKColors.White.WithOpacity(0.3f + random.NextSingle() * 0.6f);
            canvas.DrawCircle(random.Next(1920), random.Next(560), 1 + random.NextSingle() * 2, starPaint);
        }
        for (var i = 0; i < 26; i++)
        {
            // A size of 20 gives a lantern 20 wide and 24 high, with corners of 6 and a glow of
            // radius 64 painted beneath it.
            var (x, y, size) = (random.Next(1920), 210 + random.Next(550), 10 + random.NextSingle() * 16);
            canvas.DrawGlow(x, y, radius: size * 3.2f, Skia.Hex("#FFB04A"), strength: 0.7f);
            using var lantern =
                Skia.RoundRect(Skia.Rect(x - size * 0.5f, y - size * 0.6f, size, size * 1.2f), size * 0.3f);
            canvas.FillWithGradient(lantern, Skia.Hex("#FFE9A0"), Skia.Hex("#FF8A2E"));
        }
        const string distantColor = "#A83CC0", nearColor = "#5A1C9C";
        // The distant houses come first, so that the near ones cover them where they overlap. The
        // colour also decides the light: a house is lit only if its colour equals nearColor.
        foreach (var (x, width, floors, color) in (ReadOnlySpan<(float, float, int, string)>)
            [(560, 130, 3, distantColor), (1340, 130, 3, distantColor), (70, 190, 2, nearColor),
                (420, 150, 1, nearColor), (1490, 150, 1, nearColor), (1850, 190, 2, nearColor)])
            TheatreBackground.DrawHouse(
                canvas, x, groundY: 830, width, floors, Skia.Hex(color), isLit: color == nearColor);
        // Each bank starts lower than the one before and is painted over its lower part. A seed
        // per bank gives each its own outline, unaffected by the random calls above.
        foreach (var (y, size, color, seed) in (ReadOnlySpan<(float, float, string, int)>)
            [(800, 90, "#FF86CC", 2), (880, 80, "#D04CD4", 5), (970, 70, "#7A24C4", 9)])
        {
            var cloudRandom = new Random(seed);
            using var cloudBank = Skia.Path(path =>
            {
                // The rectangle runs past the sides and the bottom of the plane, so only the
                // circles shape the visible edge. Their tops rise 0.3 to 0.9 of the size above y:
                // for the first bank, 27 to 81 above 800.
                path.AddRect(new SKRect(-20, y, 1940, 1100));
                for (var x = -40f; x < 1980; x += size * (0.8f + cloudRandom.NextSingle() * 0.6f))
                    path.AddCircle(x, y + size * 0.3f, size * (0.6f + cloudRandom.NextSingle() * 0.6f));
            });
            canvas.FillWithGradient(cloudBank, Skia.Hex(color).Lighten(0.2f), Skia.Hex(color).Darken(0.15f));
        }
    }
}

sealed record SkyLantern(Color Color) : Artwork
{
    public override Vector4 Overhang => new(30);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (width, height, color) = (area.Width, area.Height, Color.ToSkia());
        using var body = Skia.Path(path =>
        {
            path.MoveTo(area.MidX - width * 0.24f, area.Bottom - 20);
            path.CubicTo(new(area.Left - width * 0.06f, area.Top + height * 0.62f),
                new(area.Left - width * 0.02f, area.Top), new(area.MidX, area.Top));
            path.CubicTo(new(area.Right + width * 0.02f, area.Top),
                new(area.Right + width * 0.06f, area.Top + height * 0.62f),
                new(area.MidX + width * 0.24f, area.Bottom - 20));
            path.Close();
        });
        // The outline goes under the fill, which hides its inner half and leaves about 7 visible
        // outside.
        canvas.Stroke(body, Skia.Ink, 14);
        // The centre sits low in the body, so the light seems to come from a flame there. The top
        // middle is 0.8 / 0.95, about 0.84 of the radius, away and is therefore well on its way
        // from Color to the redder mix.
        using (var shader = SKShader.CreateRadialGradient(new(area.MidX, area.Bottom - height * 0.2f), height * 0.95f,
            [Skia.Hex("#FFFDE0"), Skia.Hex("#FFE27A"), color, color.Mix(Skia.Hex("#E8321E"), 0.75f)],
            [0, 0.18f, 0.46f, 0.95f], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { IsAntialias = true, Shader = shader })
            canvas.DrawPath(body, paint);
        Grain.Paper.Draw(canvas, body);
        using (new SKAutoCanvasRestore(canvas))
        {
            // The highlight and the ribs reach beyond the body and need this clip. The restore at
            // the end of the block lifts it again, or the ring would be cut off as well.
            canvas.ClipPath(body, antialias: true);
            canvas.DrawGlow(area.MidX - width * 0.24f, area.Top + height * 0.2f, radius: width * 0.2f, SKColors.White,
                strength: 0.5f);
            // Ten ribs at elevenths of the height. At a height of 220 they are 20 apart, and each
            // sags 5.5 in the middle, half the offset of its control point.
            for (var i = 1; i < 11; i++)
            {
                var y = area.Top + height * i / 11;
                using var rib = Skia.Path(path =>
                {
                    path.MoveTo(area.Left - 10, y);
                    path.QuadTo(new(area.MidX, y + height * 0.05f), new(area.Right + 10, y));
                });
                canvas.Stroke(rib, color.Lighten(0.6f).WithOpacity(0.6f), 3);
            }
        }
        canvas.DrawBevel(body, width: 6, SKColors.White.WithOpacity(0.6f), color.Darken(0.4f).WithOpacity(0.5f));
        using var ring = Skia.RoundRect(Skia.Rect(area.MidX - width * 0.28f, area.Bottom - 40, width * 0.56f, 36), 14);
        canvas.DrawWood(ring, Palette.Lacquer.ToSkia());
    }
}

sealed record Basket(bool HasRopes = true) : Artwork
{
    /// <summary>
    /// The large last value makes room for the ropes, which start 0.55 of the width above the area;
    /// a width of 400 takes up all 220.
    /// </summary>
    public override Vector4 Overhang => new(16, 20, 16, 220);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // The sides -1 and 1 mirror one rope about the middle. The lower ends go 10 into the area,
        // where the body and the rim, painted later, cover them.
        foreach (var side in HasRopes ? (ReadOnlySpan<int>)[-1, 1] : [])
        {
            using var rope = Skia.Line(new(area.MidX + side * area.Width * 0.38f, area.Top - area.Width * 0.55f),
                new(area.MidX + side * area.Width * 0.44f, area.Top + 10));
            canvas.DrawRope(rope, width: 8);
        }
        using var body = Skia.Polygon(new(area.Left + 8, area.Top + 10), new(area.Right - 8, area.Top + 10),
            new(area.Right - area.Width * 0.1f, area.Bottom), new(area.Left + area.Width * 0.1f, area.Bottom));
        canvas.DrawShadow(body, size: 14);
        canvas.Stroke(body, Skia.Ink, 13);
        canvas.FillWithGradient(body, Skia.Hex("#E8B070"), Skia.Hex("#B8743C"));
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(body, antialias: true);
            // Odd rows start 22 further left, half a reed's step, as in brickwork. A height of 100
            // gives five rows, and the clip trims what hangs over.
            for (var row = 0; row * 24 < area.Height; row++)
                for (var x = area.Left - row % 2 * 22; x < area.Right; x += 44)
                {
                    using var reed = Skia.RoundRect(Skia.Rect(x + 3, area.Top + row * 24 + 3, 38, 18), 8);
                    canvas.Stroke(reed, Skia.Hex("#8A4E2A").WithOpacity(0.7f), 3);
                }
        }
        using var rim = Skia.Line(new(area.Left, area.Top + 12), new(area.Right, area.Top + 12));
        canvas.DrawRope(rim, width: 20);
    }
}
