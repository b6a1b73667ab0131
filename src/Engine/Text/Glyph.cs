using Korvu.Engine.Canvases;
using SkiaSharp;

namespace Korvu.Engine.Text;

/// <summary>
/// The shape of one or more characters that are drawn together. When it is first needed, its picture is added to the
/// atlas, a large texture.
/// </summary>
public sealed class Glyph
{
    /// <summary>The font size of the pictures in the atlas, in pixels.</summary>
    internal const int StoredSize = 64;

    /// <summary>How far a <see cref="DistanceField"/> reaches on both sides of the outline, in pixels.</summary>
    internal const int DistanceRange = 10;

    internal const float DistanceRangeInEm = (float)DistanceRange / StoredSize;

    /// <summary>
    /// How much the value of a distance field, from 0 to 1, changes between two neighbouring texels.
    /// </summary>
    internal const float ChangePerTexel = 0.5f / DistanceRange;

    readonly SKRectI bounds;
    AtlasRegion? region;

    internal Glyph(SKPath shape)
    {
        Shape = shape;
        bounds = SKRectI.Ceiling(shape.TightBounds, outwards: true);
        bounds.Inflate(DistanceRange, DistanceRange);
        Min = new Vector2(bounds.Left, -bounds.Bottom) / StoredSize;
        Max = new Vector2(bounds.Right, -bounds.Top) / StoredSize;
    }

    /// <summary>
    /// The lower left corner of the glyph's picture, relative to the font size. The origin is on the baseline, where
    /// the glyph starts, and y points up.
    /// </summary>
    public Vector2 Min { get; }

    public Vector2 Max { get; }

    /// <summary>The outline of the glyph at the font size <see cref="StoredSize"/>. y points down.</summary>
    internal SKPath Shape { get; }

    /// <summary>The position of the glyph in the atlas. Only the window's thread may use it.</summary>
    internal AtlasRegion Region => region is { Page.IsDiscarded: false } existing
        ? existing : (region = AddToAtlas()).Value;

    AtlasRegion AddToAtlas()
    {
        var distances = DistanceField.Measure(Shape, bounds, DistanceRange);
        var picture = SkiaPixels.Empty(bounds.Width, bounds.Height);
        var pixels = picture.GetPixelSpan();
        for (var i = 0; i < distances.Length; i++)
            pixels[i * 4 + 3] = distances[i];
        return Atlas.Add(picture);
    }
}
