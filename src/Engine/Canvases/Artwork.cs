using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>
/// What a <see cref="Painting"/> shows, at whatever size it has. Equal ones of equal size share their pixels,
/// so describe each kind with a record that holds all that makes a difference.
/// </summary>
public abstract record Artwork
{
    /// <summary>
    /// How far the picture reaches beyond the rectangle, at the left, bottom, right and top: room for a shadow or a
    /// glow.
    /// </summary>
    public virtual Vector4 Overhang => default;

    /// <summary>Paints into the rectangle, in units of the canvas and y down. Any thread may be asked to.</summary>
    public abstract void Paint(SKCanvas canvas, SKRect area);
}
