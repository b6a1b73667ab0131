using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Create each sprite only once, because its pixels stay in memory until the window closes. Use a
/// <see cref="RawImage"/> for temporary pictures.
/// </summary>
public sealed class Sprite(float width, float height, Action<SKCanvas> paint)
{
    readonly AtlasRegion?[] regionsByDensity = new AtlasRegion?[3];

    /// <summary>
    /// The width of the edge that is not shown. The outermost pixels of a stretched sprite would mix with the
    /// neighbouring pictures in the atlas.
    /// </summary>
    int hiddenEdgeWidth;

    public static Sprite White { get; } = new(4, 4, canvas => canvas.Clear(SKColors.White)) { hiddenEdgeWidth = 1 };

    public Vector2 Size { get; } = new(width, height);

    /// <summary>The widths of the left, bottom, right and top edge, which are never stretched.</summary>
    public Vector4 Border { get; init; }

    /// <summary>
    /// How far the sprite extends beyond the rectangle of its <see cref="Image"/> at the left, bottom, right and top.
    /// </summary>
    public Vector4 Overhang { get; init; }

    internal AtlasRegion GetOrPaintRegion(float pixelsPerUnit)
    {
        var density = pixelsPerUnit <= 1.1f ? 1 : 2;
        lock (regionsByDensity)
            return regionsByDensity[density] is { Page.IsDiscarded: false } existingRegion ? existingRegion
                : (regionsByDensity[density] = PaintIntoAtlas(density)).Value;
    }

    AtlasRegion PaintIntoAtlas(int density)
    {
        var (pixelWidth, pixelHeight) = ((int)MathF.Ceiling(Size.X * density), (int)MathF.Ceiling(Size.Y * density));
        var region = Atlas.Add(SkiaPixels.Paint(pixelWidth, pixelHeight, canvas =>
        {
            canvas.Scale(density);
            paint(canvas);
        }));
        var margin = (region.LowerRight - region.UpperLeft) * hiddenEdgeWidth / Size;
        return region with { UpperLeft = region.UpperLeft + margin, LowerRight = region.LowerRight - margin };
    }
}
