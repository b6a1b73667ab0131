using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.Before;

/// <summary>
/// One of two sheets of dyed paper, which are torn apart along a zigzag between the creatures. It has the colours of
/// the discipline and its landscape along the lower edge. The left sheet lies on top.
/// </summary>
sealed record VersusSheet(Color Dye, Color Light, DisciplineEnum Discipline, bool IsLeft) : Artwork
{
    static readonly Color Anybody = Color.Parse("#C8322E"), AnybodysLight = Color.Parse("#FFC23E");

    static readonly float[] zigzag = [1120, 1010, 1080, 930, 1000, 850, 900, 780];

    /// 0 if it is not known.
    public static VersusSheet Of(int discipline, bool isLeft) =>
        discipline > 0 && GameTables.Shipped.CardSetLooks.TryGetValue(discipline, out var look)
        ? new(Color.Parse(look.Frame), Color.Parse(look.Glow), (DisciplineEnum)discipline, isLeft)
        : new(Anybody, AnybodysLight, default, isLeft);

    public override Vector4 Overhang => new(60);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // The drawing is stretched if the screen is wider than designed.
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 1920, area.Height / 1080);
        using (var edge = Tear(IsLeft ? 22 : -42, 5, 1.15f))
        {
            canvas.DrawShadow(edge, 26, 0.6f);
            canvas.DrawPaper(edge, outline: 0);
        }
        using var sheet = Tear(IsLeft ? 0 : -20, 9, 1);
        canvas.ClipPath(sheet, antialias: true);
        Sheet(canvas, new(IsLeft ? 480 : 1490, 560));
        PaperCuts.Paint(canvas, Discipline, Dye.ToSkia(), Light.ToSkia());
    }

    /// <summary>Returns everything on this sheet's side of the zigzag, with a ragged edge.</summary>
    SKPath Tear(float shift, int seed, float rough) => Skia.Path(path =>
    {
        var random = new Random(seed);
        var outside = IsLeft ? -60 : 1980;
        path.MoveTo(outside, -60);
        for (var y = -60f; y <= 1140; y += 7)
        {
            var step = Math.Clamp(y / 1080, 0, 0.999f) * (zigzag.Length - 1);
            var x = float.Lerp(zigzag[(int)step], zigzag[(int)step + 1], step % 1);
            path.LineTo(x + shift + (random.NextSingle() - 0.5f) * 13 * rough + MathF.Sin(y * 0.09f + seed) * 4, y);
        }
        path.LineTo(outside, 1140);
        path.Close();
    });

    /// <summary>Strips of paper radiate from behind the creature.</summary>
    void Sheet(SKCanvas canvas, SKPoint heart)
    {
        var (body, glow) = (Dye.ToSkia(), Light.ToSkia().Mix(Dye.ToSkia(), 0.15f));
        using var all = Skia.RoundRect(Skia.Rect(-60, -60, 2040, 1200), 0);
        canvas.Fill(all, body.Mix(glow, 0.22f), body.Darken(0.14f));
        for (var i = 0; i < 16; i++)
        {
            var (from, to) = (i * MathF.Tau / 16 + 0.1f, i * MathF.Tau / 16 + 0.29f);
            using var ray =
                Skia.Polygon(heart, new(heart.X + MathF.Cos(from) * 1900, heart.Y + MathF.Sin(from) * 1900),
                    new(heart.X + MathF.Cos(to) * 1900, heart.Y + MathF.Sin(to) * 1900));
            canvas.DrawShadow(ray, 7, 0.25f);
            canvas.Fill(ray, body.Mix(glow, 0.55f), body.Mix(glow, 0.36f));
        }
        Grain.Paper.Draw(canvas, all);
        canvas.DrawGlow(heart.X, heart.Y, 760, glow.Lighten(0.5f), 0.9f);
    }
}
