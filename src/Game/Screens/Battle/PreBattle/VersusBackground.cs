/*
 * Paints one player's half of the screen as a torn sheet of paper with a sunburst and a landscape
 * in the colours of the discipline. Create looks up the colours, and Paint scales the canvas to
 * 1920 by 1080 units, in which all other numbers here are given. It lays down a backing paper
 * first, then clips to the sheet and paints the sunburst and PaperLandscape inside it.
 */
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.PreBattle;

/// <summary>The paper background behind one player's Korvu on the screen before a match.</summary>
sealed record VersusBackground(Color BaseColor, Color LightColor, DisciplineEnum Discipline, bool IsLeft) : Artwork
{
    /// <summary>
    /// Used for an id that is not positive or has no card set look.
    /// </summary>
    static readonly Color DefaultBaseColor = Color.Parse("#C8322E"), DefaultLightColor = Color.Parse("#FFC23E");

    /// <summary>
    /// Where the tear runs at eight evenly spaced heights from top to bottom. Both players' sheets
    /// follow it, one to its left and one to its right, so they fit together.
    /// </summary>
    static readonly float[] TornEdgeXs = [1120, 1010, 1080, 930, 1000, 850, 900, 780];

    /// <param name="disciplineId">
    /// Also the id of the discipline's card set. 0 stands for the default landscape and colours.
    /// </param>
    public static VersusBackground Create(int disciplineId, bool isLeft) =>
        disciplineId > 0 && GameTables.Shipped.CardSetLooks.TryGetValue(disciplineId, out var look)
        ? new(Color.Parse(look.FrameColor), Color.Parse(look.GlowColor), (DisciplineEnum)disciplineId, isLeft)
        : new(DefaultBaseColor, DefaultLightColor, default, isLeft);

    /// <summary>
    /// The outlines run 60 units past the picture at the top, the bottom and the outer side.
    /// </summary>
    public override Vector4 Overhang => new(60);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 1920, area.Height / 1080);
        // The backing paper sticks out 22 units beyond the sheet on either side: 22 against 0 on
        // the left, -42 against -20 on the right. It has to be painted before the clip, which
        // would cut off this rim.
        using (var backingPaper = CreateOutline(IsLeft ? 22 : -42, seed: 5, roughness: 1.15f))
        {
            canvas.DrawShadow(backingPaper, size: 26, strength: 0.6f);
            canvas.DrawPaper(backingPaper, outlineWidth: 0);
        }
        using var sheet = CreateOutline(IsLeft ? 0 : -20, seed: 9, roughness: 1);
        canvas.ClipPath(sheet, antialias: true);
        PaintSunburst(canvas, new(IsLeft ? 480 : 1490, 560));
        PaperLandscape.Paint(canvas, Discipline, BaseColor.ToSkia(), LightColor.ToSkia());
    }

    SKPath CreateOutline(float shiftX, int seed, float roughness) => Skia.Path(path =>
    {
        var random = new Random(seed);
        var outerX = IsLeft ? -60 : 1980;
        path.MoveTo(outerX, -60);
        for (var y = -60f; y <= 1140; y += 7)
        {
            // The limit of 0.999 keeps the index at 6 or below, so that the entry after it exists.
            // At y = 535 the value is 3.47, which gives an x of about 963 between 930 and 1000.
            var fractionalIndex = Math.Clamp(y / 1080, 0, 0.999f) * (TornEdgeXs.Length - 1);
            var x = float.Lerp(
                TornEdgeXs[(int)fractionalIndex], TornEdgeXs[(int)fractionalIndex + 1], fractionalIndex % 1);
            path.LineTo(
                x + shiftX + (random.NextSingle() - 0.5f) * 13 * roughness + MathF.Sin(y * 0.09f + seed) * 4, y);
        }
        path.LineTo(outerX, 1140);
        path.Close();
    });

    void PaintSunburst(SKCanvas canvas, SKPoint center)
    {
        var (baseColor, lightColor) = (BaseColor.ToSkia(), LightColor.ToSkia().Mix(BaseColor.ToSkia(), 0.15f));
        using var background = Skia.RoundRect(Skia.Rect(-60, -60, 2040, 1200), 0);
        canvas.FillWithGradient(background, baseColor.Mix(lightColor, 0.22f), baseColor.Darken(0.14f));
        for (var i = 0; i < 16; i++)
        {
            // Rays are 0.19 radians wide and start every 0.39, so they take up about half the
            // circle. Their length of 1900 reaches past the farthest corner from either centre.
            var (startAngle, endAngle) = (i * MathF.Tau / 16 + 0.1f, i * MathF.Tau / 16 + 0.29f);
            using var ray =
                Skia.Polygon(center, new(center.X + MathF.Cos(startAngle) * 1900,
                    center.Y + MathF.Sin(startAngle) * 1900),
                    new(center.X + MathF.Cos(endAngle) * 1900, center.Y + MathF.Sin(endAngle) * 1900));
            canvas.DrawShadow(ray, 7, 0.25f);
            canvas.FillWithGradient(ray, baseColor.Mix(lightColor, 0.55f), baseColor.Mix(lightColor, 0.36f));
        }
        Grain.Paper.Draw(canvas, background);
        canvas.DrawGlow(center.X, center.Y, 760, lightColor.Lighten(0.5f), 0.9f);
    }
}
