/*
 * Paints indoor backdrops: a paper wall with an opening, a stage cloth and a wall of tiles. The
 * methods work from back to front and lay translucent colours over what is already there, so the
 * order of steps decides the result. PaperWall takes the scenery outside as a callback and undoes
 * its own clip when it returns. Random numbers have fixed seeds, so the pattern comes out the same
 * each time, and the methods return the painter for chaining.
 */
namespace Korvu.Arenas;

sealed partial class SceneryPainter
{
    /// <summary>The position of the wall and the ends of its opening are in world units.</summary>
    /// <param name="paperColor">Must be translucent, so that the outside shows through the paper.</param>
    public SceneryPainter PaperWall(float wallZ, (float LeftX, float RightX) opening, string paperColor,
        Action<SceneryPainter> paintOutside)
    {
        // The callback runs twice, first sharp for the opening and then blurred behind the paper.
        // It must paint the same picture both times and undo its own canvas changes, or the
        // Restore below would not match SaveLayer.
        paintOutside(this);
        using var autoRestore = new SKAutoCanvasRestore(canvas);
        using var openingShape = ArenaLayout.Polygon([
            ArenaLayout.WorldToScreen(new(opening.LeftX, -2, wallZ)),
            ArenaLayout.WorldToScreen(new(opening.LeftX, 1.95f, wallZ)),
            ArenaLayout.WorldToScreen(new(opening.RightX, 1.95f, wallZ)),
            ArenaLayout.WorldToScreen(new(opening.RightX, -2, wallZ)),
        ]);
        // From here on drawing reaches only the area around the opening, which keeps the first,
        // sharp picture free of blur, tint and fibres.
        canvas.ClipPath(openingShape, SKClipOperation.Difference, true);
        using (var blurPaint = new SKPaint())
        {
            blurPaint.ImageFilter = SKImageFilter.CreateBlur(3.2f, 3.2f, SKShaderTileMode.Clamp);
            canvas.SaveLayer(blurPaint);
            paintOutside(this);
            canvas.Restore();
        }
        using var paperPaint = new SKPaint { Color = Hex(paperColor) };
        canvas.DrawRect(Left, Top, Right - Left, 610, paperPaint);
        Glow(460, 150, 900, "#FFF3C0/55", "#FFC060/20", "#FF9040/0");
        var random = new Random(2);
        using var fibrePaint = new SKPaint { IsAntialias = true, StrokeWidth = 1.3f };
        for (var i = 0; i < 700; i++)
        {
            var (x, y) = (random.Next(Left, Right), random.Next(Top, 300));
            fibrePaint.Color = (i % 2 == 0 ? Hex("#FFFFF0") : Hex("#C0683A")).WithOpacity(0.16f);
            canvas.DrawLine(x, y, x + random.Next(-16, 17), y + random.Next(-7, 8), fibrePaint);
        }
        return this;
    }

    /// <summary>Makes the background look like a painted cloth behind a stage.</summary>
    public SceneryPainter PaintedCloth()
    {
        var random = new Random(9);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeCap = SKStrokeCap.Round,
        };
        for (var i = 0; i < 260; i++)
        {
            (paint.StrokeWidth, paint.Color) =
                (8 + random.Next(20), (i % 2 == 0 ? Hex("#8FD8C8") : Hex("#0A2C4C")).WithOpacity(0.05f));
            var (x, y) = (random.Next(Left, Right), random.Next(Top, 310));
            canvas.DrawLine(x, y, x + 60 + random.Next(160), y + random.Next(-8, 9), paint);
        }
        // The light line lies 3 pixels to the right of an equally wide dark one, so the two touch
        // without overlapping and read as a fold.
        for (var seamX = -120; seamX < Right; seamX += 270)
        {
            (paint.StrokeWidth, paint.Color) = (3, Hex("#0A2C4C").WithOpacity(0.2f));
            canvas.DrawLine(seamX, 0, seamX, 320, paint);
            paint.Color = SKColors.White.WithOpacity(0.1f);
            canvas.DrawLine(seamX + 3, 0, seamX + 3, 320, paint);
        }
        return this;
    }

    public SceneryPainter TiledWall(string tileColor, string lightColor, string darkColor)
    {
        FillPicture(CreateVerticalGradient(0, 300, Hex(darkColor), Hex(tileColor), Hex(lightColor)));
        var random = new Random(2);
        // Odd rows start 46 pixels further right, half a tile step, so that upright joints do not
        // line up from one row to the next.
        for (var row = 0; row < 8; row++)
            for (var x = Left + row % 2 * 46; x < Right; x += 92)
            {
                // Tiles of 88 by 40 in a grid of 92 by 44 leave joints 4 pixels wide, where the
                // gradient shows.
                using var tile = Skia.Path(path =>
                    path.AddRoundRect(new SKRoundRect(SKRect.Create(x + 2, row * 44 - 12, 88, 40), 6)));
                canvas.Fill(tile, Hex(tileColor).Mix(Hex(lightColor), random.NextSingle() * 0.35f).WithOpacity(0.75f));
                using var shine = Skia.Path(path =>
                    path.AddRoundRect(new SKRoundRect(SKRect.Create(x + 8, row * 44 - 8, 60, 5), 2.5f)));
                canvas.Fill(shine, SKColors.White.WithOpacity(0.16f));
            }
        return this;
    }
}
