using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Engine.Modelling;

/// <summary>Turns an icon into a 3D model that shows the raised icon on a plate.</summary>
public static class Relief
{
    /// <summary>One unit of the model is the length of the icon's longer side.</summary>
    const int PixelsPerUnit = 224;

    /// <summary>Distances to the outline of an icon are measured up to this value.</summary>
    const float MaxDistanceInPixels = 60;

    /// <summary>In pixels. The plate has the shape of the icon, but gaps up to this radius are filled.</summary>
    const float MaxFilledGapRadius = 9;

    /// <param name="depth">Roughly the depth of the plate. The icon can be more than twice as deep.</param>
    public static Sculpture Create(string name, string bone, SKPath icon, Color plateColor, Color iconColor,
        float depth)
    {
        using var scaledIcon = new SKPath(icon);
        var bounds = scaledIcon.TightBounds;
        var scale = PixelsPerUnit / MathF.Max(bounds.Width, bounds.Height);
        scaledIcon.Transform(SKMatrix.CreateTranslation(-bounds.MidX, -bounds.MidY)
            .PostConcat(SKMatrix.CreateScale(scale, scale)));
        var distanceToIcon = CreateDistanceFunction(scaledIcon);
        // Widening the icon and narrowing it again fills its small gaps.
        using var widenedIcon = Widen(scaledIcon, MaxFilledGapRadius);
        var distanceToWidenedIcon = CreateDistanceFunction(widenedIcon);
        float DistanceToPlateOutline(Vector3 p) => distanceToWidenedIcon(p) + MaxFilledGapRadius / PixelsPerUnit;

        return new Sculpture(name, meshCellSize: 0.0125f)
        {
            MaxTriangleSideAtColorBorders = 0.006f, ShadowedBy = Solids.Nothing,
        }
            .Add(bone, plateColor, p =>
                DistanceToExtrusion(DistanceToPlateOutline(p), p.Z, halfDepth: depth * 0.55f, rounding: 0.03f))
            .Add(bone, iconColor, p =>
            {
                var distance = distanceToIcon(p);
                if (distance > 0)
                    return MathF.Sqrt(distance * distance
                        + MathF.Pow(MathF.Max(0, MathF.Abs(p.Z) - depth * 0.6f), 2));
                var bulge = MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(1 - MathF.Min(1, -distance / 0.12f), 2)));
                var halfDepth = depth * (0.6f + 0.7f * bulge);
                return (MathF.Abs(p.Z) - halfDepth) * 0.6f;
            });
    }

    static SKPath Widen(SKPath shape, float distance)
    {
        using var pen = new SKPaint
        {
            Style = SKPaintStyle.StrokeAndFill, StrokeWidth = distance * 2, StrokeJoin = SKStrokeJoin.Round,
        };
        using var builder = new SKPathBuilder();
        pen.GetFillPath(shape, builder);
        return builder.Detach();
    }

    static float DistanceToExtrusion(float distanceToOutline, float z, float halfDepth, float rounding)
    {
        var offsetFromRoundingCenter =
            new Vector2(distanceToOutline + rounding, MathF.Abs(z) - halfDepth + rounding);
        return Vector2.Max(offsetFromRoundingCenter, Vector2.Zero).Length()
            + MathF.Min(MathF.Max(offsetFromRoundingCenter.X, offsetFromRoundingCenter.Y), 0) - rounding;
    }

    static DistanceFunction CreateDistanceFunction(SKPath shape)
    {
        const int fieldSize = PixelsPerUnit + 64;
        var distanceField = DistanceField.Measure(
            shape, SKRectI.Create(-fieldSize / 2, -fieldSize / 2, fieldSize, fieldSize), MaxDistanceInPixels);
        return p =>
        {
            var pixel = new Vector2(p.X, -p.Y) * PixelsPerUnit + new Vector2(fieldSize / 2f - 0.5f);
            var clamped = Vector2.Clamp(pixel, Vector2.Zero, new Vector2(fieldSize - 1.01f));
            var (x, y) = ((int)clamped.X, (int)clamped.Y);
            var (fractionX, fractionY, index) = (clamped.X - x, clamped.Y - y, y * fieldSize + x);
            var upper = float.Lerp(distanceField[index], distanceField[index + 1], fractionX);
            var lower = float.Lerp(distanceField[index + fieldSize], distanceField[index + fieldSize + 1], fractionX);
            var encodedDistance = float.Lerp(upper, lower, fractionY);
            var distanceInPixels =
                (1 - encodedDistance / 127.5f) * MaxDistanceInPixels + Vector2.Distance(pixel, clamped);
            return distanceInPixels / PixelsPerUnit;
        };
    }
}
