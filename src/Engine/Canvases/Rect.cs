/*
 * Holds a rectangle as two corners, with the hit test, intersection and inset arithmetic for it.
 */
namespace Korvu.Engine.Canvases;

/// <summary>An axis-aligned rectangle. The y axis points up.</summary>
public readonly record struct Rect(Vector2 Min, Vector2 Max)
{
    public Rect(float x, float y, float width, float height)
        : this(new Vector2(x, y), new Vector2(x + width, y + height)) { }

    public Vector2 Size => Max - Min;

    public Vector2 Center => (Min + Max) / 2;

    public float Width => Max.X - Min.X;

    public float Height => Max.Y - Min.Y;

    /// <summary>
    /// The left and lower edges belong to the rectangle but the right and upper ones do not, so
    /// adjoining rectangles never share a point.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= Min.X && point.X < Max.X && point.Y >= Min.Y && point.Y < Max.Y;

    public bool Overlaps(Rect other) => Intersect(other) is { Width: > 0, Height: > 0 };

    /// <summary>Returns an empty rectangle if the two rectangles do not overlap.</summary>
    public Rect Intersect(Rect other)
    {
        var min = Vector2.Max(Min, other.Min);
        // Raising the upper corner to at least min keeps the size from becoming negative.
        return new Rect(min, Vector2.Max(min, Vector2.Min(Max, other.Max)));
    }

    /// <summary>
    /// Negative values enlarge the rectangle.
    /// </summary>
    public Rect Shrink(float left, float bottom, float right, float top) =>
        new(Min + new Vector2(left, bottom), Max - new Vector2(right, top));

    public Vector2 PointAt(Vector2 fraction) => Min + Size * fraction;
}
