namespace Korvu.Engine.Rendering;

/// <summary>An area of a picture in pixels from its lower left corner.</summary>
readonly record struct PixelArea(int Left, int Low, int Width, int Height)
{
    public int Right => Left + Width;

    public int High => Low + Height;

    public bool Touches(in PixelArea other) =>
        Left < other.Right && other.Left < Right && Low < other.High && other.Low < High;

    public PixelArea Join(in PixelArea other) =>
        Between(Math.Min(Left, other.Left), Math.Min(Low, other.Low), Math.Max(Right, other.Right),
            Math.Max(High, other.High));

    public static PixelArea Between(int left, int low, int right, int high) => new(left, low, right - left, high - low);
}
