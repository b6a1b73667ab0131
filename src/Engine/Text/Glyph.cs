using Korvu.Engine.Canvases;
using SkiaSharp;

namespace Korvu.Engine.Text;

/// <summary>
/// The shape of a cluster, which can consist of several letters and marks. Its picture is added to the atlas when it is
/// first drawn.
/// </summary>
public sealed class Glyph
{
    /// <summary>The font size of stored glyphs, and the range of their distance fields, in pixels.</summary>
    internal const int StoredSize = 64, DistanceRange = 10;

    /// <summary>The range of the distance fields, relative to the font size.</summary>
    internal const float DistanceRangeInEm = (float)DistanceRange / StoredSize;

    /// <summary>The change of the stored value from one texel to the next.</summary>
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
    /// The lower left corner of the glyph's picture, relative to the position of the text cursor and as a fraction of
    /// the font size. y points up.
    /// </summary>
    public Vector2 Min { get; }

    public Vector2 Max { get; }

    /// <summary>The outline of the glyph at the stored size. y points down.</summary>
    internal SKPath Shape { get; }

    /// <summary>The position of the glyph in the atlas. Only for the window's thread.</summary>
    internal AtlasRegion Region => region is { Page.IsDiscarded: false } known ? known : (region = Draw()).Value;

    AtlasRegion Draw()
    {
        var distances = DistanceField.Measure(Shape, bounds, DistanceRange);
        var picture = SkiaPixels.Empty(bounds.Width, bounds.Height);
        var pixels = picture.GetPixelSpan();
        for (var i = 0; i < distances.Length; i++)
            pixels[i * 4 + 3] = distances[i];
        return Atlas.Add(picture);
    }
}
