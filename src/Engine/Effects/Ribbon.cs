/*
 * Joins neighbouring points with quads, in one pass that carries the previous point's two corners
 * along so that adjacent quads share an edge. The ribbon's width runs across both its course and
 * the direction to the viewer, or the fixed facing direction if one is given. Quads with two fully
 * transparent ends are skipped.
 */
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>Draws a ribbon through a list of points.</summary>
static class Ribbon
{
    public static void Add(QuadBatcher quads, Material material, ReadOnlySpan<RibbonPoint> points,
        in ViewDirections view, Vector3? facingDirection = null, float glow = 0)
    {
        var (previousPoint, previousLeft, previousRight) = (default(RibbonPoint), Vector3.Zero, Vector3.Zero);
        var sideDirection = view.Right;
        for (var i = 0; i < points.Length; i++)
        {
            var point = points[i];
            // Spans both neighbours, so a bend is shared evenly. The clamped indices leave an end
            // point with its single neighbour.
            var along = points[Math.Min(i + 1, points.Length - 1)].Position - points[Math.Max(i - 1, 0)].Position;
            var across = Vector3.Cross(facingDirection ?? view.GetDirectionToCamera(point.Position), along);
            // Coinciding points, or a ribbon running straight at the viewer, have no usable cross
            // product, so the last side direction stays.
            if (across.LengthSquared() > 1e-12f)
                sideDirection = Vector3.Normalize(across);
            var (left, right) =
                (point.Position - sideDirection * point.Width / 2, point.Position + sideDirection * point.Width / 2);
            if (i > 0 && (previousPoint.Color.A > 0 || point.Color.A > 0))
                quads.Add(material,
                [
                    new ShapeCorner(previousLeft, previousPoint.UvLeft, previousPoint.Color),
                    new ShapeCorner(left, point.UvLeft, point.Color),
                    new ShapeCorner(right, point.UvRight, point.Color),
                    new ShapeCorner(previousRight, previousPoint.UvRight, previousPoint.Color),
                ], glyphShaderValues: default, glow);
            (previousPoint, previousLeft, previousRight) = (point, left, right);
        }
    }
}
