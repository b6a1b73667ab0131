using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>
/// The description of a picture. Equal artworks share one picture, so a derived record must contain everything that
/// influences the picture.
/// </summary>
public abstract record Artwork
{
    /// <summary>How far the picture extends beyond its area at the left, bottom, right and top.</summary>
    public virtual Vector4 Overhang => default;

    /// <summary>Called on several threads at once. Coordinates are in canvas units, with y pointing down.</summary>
    public abstract void Paint(SKCanvas canvas, SKRect area);
}
