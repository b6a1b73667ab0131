using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>
/// A picture that is painted into a shared texture, the atlas, when it is first shown. Sizes are in canvas units.
/// Create each sprite only once, because its pixels stay in the atlas. For temporary pictures use a texture in a
/// <see cref="RawImage"/>.
/// </summary>
public sealed class Sprite(float width, float height, Action<SKCanvas> paint)
{
    readonly AtlasRegion?[] regionsByDensity = new AtlasRegion?[3];

    /// <summary>
    /// The width of the edge that is not shown, because it mixes with neighbouring pictures in the atlas.
    /// </summary>
    int inset;

    /// <summary>A white area, for plain rectangles.</summary>
    public static Sprite White { get; } = new(4, 4, canvas => canvas.Clear(SKColors.White)) { inset = 1 };

    public Vector2 Size { get; } = new(width, height);

    /// <summary>
    /// The width of the edges that keep their size when the image is stretched: left, bottom, right and top.
    /// </summary>
    public Vector4 Border { get; init; }

    /// <summary>
    /// How far the picture extends beyond the rectangle of an <see cref="Image"/> at the left, bottom, right and top,
    /// for example for a shadow.
    /// </summary>
    public Vector4 Overhang { get; init; }

    /// <summary>Finds the picture in the atlas, and paints it first if it is missing.</summary>
    internal AtlasRegion GetRegion(float pixelsPerUnit)
    {
        var density = pixelsPerUnit <= 1.1f ? 1 : 2;
        lock (regionsByDensity)
            return regionsByDensity[density] is { Page.IsDiscarded: false } existingRegion ? existingRegion
                : (regionsByDensity[density] = Paint(density)).Value;
    }

    AtlasRegion Paint(int density)
    {
        var (pixelWidth, pixelHeight) = ((int)MathF.Ceiling(Size.X * density), (int)MathF.Ceiling(Size.Y * density));
        var region = Atlas.Add(SkiaPixels.Paint(pixelWidth, pixelHeight, canvas =>
        {
            canvas.Scale(density);
            paint(canvas);
        }));
        var margin = (region.LowerRight - region.UpperLeft) * inset / Size;
        return region with { UpperLeft = region.UpperLeft + margin, LowerRight = region.LowerRight - margin };
    }
}
