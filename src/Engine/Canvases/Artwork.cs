using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>
/// A picture that a <see cref="Painting"/> paints for its current size. Equal artworks of the same size share their
/// pixels, so each kind should be a record that contains everything that influences the picture.
/// </summary>
public abstract record Artwork
{
    /// <summary>
    /// How far the picture extends beyond its rectangle at the left, bottom, right and top, for example for a shadow.
    /// </summary>
    public virtual Vector4 Overhang => default;

    /// <summary>Paints the picture in canvas units, with y pointing down. Can be called on any thread.</summary>
    public abstract void Paint(SKCanvas canvas, SKRect area);
}
