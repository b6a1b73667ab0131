namespace Korvu.Engine.Rendering;

/// <summary>A rectangle in a picture, in pixels from the lower left corner of the picture.</summary>
readonly record struct PixelArea(int Left, int Bottom, int Width, int Height)
{
    public int Right => Left + Width;

    public int Top => Bottom + Height;

    public bool Overlaps(in PixelArea other) =>
        Left < other.Right && other.Left < Right && Bottom < other.Top && other.Bottom < Top;

    public PixelArea Union(in PixelArea other) =>
        FromEdges(Math.Min(Left, other.Left), Math.Min(Bottom, other.Bottom), Math.Max(Right, other.Right),
            Math.Max(Top, other.Top));

    public static PixelArea FromEdges(int left, int bottom, int right, int top) =>
        new(left, bottom, right - left, top - bottom);
}
