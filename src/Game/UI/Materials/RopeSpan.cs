/*
 * Paints a rope across the middle of its area, level or upright.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

sealed record RopeSpan(float Thickness = 12, bool IsUpright = false) : Artwork
{
    public float Sag { get; init; }

    public override Vector4 Overhang => new(Thickness, Thickness + Sag, Thickness, Thickness);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var line = Skia.Path(path =>
        {
            path.MoveTo(IsUpright ? new(area.MidX, area.Top) : new(area.Left, area.MidY));
            // A quadratic curve gets only halfway to its control point, so doubling Sag makes the
            // rope hang exactly that far down.
            path.QuadTo(new(area.MidX, area.MidY + Sag * 2),
                IsUpright ? new(area.MidX, area.Bottom) : new SKPoint(area.Right, area.MidY));
        });
        canvas.DrawRope(line, Thickness);
    }
}
