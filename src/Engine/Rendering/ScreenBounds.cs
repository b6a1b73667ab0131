namespace Korvu.Engine.Rendering;

/// <summary>The smallest rectangle on the screen that contains all added objects.</summary>
struct ScreenBounds(Camera camera)
{
    readonly Matrix4x4 view = camera.View, projection = camera.Projection;
    Vector2 low = new(1), high = new(-1);

    /// <summary>Adds a sphere in world coordinates.</summary>
    public void Add(Vector3 center, float radius)
    {
        var viewPosition = Vector3.Transform(center, view);
        var (left, right) = Edges(viewPosition.X, viewPosition.Z, radius, projection.M11);
        var (bottom, top) = Edges(viewPosition.Y, viewPosition.Z, radius, projection.M22);
        (low, high) = (Vector2.Min(low, new(left, bottom)), Vector2.Max(high, new(right, top)));
    }

    /// <summary>The rectangle in pixels, with a small margin.</summary>
    public readonly PixelArea ToPixels(int width, int height)
    {
        const int margin = 2;
        var size = new Vector2(width, height);
        var (from, to) = ((low + Vector2.One) / 2 * size, (high + Vector2.One) / 2 * size);
        return PixelArea.FromEdges(
            Math.Clamp((int)from.X - margin, 0, width), Math.Clamp((int)from.Y - margin, 0, height),
            Math.Clamp((int)to.X + margin + 1, 0, width), Math.Clamp((int)to.Y + margin + 1, 0, height));
    }

    /// <summary>The positions of a sphere's two edges along one axis of the view, from -1 to 1.</summary>
    readonly (float, float) Edges(float position, float depth, float radius, float scale)
    {
        if (camera.IsOrthographic)
            return (Clamp((position - radius) * scale), Clamp((position + radius) * scale));
        if (depth <= radius)
            return (-1, 1);
        var tangent = MathF.Sqrt(position * position + depth * depth - radius * radius);
        return (Clamp((position * tangent - radius * depth) / (depth * tangent + radius * position) * scale),
            Clamp((position * tangent + radius * depth) / (depth * tangent - radius * position) * scale));

        static float Clamp(float value) => Math.Clamp(value, -1, 1);
    }
}
