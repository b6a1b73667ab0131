using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>Whatever a static lambda paints: for what only one screen has.</summary>
/// <param name="Margin">How far it reaches beyond its rectangle.</param>
sealed record Drawn(Action<SKCanvas, SKRect> Draw, Vector4 Margin = default) : Artwork
{
    // Where the picture is turned, its edges are smooth only if they lie within it.
    public override Vector4 Overhang => Margin + new Vector4(2);

    public override void Paint(SKCanvas canvas, SKRect area) => Draw(canvas, area);
}
