using Korvu.Engine.Canvases;
using SkiaSharp;

namespace Korvu.Engine.Text;

/// <summary>
/// One shaped cluster: a letter, or letters and marks that join into one sign. It goes into the atlas when it is first drawn on a canvas.
/// </summary>
public sealed class Glyph
{
    /// <summary>The type size at which glyphs are stored, and how far around the edge their distances reach, in pixels.</summary>
    internal const int StoredSize = 64, Reach = 10;

    /// <summary>How far from the edge the stored distances reach, in parts of the type size.</summary>
    internal const float ReachInEm = (float)Reach / StoredSize;

    /// <summary>How much a stored distance changes from one texel to the next.</summary>
    internal const float ChangePerTexel = 0.5f / Reach;

    readonly SKRectI bounds;
    AtlasRegion? region;

    internal Glyph(SKPath shape)
    {
        Shape = shape;
        bounds = SKRectI.Ceiling(shape.TightBounds, outwards: true);
        bounds.Inflate(Reach, Reach);
        Min = new Vector2(bounds.Left, -bounds.Bottom) / StoredSize;
        Max = new Vector2(bounds.Right, -bounds.Top) / StoredSize;
    }

    /// <summary>The corners of its picture in parts of the type size from the pen, y up.</summary>
    public Vector2 Min { get; }

    public Vector2 Max { get; }

    /// <summary>Its outline at the stored size from the pen, y down.</summary>
    internal SKPath Shape { get; }

    /// <summary>Where the atlas has it; only the window's thread may ask.</summary>
    internal AtlasRegion Region => region is { Page.IsGone: false } known ? known : (region = Draw()).Value;

    AtlasRegion Draw()
    {
        var distances = DistanceField.Measure(Shape, bounds, Reach);
        var picture = SkiaPixels.Empty(bounds.Width, bounds.Height);
        var pixels = picture.GetPixelSpan();
        for (var i = 0; i < distances.Length; i++)
            pixels[i * 4 + 3] = distances[i];
        return Atlas.Add(picture);
    }
}
