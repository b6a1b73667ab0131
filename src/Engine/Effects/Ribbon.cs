using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>Draws a ribbon through a list of points.</summary>
static class Ribbon
{
    /// <param name="facing">The direction in which the ribbon faces. With null, it faces the camera.</param>
    public static void Add(QuadBatcher quads, Material material, ReadOnlySpan<RibbonPoint> points,
        in ViewDirections view, Vector3? facing = null, float glow = 0)
    {
        var (previous, left, right) = (default(RibbonPoint), Vector3.Zero, Vector3.Zero);
        var side = view.Right;
        for (var i = 0; i < points.Length; i++)
        {
            var point = points[i];
            var along = points[Math.Min(i + 1, points.Length - 1)].Position - points[Math.Max(i - 1, 0)].Position;
            var across = Vector3.Cross(facing ?? view.TowardsEye(point.Position), along);
            // Where the ribbon runs straight towards the camera, 'side' keeps its previous value.
            if (across.LengthSquared() > 1e-12f)
                side = Vector3.Normalize(across);
            var (newLeft, newRight) =
                (point.Position - side * point.Width / 2, point.Position + side * point.Width / 2);
            if (i > 0 && (previous.Color.A > 0 || point.Color.A > 0))
                quads.Add(material,
                [
                    new QuadCorner(left, previous.UvLeft, previous.Color),
                    new QuadCorner(newLeft, point.UvLeft, point.Color),
                    new QuadCorner(newRight, point.UvRight, point.Color),
                    new QuadCorner(right, previous.UvRight, previous.Color),
                ], default, glow);
            (previous, left, right) = (point, newLeft, newRight);
        }
    }
}
