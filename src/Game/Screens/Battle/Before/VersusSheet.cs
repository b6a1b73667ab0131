using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.Before;

/// <summary>
/// One of the two paper sheets behind the creatures. A zigzag separates the sheets, and the left sheet is on top. A
/// sheet has the colours and the landscape of the creature's discipline.
/// </summary>
sealed record VersusSheet(Color BaseColor, Color Light, DisciplineEnum Discipline, bool IsLeft) : Artwork
{
    static readonly Color DefaultColor = Color.Parse("#C8322E"), DefaultLight = Color.Parse("#FFC23E");

    static readonly float[] zigzag = [1120, 1010, 1080, 930, 1000, 850, 900, 780];

    /// <param name="discipline">0 if the discipline is unknown.</param>
    public static VersusSheet Create(int discipline, bool isLeft) =>
        discipline > 0 && GameTables.Shipped.CardSetLooks.TryGetValue(discipline, out var look)
        ? new(Color.Parse(look.Frame), Color.Parse(look.Glow), (DisciplineEnum)discipline, isLeft)
        : new(DefaultColor, DefaultLight, default, isLeft);

    public override Vector4 Overhang => new(60);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // The drawing is stretched if the screen is wider than designed.
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 1920, area.Height / 1080);
        using (var edge = CreateShape(IsLeft ? 22 : -42, 5, 1.15f))
        {
            canvas.DrawShadow(edge, 26, 0.6f);
            canvas.DrawPaper(edge, outline: 0);
        }
        using var sheet = CreateShape(IsLeft ? 0 : -20, 9, 1);
        canvas.ClipPath(sheet, antialias: true);
        PaintRays(canvas, new(IsLeft ? 480 : 1490, 560));
        PaperLandscape.Paint(canvas, Discipline, BaseColor.ToSkia(), Light.ToSkia());
    }

    /// <summary>Returns the part of the screen on this sheet's side of the zigzag, with a ragged edge.</summary>
    SKPath CreateShape(float shift, int seed, float roughness) => Skia.Path(path =>
    {
        var random = new Random(seed);
        var outside = IsLeft ? -60 : 1980;
        path.MoveTo(outside, -60);
        for (var y = -60f; y <= 1140; y += 7)
        {
            var step = Math.Clamp(y / 1080, 0, 0.999f) * (zigzag.Length - 1);
            var x = float.Lerp(zigzag[(int)step], zigzag[(int)step + 1], step % 1);
            path.LineTo(x + shift + (random.NextSingle() - 0.5f) * 13 * roughness + MathF.Sin(y * 0.09f + seed) * 4, y);
        }
        path.LineTo(outside, 1140);
        path.Close();
    });

    /// <summary>Paints strips of paper that spread out from behind the creature.</summary>
    void PaintRays(SKCanvas canvas, SKPoint center)
    {
        var (body, glow) = (BaseColor.ToSkia(), Light.ToSkia().Mix(BaseColor.ToSkia(), 0.15f));
        using var all = Skia.RoundRect(Skia.Rect(-60, -60, 2040, 1200), 0);
        canvas.Fill(all, body.Mix(glow, 0.22f), body.Darken(0.14f));
        for (var i = 0; i < 16; i++)
        {
            var (from, to) = (i * MathF.Tau / 16 + 0.1f, i * MathF.Tau / 16 + 0.29f);
            using var ray =
                Skia.Polygon(center, new(center.X + MathF.Cos(from) * 1900, center.Y + MathF.Sin(from) * 1900),
                    new(center.X + MathF.Cos(to) * 1900, center.Y + MathF.Sin(to) * 1900));
            canvas.DrawShadow(ray, 7, 0.25f);
            canvas.Fill(ray, body.Mix(glow, 0.55f), body.Mix(glow, 0.36f));
        }
        Grain.Paper.Draw(canvas, all);
        canvas.DrawGlow(center.X, center.Y, 760, glow.Lighten(0.5f), 0.9f);
    }
}
