/*
 * Draws the paper scenery of the versus screen as three independent artworks: a torn sheet for
 * each side, a curtain along the top and a star. VersusSheet works in a fixed 1920 by 1080 design
 * that Paint scales to its area; it lays a torn rim, clips to a slightly smaller tear and then
 * fills that with rays and either waves or flames. The other two measure from their area directly.
 * Fixed random seeds keep the ragged edges the same at each repaint.
 */
using Korvu.Engine.Canvases;
using Korvu.Game.UI.Materials;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.Before;

/// <summary>
/// One of two sheets of dyed paper, torn apart on a zigzag between two fighters, in the colours of its discipline. The left one lies on top
/// of the edge of the other.
/// </summary>
sealed record VersusSheet(Color Dye, Color Light, bool IsLeft) : Artwork
{
    /// <summary>
    /// The x of the tear at eight evenly spaced heights from top to bottom, in design units. Both
    /// sheets read it, which makes their edges match.
    /// </summary>
    static readonly float[] zigzag = [1120, 1010, 1080, 930, 1000, 850, 900, 780];

    /// <summary>
    /// Matches the 60 units by which the shapes run past each side of the design.
    /// </summary>
    public override Vector4 Overhang => new(60);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // As designed, and stretched where the screen is wider.
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 1920, area.Height / 1080);
        // This tear lies 22 units further out than the sheet's, on either side, and shows as the
        // rim. Noise and sine move the edges towards each other by less than 7.5 + 6.5 + 4 + 4 =
        // 22, so the sheet never crosses its rim. More roughness or less distance would break
        // that.
        using (var edge = Tear(IsLeft ? 22 : -42, 5, 1.15f))
        {
            canvas.Cast(edge, 26, 0.6f);
            canvas.Paper(edge, ink: 0);
        }
        using var sheet = Tear(IsLeft ? 0 : -20, 9, 1);
        // Comes after the rim, which it would otherwise cut away. From here on shapes may run past
        // the tear freely.
        canvas.ClipPath(sheet, antialias: true);
        Sheet(canvas, new(IsLeft ? 480 : 1490, 560));
        if (IsLeft)
            Waves(canvas);
        else
            Flames(canvas);
    }

    /// <summary>Everything on its side of the zigzag, with a ragged edge.</summary>
    SKPath Tear(float shift, int seed, float rough) => Brush.Path(path =>
    {
        var random = new Random(seed);
        var outside = IsLeft ? -60 : 1980;
        path.MoveTo(outside, -60);
        for (var y = -60f; y <= 1140; y += 7)
        {
            // Staying below 1 keeps the index at 6 or less, so that step + 1 is still in the
            // array. At y = 540 the step is 3.5, and x lies halfway between 930 and 1000, at 965.
            var step = Math.Clamp(y / 1080, 0, 0.999f) * (zigzag.Length - 1);
            var x = float.Lerp(zigzag[(int)step], zigzag[(int)step + 1], step % 1);
            path.LineTo(x + shift + (random.NextSingle() - 0.5f) * 13 * rough + MathF.Sin(y * 0.09f + seed) * 4, y);
        }
        // Returns to the outer side, so that the path encloses the whole sheet and not just its
        // edge.
        path.LineTo(outside, 1140);
        path.Close();
    });

    /// <summary>Strips of paper run out from behind the fighter.</summary>
    void Sheet(SKCanvas canvas, SKPoint heart)
    {
        var (body, glow) = (Dye.ToSkia(), Light.ToSkia().Mix(Dye.ToSkia(), 0.35f));
        using var all = Craft.Round(Craft.Box(-60, -60, 2040, 1200), 0);
        canvas.Fill(all, body.Mix(glow, 0.15f), body.Shade(0.25f));
        for (var i = 0; i < 16; i++)
        {
            // Of each sixteenth of the circle, 0.39 radians wide, the ray takes 0.19 and leaves
            // the rest as a gap.
            var (from, to) = (i * MathF.Tau / 16 + 0.1f, i * MathF.Tau / 16 + 0.29f);
            using var ray = Craft.Polygon(heart, new(heart.X + MathF.Cos(from) * 1900, heart.Y + MathF.Sin(from) * 1900),
                new(heart.X + MathF.Cos(to) * 1900, heart.Y + MathF.Sin(to) * 1900));
            canvas.Cast(ray, 7, 0.25f);
            canvas.Fill(ray, body.Mix(glow, 0.42f), body.Mix(glow, 0.3f));
        }
        Grain.Paper.Lay(canvas, all);
        // Laid over the rays and grain, so it softens them around the heart.
        canvas.Glow(heart.X, heart.Y, 760, glow.Light(0.5f), 0.9f);
    }

    void Waves(SKCanvas canvas)
    {
        var dye = Dye.ToSkia();
        // The waves stop near 1150 because the left sheet reaches no further than about 1131; the
        // clip trims what is beyond.
        foreach (var (tint, top, shift) in (ReadOnlySpan<(SKColor, float, float)>)[(dye.Shade(0.25f), 690, 0), (dye.Light(0.1f), 790, 70), (dye.Light(0.35f), 890, 20)])
            for (var x = -180f - shift; x < 1150; x += 180)
            {
                for (var ring = 0; ring < 4; ring++)
                {
                    using var wave = Craft.Circle(x + 90, top + 130, 118 - ring * 27);
                    if (ring == 0)
                        canvas.Cast(wave, 8, 0.3f);
                    canvas.Fill(wave, ring % 2 == 0 ? tint : tint.Light(0.3f));
                }
                using var below = Craft.Round(Craft.Box(x - 10, top + 190, 210, 400), 0);
                canvas.Fill(below, tint);
            }
    }

    void Flames(SKCanvas canvas)
    {
        var (dye, light) = (Dye.ToSkia(), Light.ToSkia());
        foreach (var (tint, top, seed) in (ReadOnlySpan<(SKColor, float, int)>)[(dye.Shade(0.35f), 650, 3), (dye.Light(0.12f), 760, 8), (dye.Mix(light, 0.65f), 880, 14)])
        {
            var random = new Random(seed);
            using var flames = Brush.Path(path =>
            {
                path.MoveTo(600, 1120);
                path.LineTo(600, top + 90);
                // The seed also sets the offset, so the rows start at 579, 544 and 502. These
                // ragged starts stay hidden, since the right sheet's edge never comes left of
                // about 749.
                for (var x = 600f - seed * 7; x < 2000; x += 176)
                {
                    var tall = 60 + random.Next(80);
                    path.CubicTo(new(x + 20, top + 150), new(x + 66, top + 60), new(x + 40, top - tall));
                    path.CubicTo(new(x + 110, top - tall + 50), new(x + 150, top + 20), new(x + 140, top + 80));
                    path.CubicTo(new(x + 156, top + 70), new(x + 160, top + 40), new(x + 154, top + 20));
                    path.CubicTo(new(x + 176, top + 44), new(x + 182, top + 70), new(x + 176, top + 110));
                }
                path.LineTo(2100, 1120);
                path.Close();
            });
            canvas.Cast(flames, 10, 0.4f);
            canvas.Fill(flames, tint.Light(0.12f), tint);
            Grain.Paper.Lay(canvas, flames, variant: seed);
        }
    }
}

/// <summary>The curtain of a toy theatre, drawn up in swags, with tassels between them.</summary>
sealed record Valance(Color Dye) : Artwork
{
    const int Swags = 7;

    public override Vector4 Overhang => new(10, 20, 10, 40);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var wide = area.Width / Swags;
        for (var i = 0; i < Swags; i++)
        {
            var x = area.Left + i * wide;
            using var swag = Brush.Path(path =>
            {
                path.MoveTo(x - 6, area.Top - 30);
                path.LineTo(x + wide + 6, area.Top - 30);
                path.LineTo(x + wide + 6, area.Top + 26);
                // The curve reaches only halfway to its control point: the cloth hangs to top +
                // 72, not 118.
                path.QuadTo(new(x + wide / 2, area.Top + 118), new(x - 6, area.Top + 26));
                path.Close();
            });
            canvas.Cloth(swag, Dye.ToSkia(), 3, 6, 18);
            using var hem = Brush.Path(path =>
            {
                path.MoveTo(x, area.Top + 22);
                path.QuadTo(new(x + wide / 2, area.Top + 108), new(x + wide, area.Top + 22));
            });
            // The wide ink goes under the narrower brass and leaves 4 units visible on each side.
            // The hem's lower side also covers the raw edge of the cloth.
            canvas.Stroke(hem, Craft.Ink, 17);
            canvas.Stroke(hem, Craft.Brass, 9);
        }
        // Runs after all swags, so that none covers a tassel, and from 1 to 6, so that tassels
        // hang only between swags and not at the outer ends.
        for (var i = 1; i < Swags; i++)
        {
            var x = area.Left + i * wide;
            using var tassel = Craft.Polygon(new(x - 12, area.Top + 34), new(x + 12, area.Top + 34), new(x + 17, area.Top + 82), new(x - 17, area.Top + 82));
            // The fill afterwards hides the inner half of this stroke and leaves an outline of
            // 5.5.
            canvas.Stroke(tassel, Craft.Ink, 11);
            canvas.Fill(tassel, Craft.Of("#FFD870"), Craft.Of("#E08A2A"));
            canvas.Rivet(x, area.Top + 26, 13);
        }
    }
}

/// <summary>Two ragged stars of paper, where both meet.</summary>
sealed record ClashStar : Artwork
{
    public override Vector4 Overhang => new(30);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var radius = area.Width / 2;
        // The cream star is drawn second and smaller. Both have their tips at the same angles, so
        // red stays visible all around it.
        foreach (var (color, size, seed) in (ReadOnlySpan<(SKColor, float, int)>)[(Craft.Of("#E8402E"), 1, 4), (Craft.Cream, 0.72f, 7)])
        {
            var random = new Random(seed);
            var points = new SKPoint[36];
            for (var i = 0; i < points.Length; i++)
            {
                // Sine for x and minus cosine for y start at the top and go clockwise; point 9 of
                // 36 is straight to the right.
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / points.Length);
                // Even points are tips of random length, from 0.84 of the star's radius up to
                // nearly all of it, and odd ones are notches at a fixed 0.66, which makes 18 tips.
                var reach = radius * size * (i % 2 == 0 ? 0.84f + random.NextSingle() * 0.16f : 0.66f);
                points[i] = new(area.MidX + sine * reach, area.MidY - cosine * reach);
            }
            using var star = Craft.Polygon(points);
            canvas.Cast(star, 14);
            canvas.Fill(star, color.Light(0.1f), color.Shade(0.08f));
            Grain.Paper.Lay(canvas, star);
        }
    }
}
