/*
 * Paints the walls of indoor places over the whole width of the view: paper with an opening,
 * painted cloth and glazed tiles. Each method draws on the easel's canvas and returns the easel,
 * so calls can be chained and later ones cover earlier ones. Their random sources have fixed
 * seeds, which keeps strokes and tiles the same in every run.
 */
namespace Korvu.Arenas;

sealed partial class Easel
{
    /// <summary>
    /// Paints a paper wall with an opening. The outside is clear in the opening, and soft shadows on the paper
    /// elsewhere.
    /// </summary>
    public Easel PaperWall(float wall, (float From, float To) open, string paper, Action<Easel> outside)
    {
        // The outside is painted twice: sharp here for the opening, and blurred below for the
        // paper. The action must therefore paint the same scene each time.
        outside(this);
        using var restored = new SKAutoCanvasRestore(canvas);
        using var gap = Sight.Polygon([
            Sight.On(new(open.From, -2, wall)),
            Sight.On(new(open.From, 1.95f, wall)),
            Sight.On(new(open.To, 1.95f, wall)),
            Sight.On(new(open.To, -2, wall)),
        ]);
        // Shuts the opening off from all that follows, so that the paper, glow and fibres leave it
        // untouched. The clip ends when the method returns.
        canvas.ClipPath(gap, SKClipOperation.Difference, true);
        using (var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(3.2f, 3.2f, SKShaderTileMode.Clamp) })
        {
            // The blur applies to the whole layer when it is restored. The paper colour is laid
            // over it afterwards, so it has to be translucent for the shadows to show.
            canvas.SaveLayer(soft);
            outside(this);
            canvas.Restore();
        }
        using var sheet = new SKPaint { Color = P(paper) };
        canvas.DrawRect(Left, Top, Right - Left, 610, sheet);
        Glow(460, 150, 900, "#FFF3C0/55", "#FFC060/20", "#FF9040/0");
        var chance = new Random(2);
        using var fibre = new SKPaint { IsAntialias = true, StrokeWidth = 1.3f };
        for (var i = 0; i < 700; i++)
        {
            var (x, y) = (chance.Next(Left, Right), chance.Next(Top, 300));
            fibre.Color = (i % 2 == 0 ? P("#FFFFF0") : P("#C0683A")).WithOpacity(0.16f);
            canvas.DrawLine(x, y, x + chance.Next(-16, 17), y + chance.Next(-7, 8), fibre);
        }
        return this;
    }

    /// <summary>Brush strokes and seams, so that what lies below looks painted on cloth.</summary>
    public Easel Canvas()
    {
        var chance = new Random(9);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeCap = SKStrokeCap.Round,
        };
        // Strokes alternate between light and dark at a very low opacity, so the texture builds up
        // where many overlap.
        for (var i = 0; i < 260; i++)
        {
            (paint.StrokeWidth, paint.Color) =
                (8 + chance.Next(20), (i % 2 == 0 ? P("#8FD8C8") : P("#0A2C4C")).WithOpacity(0.05f));
            var (x, y) = (chance.Next(Left, Right), chance.Next(Top, 310));
            canvas.DrawLine(x, y, x + 60 + chance.Next(160), y + chance.Next(-8, 9), paint);
        }
        // A dark line with a pale one 3 pixels to its right reads as a raised seam.
        for (var x = -120; x < Right; x += 270)
        {
            (paint.StrokeWidth, paint.Color) = (3, P("#0A2C4C").WithOpacity(0.2f));
            canvas.DrawLine(x, 0, x, 320, paint);
            paint.Color = SKColors.White.WithOpacity(0.1f);
            canvas.DrawLine(x + 3, 0, x + 3, 320, paint);
        }
        return this;
    }

    /// <summary>Glazed tiles that catch the light of the window.</summary>
    public Easel TiledWall(string color, string light, string dark)
    {
        Wash(Vertical(0, 300, P(dark), P(color), P(light)));
        var chance = new Random(2);
        for (var row = 0; row < 8; row++)
            for (var x = Left + row % 2 * 46; x < Right; x += 92)
            {
                // Tiles of 88 by 40 on a grid of 92 by 44 leave joints of 4 pixels, where the wash
                // shows. Odd rows are shifted by 46, half a tile.
                using var tile =
                    Skia.Path(b => b.AddRoundRect(new SKRoundRect(SKRect.Create(x + 2, row * 44 - 12, 88, 40), 6)));
                // Mixes in up to 35 percent of the light colour, so that neighbouring tiles differ
                // a little.
                canvas.Fill(tile, P(color).Mix(P(light), chance.NextSingle() * 0.35f).WithOpacity(0.75f));
                using var shine =
                    Skia.Path(b => b.AddRoundRect(new SKRoundRect(SKRect.Create(x + 8, row * 44 - 8, 60, 5), 2.5f)));
                canvas.Fill(shine, SKColors.White.WithOpacity(0.16f));
            }
        return this;
    }
}
