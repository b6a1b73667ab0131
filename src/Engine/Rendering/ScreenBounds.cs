/*
 * Projects spheres onto a camera's picture and turns the rectangle around them into pixels. Each
 * AddSphere call widens min and max, which stay in picture coordinates from -1 to 1, and
 * ToPixelArea converts the result. The matrices are read once, so an instance fits one camera
 * pose.
 */
namespace Korvu.Engine.Rendering;

/// <summary>The smallest rectangle in a camera's picture that contains all added spheres.</summary>
struct ScreenBounds(Camera camera)
{
    readonly Matrix4x4 view = camera.View, projection = camera.Projection;
    /// <summary>
    /// The rectangle starts inside out, so the first sphere replaces both corners.
    /// </summary>
    Vector2 min = new(1), max = new(-1);

    public void AddSphere(Vector3 worldCenter, float radius)
    {
        var viewPosition = Vector3.Transform(worldCenter, view);
        var (left, right) = FindEdges(viewPosition.X, viewPosition.Z, radius, projection.M11);
        var (bottom, top) = FindEdges(viewPosition.Y, viewPosition.Z, radius, projection.M22);
        (min, max) = (Vector2.Min(min, new(left, bottom)), Vector2.Max(max, new(right, top)));
    }

    public readonly PixelArea ToPixelArea(int pictureWidth, int pictureHeight)
    {
        const int margin = 2;
        var pictureSize = new Vector2(pictureWidth, pictureHeight);
        var minPixel = (min + Vector2.One) / 2 * pictureSize;
        var maxPixel = (max + Vector2.One) / 2 * pictureSize;
        // The casts drop fractions, hence the extra pixel at the far edges: at width 100, -0.5 to
        // 0.5 becomes 23 to 78.
        return PixelArea.FromEdges(
            Math.Clamp((int)minPixel.X - margin, 0, pictureWidth),
            Math.Clamp((int)minPixel.Y - margin, 0, pictureHeight),
            Math.Clamp((int)maxPixel.X + margin + 1, 0, pictureWidth),
            Math.Clamp((int)maxPixel.Y + margin + 1, 0, pictureHeight));
    }

    /// <summary>Returns where a sphere begins and ends along one axis of the picture, from -1 to 1.</summary>
    readonly (float Start, float End) FindEdges(float position, float depth, float radius, float projectionScale)
    {
        if (camera.IsOrthographic)
            return (Clamp((position - radius) * projectionScale), Clamp((position + radius) * projectionScale));
        // A sphere that reaches the camera's plane has no usable tangents. Past this check, both
        // divisors below are positive.
        if (depth <= radius)
            return (-1, 1);
        // The edges are the lines through the camera that touch the sphere: position 0, depth 5
        // and radius 3 give length 4 and edges at ±0.75 before scaling.
        var tangentLength = MathF.Sqrt(position * position + depth * depth - radius * radius);
        return (
            Clamp((position * tangentLength - radius * depth) / (depth * tangentLength + radius * position)
                * projectionScale),
            Clamp((position * tangentLength + radius * depth) / (depth * tangentLength - radius * position)
                * projectionScale));

        static float Clamp(float value) => Math.Clamp(value, -1, 1);
    }
}
