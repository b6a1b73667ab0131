using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>Artwork that only one screen needs.</summary>
/// <param name="Draw">The delegate must not capture variables, so that widgets can share one picture.</param>
/// <param name="DrawingOverhang">
/// How far the drawing extends beyond its rectangle at the left, bottom, right and top.
/// </param>
sealed record CustomArtwork(Action<SKCanvas, SKRect> Draw, Vector4 DrawingOverhang = default) : Artwork
{
    // A transparent border keeps the edges smooth when the picture is rotated.
    public override Vector4 Overhang => DrawingOverhang + new Vector4(2);

    public override void Paint(SKCanvas canvas, SKRect area) => Draw(canvas, area);
}
