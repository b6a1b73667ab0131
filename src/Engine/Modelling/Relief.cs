using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Engine.Modelling;

/// <summary>
/// Turns an icon into a solid object: the raised icon on a plate of another colour. Wide parts of the icon are thicker
/// than narrow ones.
/// </summary>
public static class Relief
{
    /// <summary>The length of the icon's longer side in pixels. In the model, this side has the length 1.</summary>
    const int Size = 224;

    const float MaxMeasuredDistance = 60;

    /// <summary>The plate fills gaps in the icon that are up to twice as wide as this. Wider gaps stay open.</summary>
    const float GapRadius = 9;

    public static Sculpture Create(string name, string bone, SKPath silhouette, Color plateColor, Color iconColor,
        float depth)
    {
        using var shape = new SKPath(silhouette);
        var bounds = shape.TightBounds;
        var scale = Size / MathF.Max(bounds.Width, bounds.Height);
        shape.Transform(SKMatrix.CreateTranslation(-bounds.MidX, -bounds.MidY)
            .PostConcat(SKMatrix.CreateScale(scale, scale)));
        var distanceToIcon = CreateDistanceFunction(shape);
        using var pen = new SKPaint
        {
            Style = SKPaintStyle.StrokeAndFill, StrokeWidth = GapRadius * 2, StrokeJoin = SKStrokeJoin.Round,
        };
        using var builder = new SKPathBuilder();
        pen.GetFillPath(shape, builder);
        using var widenedIcon = builder.Detach();
        var distanceToWidenedIcon = CreateDistanceFunction(widenedIcon);
        static float NoShadow(Vector3 point) => 9;
        float DistanceToPlate(Vector3 p) => distanceToWidenedIcon(p) + GapRadius / Size;

        return new Sculpture(name, 0.0125f) { ColorEdgeTolerance = 0.006f, ShadedBy = NoShadow }
            .Add(bone, plateColor, p => DistanceToExtrusion(DistanceToPlate(p), p.Z, depth * 0.55f, 0.03f))
            .Add(bone, iconColor, p =>
            {
                var d = distanceToIcon(p);
                if (d > 0)
                    return MathF.Sqrt(d * d + MathF.Pow(MathF.Max(0, MathF.Abs(p.Z) - depth * 0.6f), 2));
                var bulge = MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(1 - MathF.Min(1, -d / 0.12f), 2)));
                return (MathF.Abs(p.Z) - depth * (0.6f + 0.7f * bulge)) * 0.6f;
            });
    }

    static float DistanceToExtrusion(float distanceToShape, float z, float halfDepth, float rounding)
    {
        var corner = new Vector2(distanceToShape + rounding, MathF.Abs(z) - halfDepth + rounding);
        return Vector2.Max(corner, Vector2.Zero).Length() + MathF.Min(MathF.Max(corner.X, corner.Y), 0) - rounding;
    }

    /// <summary>
    /// Returns a function that measures the distance to a shape. The distances are precomputed as a picture.
    /// </summary>
    static Solid CreateDistanceFunction(SKPath shape)
    {
        const int side = Size + 64;
        var bytes = DistanceField.Measure(
            shape, SKRectI.Create(-side / 2, -side / 2, side, side), MaxMeasuredDistance);
        return p =>
        {
            var pixel = new Vector2(p.X, -p.Y) * Size + new Vector2(side / 2f - 0.5f);
            var clamped = Vector2.Clamp(pixel, Vector2.Zero, new Vector2(side - 1.01f));
            var (x, y) = ((int)clamped.X, (int)clamped.Y);
            var (u, v, index) = (clamped.X - x, clamped.Y - y, y * side + x);
            var value = float.Lerp(float.Lerp(bytes[index], bytes[index + 1], u),
                float.Lerp(bytes[index + side], bytes[index + side + 1], u), v);
            return ((1 - value / 127.5f) * MaxMeasuredDistance + Vector2.Distance(pixel, clamped)) / Size;
        };
    }
}
