using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Describes a picture that a <see cref="Painting"/> shows. It is painted for the exact size of the painting. Equal
/// artworks share one picture, so a derived record must contain everything that influences the picture.
/// </summary>
public abstract record Artwork
{
    /// <summary>
    /// How far the picture extends beyond its rectangle at the left, bottom, right and top, for example for a shadow.
    /// </summary>
    public virtual Vector4 Overhang => default;

    /// <summary>Paints the picture in canvas units, with y pointing down. Called on several threads at once.</summary>
    public abstract void Paint(SKCanvas canvas, SKRect area);
}
