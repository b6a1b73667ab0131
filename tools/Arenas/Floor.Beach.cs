/*
 * Paints a beach in floor pixels. Sand covers the whole floor, Paws adds a ring of prints, and
 * Surf lays water and foam over the far side. Surf also erases what was painted far behind the
 * shore, so it has to come after Sand. Sand and Surf draw from the shared random numbers, so their
 * order also decides where the small details land.
 */
namespace Korvu.Arenas;

sealed partial class Floor
{
    public Floor Sand(params string[] colors)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, H), Sight.All(colors), SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(0, 0, W, H, paint);
        // While a shader is set, the paint takes only the opacity of its color. Without this line
        // the grains below would get the colors of the gradient and vanish in it.
        paint.Shader = null;
        using (var soft = new SKPaint
        {
            IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
        })
            for (var i = 0; i < 900; i++)
            {
                // The third number is half the width of a ripple, from 30 to 119 pixels. Each
                // ripple is a dark oval with a light one 7 pixels above it.
                var (x, y, w) = (chance.Next(W), chance.Next(H), 30 + chance.Next(90));
                soft.Color = P("#C98648").WithOpacity(0.13f);
                canvas.DrawOval(x, y, w, 5, soft);
                soft.Color = SKColors.White.WithOpacity(0.3f);
                canvas.DrawOval(x - 3, y - 7, w, 4, soft);
            }
        for (var i = 0; i < 2600; i++)
        {
            paint.Color = (i % 3 == 0 ? SKColors.White : P("#B87440")).WithOpacity(0.35f);
            canvas.DrawCircle(chance.Next(W), chance.Next(H), 1 + chance.NextSingle() * 1.6f, paint);
        }
        foreach (
            var (x, z, turn) in new[]
            {
                (-9.9f, -0.6f, 12f),
                (9.6f, -4.6f, -20f),
                (-10.2f, 4.6f, 40f),
                (9.0f, 5.4f, 0f),
                (3.4f, -6.6f, 9f),
                (-3f, -6.4f, 30f),
            })
        {
            canvas.Save();
            canvas.Translate(X + x * Unit, Row(z));
            canvas.RotateDegrees(turn);
            // Ten corners, 36 degrees apart, take turns between radius 24 and 10, which gives five
            // arms. Corner 0 is at (0, -24), so a star with no turn points up.
            using var star = Sight.Polygon(
                Enumerable
                    .Range(0, 10)
                    .Select(i =>
                    {
                        var (s, c) = MathF.SinCos(i * MathF.PI / 5);
                        var r = i % 2 == 0 ? 24f : 10f;
                        return new SKPoint(s * r, -c * r);
                    }));
            canvas.Translate(4, 5);
            canvas.Stroke(star, P("#B87440").WithOpacity(0.4f), 10);
            canvas.Translate(-4, -5);
            // The fill that follows hides the inner half of this line, which leaves a darker rim 5
            // pixels wide.
            canvas.Stroke(star, P("#F2705A"), 10);
            canvas.Fill(star, P("#FF9A7A"));
            canvas.Restore();
        }
        return this;
    }

    /// <summary>Paw prints around the table.</summary>
    public Floor Paws(string color)
    {
        using var way = Around(1.55f);
        using var measure = new SKPathMeasure(way);
        for (var d = 0f; d < measure.Length; d += 62)
        {
            measure.GetPositionAndTangent(d, out var p, out var t);
            // Gives -17 and 17 in turn: d = 0 is step 0 and gives -17, d = 62 is step 1 and gives
            // 17. The offset goes along (-t.Y, t.X), at right angles to the way, so the prints
            // fall left and right of it.
            var side = (int)(d / 62) % 2 * 34 - 17;
            canvas.DrawIcon(
                "paw-print", new(p.X - t.Y * side, p.Y + t.X * side), 34, P(color).WithOpacity(0.5f),
                MathF.Atan2(t.Y, t.X) * 180 / MathF.PI + 90);
        }
        return this;
    }

    /// <summary>
    /// The edge of the sea behind the table: wet sand and foam. Beyond it the floor is transparent, since the sea is
    /// painted behind.
    /// </summary>
    public Floor Surf(float z)
    {
        // The pixel row of the water's edge at x. The two waves together move it by at most 0.44
        // units, about 28 pixels. Shapes and bubbles both use this, which keeps the foam on the
        // edge.
        float Line(float x, float at) => Row(at + 0.3f * MathF.Sin(x / 150) + 0.14f * MathF.Sin(x / 61 + 1));
        // Everything from the edge up to just above the top of the floor. The 520 points reach x =
        // 3114, which is past the width of 3072; a wider floor needs more points.
        SKPath Sea(float at) =>
            Sight.Polygon(
                Enumerable.Range(0, 520).Select(i => new SKPoint(i * 6, Line(i * 6, at))).Append(new(W + 60, -10))
                    .Append(new(-10, -10)));
        // The three shapes go from the nearest edge to the farthest. Each one leaves a strip of
        // the one before it uncovered, so the order matters.
        using (var wet = Sea(z - 1.1f))
            canvas.Fill(wet, P("#C08A52/60"));
        using (var shine = Sea(z - 0.6f))
            canvas.Fill(shine, P("#D9E8C8/45"));
        using (var water = Sea(z))
        {
            canvas.Stroke(water, P("#8A6040/35"), 40);
            canvas.Fill(water, P("#8FEBDC"));
        }
        // The sea itself is painted behind. Only its edge is here.
        using (
            var clear = new SKPaint
            {
                BlendMode = SKBlendMode.DstOut,
                Shader = SKShader.CreateLinearGradient(
                    new(0, Row(z + 0.4f)),
                    new(0, Row(z + 2.6f)),
                    [SKColors.Black.WithOpacity(0), SKColors.Black],
                    SKShaderTileMode.Clamp),
            })
            canvas.DrawRect(0, 0, W, Row(z + 0.4f), clear);
        // The foam comes after the erasing, so the two outer lines, at z + 1.3 and z + 2.4, stay
        // white where the water below them has faded.
        using var foam = new SKPaint { IsAntialias = true, Color = SKColors.White };
        foreach (var (at, wide, count) in new[] { (z, 26, 2600), (z + 1.3f, 13, 1100), (z + 2.4f, 9, 700) })
        {
            using var edge = Sea(at);
            canvas.Stroke(edge, SKColors.White.WithOpacity(0.95f), wide);
            for (var i = 0; i < count; i++)
            {
                // The product of two random numbers is mostly small, so bubbles crowd at the edge
                // and thin out towards the sea. For a width of 26 they reach up to 67.6 pixels
                // out, with a radius from 2 to 9.8.
                var x = chance.Next(W);
                canvas.DrawCircle(
                    x, Line(x, at) - chance.NextSingle() * chance.NextSingle() * wide * 2.6f + 3,
                    2 + chance.NextSingle() * wide * 0.3f,
                    foam);
            }
        }
        return this;
    }
}
