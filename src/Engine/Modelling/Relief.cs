using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Engine.Modelling;

/// <summary>
/// Turns an icon into a solid object: a dark plate with raised light parts, which are thicker where they are wider.
/// </summary>
public static class Relief
{
    /// <summary>The resolution of the icon's longer side. In the model its length is 1.</summary>
    const int Size = 224;

    const float MaxDistance = 60;

    /// <summary>Narrow gaps between light parts become a part of the plate, wide holes stay open.</summary>
    const float WidestGap = 9;

    public static Sculpture Create(string name, string bone, SKPath silhouette, Color plate, Color light, float depth)
    {
        using var shape = new SKPath(silhouette);
        var bounds = shape.TightBounds;
        var scale = Size / MathF.Max(bounds.Width, bounds.Height);
        shape.Transform(SKMatrix.CreateTranslation(-bounds.MidX, -bounds.MidY)
            .PostConcat(SKMatrix.CreateScale(scale, scale)));
        var detail = MeasureDistance(shape);
        using var pen = new SKPaint
        {
            Style = SKPaintStyle.StrokeAndFill, StrokeWidth = WidestGap * 2, StrokeJoin = SKStrokeJoin.Round,
        };
        using var builder = new SKPathBuilder();
        pen.GetFillPath(shape, builder);
        using var widened = builder.Detach();
        var around = MeasureDistance(widened);
        float Hull(Vector3 p) => around(p) + WidestGap / Size;

        return new Sculpture(name, 0.0125f) { Detail = 0.006f, ShadedBy = static _ => 9 }
            .Add(bone, plate, p => Extruded(Hull(p), p.Z, depth * 0.55f, 0.03f))
            .Add(bone, light, p =>
            {
                var d = detail(p);
                if (d > 0)
                    return MathF.Sqrt(d * d + MathF.Pow(MathF.Max(0, MathF.Abs(p.Z) - depth * 0.6f), 2));
                var puff = MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(1 - MathF.Min(1, -d / 0.12f), 2)));
                return (MathF.Abs(p.Z) - depth * (0.6f + 0.7f * puff)) * 0.6f;
            });
    }

    static float Extruded(float distance, float z, float half, float round)
    {
        var corner = new Vector2(distance + round, MathF.Abs(z) - half + round);
        return Vector2.Max(corner, Vector2.Zero).Length() + MathF.Min(MathF.Max(corner.X, corner.Y), 0) - round;
    }

    /// <summary>The distance to a shape, precomputed as a picture.</summary>
    static Solid MeasureDistance(SKPath shape)
    {
        const int side = Size + 64;
        var bytes = DistanceField.Measure(shape, SKRectI.Create(-side / 2, -side / 2, side, side), MaxDistance);
        return p =>
        {
            var place = new Vector2(p.X, -p.Y) * Size + new Vector2(side / 2f - 0.5f);
            var inside = Vector2.Clamp(place, Vector2.Zero, new Vector2(side - 1.01f));
            var (x, y) = ((int)inside.X, (int)inside.Y);
            var (u, v, at) = (inside.X - x, inside.Y - y, y * side + x);
            var value = float.Lerp(float.Lerp(bytes[at], bytes[at + 1], u),
                float.Lerp(bytes[at + side], bytes[at + side + 1], u), v);
            return ((1 - value / 127.5f) * MaxDistance + Vector2.Distance(place, inside)) / Size;
        };
    }
}
