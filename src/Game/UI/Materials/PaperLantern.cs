/*
 * Paints a lantern, centred and as large as fits.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

sealed record PaperLantern(Color Color, string Icon = "") : Artwork
{
    public override Vector4 Overhang => new(80, 90, 80, 80);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        const float heightPerWidth = 1.12f;
        // An area of 100 by 84 gives min(100, 75) = 75.
        var width = MathF.Min(area.Width, area.Height / heightPerWidth);
        canvas.DrawLantern(area.MidX, area.MidY, width, Color.ToSkia(), Icon);
    }
}
