using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>
/// A picture that Skia paints when it is first shown, as fine as the screen needs it. Sizes count in units of the
/// canvas.
/// Make each once and share it, since the atlas never forgets one; pictures that come and go are textures in a
/// <see cref="RawImage"/>.
/// </summary>
public sealed class Sprite(float width, float height, Action<SKCanvas> paint)
{
    readonly AtlasRegion?[] regions = new AtlasRegion?[3];
    int inset;

    /// <summary>One white point: an image without a picture is a plain rectangle.</summary>
    public static Sprite White { get; } = new(4, 4, canvas => canvas.Clear(SKColors.White)) { inset = 1 };

    public Vector2 Size { get; } = new(width, height);

    /// <summary>The edges that keep their size when an image is stretched: left, bottom, right, top.</summary>
    public Vector4 Border { get; init; }

    /// <summary>
    /// How far the picture reaches beyond the image that shows it, on the same sides: room for a shadow or a glow.
    /// </summary>
    public Vector4 Overhang { get; init; }

    /// <summary>Where its pixels are, painted for a screen with this many pixels to a unit.</summary>
    internal AtlasRegion Region(float pixelsPerUnit)
    {
        var density = pixelsPerUnit <= 1.1f ? 1 : 2;
        lock (regions)
            return regions[density] is { Page.IsGone: false } known ? known : (regions[density] = Paint(density)).Value;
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
