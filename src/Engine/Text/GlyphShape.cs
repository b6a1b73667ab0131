using Korvu.Engine.Canvases;
using SkiaSharp;

namespace Korvu.Engine.Text;

/// <summary>The shape of one or more characters that are drawn together.</summary>
public sealed class GlyphShape
{
    /// <summary>Every glyph is drawn at this font size, and scaled for texts of other sizes.</summary>
    internal const int PixelsPerEm = 64;

    /// <summary>How far a <see cref="DistanceField"/> reaches on both sides of the outline, in pixels.</summary>
    internal const int DistanceReach = 10;

    internal const float DistanceReachInEm = (float)DistanceReach / PixelsPerEm;

    /// <summary>
    /// The largest difference between two neighbouring texels of a distance field, whose values go from 0 to 1.
    /// </summary>
    internal const float DistanceFieldChangePerTexel = 0.5f / DistanceReach;

    readonly SKRectI pictureBounds;
    AtlasRegion? region;

    internal GlyphShape(SKPath shape)
    {
        Shape = shape;
        pictureBounds = SKRectI.Ceiling(shape.TightBounds, outwards: true);
        pictureBounds.Inflate(DistanceReach, DistanceReach);
        Min = new Vector2(pictureBounds.Left, -pictureBounds.Bottom) / PixelsPerEm;
        Max = new Vector2(pictureBounds.Right, -pictureBounds.Top) / PixelsPerEm;
    }

    /// <summary>
    /// The lower left corner of the glyph's picture, relative to the font size. The origin is on the baseline, where
    /// the glyph starts, and y points up.
    /// </summary>
    public Vector2 Min { get; }

    public Vector2 Max { get; }

    /// <summary>The y axis of this path points down.</summary>
    internal SKPath Shape { get; }

    /// <summary>Only the window's thread may use this property.</summary>
    internal AtlasRegion Region => region is { Page.IsDiscarded: false } existing
        ? existing : (region = AddToAtlas()).Value;

    AtlasRegion AddToAtlas()
    {
        var distances = DistanceField.Measure(Shape, pictureBounds, DistanceReach);
        var picture = SkiaPixels.Empty(pictureBounds.Width, pictureBounds.Height);
        var pixels = picture.GetPixelSpan();
        for (var i = 0; i < distances.Length; i++)
            pixels[i * 4 + 3] = distances[i];
        return Atlas.Add(picture);
    }
}
