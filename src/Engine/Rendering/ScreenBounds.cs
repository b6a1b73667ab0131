namespace Korvu.Engine.Rendering;

/// <summary>The smallest rectangle on the screen that contains all added objects.</summary>
struct ScreenBounds(Camera camera)
{
    readonly Matrix4x4 view = camera.View, projection = camera.Projection;
    Vector2 low = new(1), high = new(-1);

    /// <summary>Adds a sphere in world coordinates.</summary>
    public void Add(Vector3 center, float radius)
    {
        var inView = Vector3.Transform(center, view);
        var (left, right) = Edges(inView.X, inView.Z, radius, projection.M11);
        var (bottom, top) = Edges(inView.Y, inView.Z, radius, projection.M22);
        (low, high) = (Vector2.Min(low, new(left, bottom)), Vector2.Max(high, new(right, top)));
    }

    /// <summary>The rectangle in pixels, with a small margin.</summary>
    public readonly PixelArea ToPixels(int width, int height)
    {
        const int margin = 2;
        var size = new Vector2(width, height);
        var (from, to) = ((low + Vector2.One) / 2 * size, (high + Vector2.One) / 2 * size);
        return PixelArea.Between(
            Math.Clamp((int)from.X - margin, 0, width), Math.Clamp((int)from.Y - margin, 0, height),
            Math.Clamp((int)to.X + margin + 1, 0, width), Math.Clamp((int)to.Y + margin + 1, 0, height));
    }

    /// <summary>The positions of the sphere's edges in the view, from -1 to 1.</summary>
    readonly (float, float) Edges(float across, float depth, float radius, float scale)
    {
        if (camera.Orthographic)
            return (Clamp((across - radius) * scale), Clamp((across + radius) * scale));
        if (depth <= radius)
            return (-1, 1);
        var tangent = MathF.Sqrt(across * across + depth * depth - radius * radius);
        return (Clamp((across * tangent - radius * depth) / (depth * tangent + radius * across) * scale),
            Clamp((across * tangent + radius * depth) / (depth * tangent - radius * across) * scale));

        static float Clamp(float value) => Math.Clamp(value, -1, 1);
    }
}
