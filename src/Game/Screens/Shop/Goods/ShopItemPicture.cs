/*
 * Fits a picture drawn in its own units into any area. Paint scales and moves the canvas, then
 * calls the subclass's DrawPicture, which can thus ignore the real size. DrawSparkle is a helper
 * for the subclasses.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

abstract record ShopItemPicture : Artwork
{
    public override Vector4 Overhang => new(30);

    protected abstract SKSize PictureSize { get; }

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // The smaller ratio keeps the proportions: 250 x 408 in an area of 500 x 408 gives 1, not
        // 2. Spare room falls to both sides or above, as the picture stands on the lower edge.
        var scale = MathF.Min(area.Width / PictureSize.Width, area.Height / PictureSize.Height);
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(area.MidX, area.Bottom);
        canvas.Scale(scale);
        DrawPicture(canvas);
    }

    /// <summary>Draws the picture with the middle of its lower edge at (0, 0).</summary>
    protected abstract void DrawPicture(SKCanvas canvas);

    protected static void DrawSparkle(SKCanvas canvas, float x, float y, float radius)
    {
        canvas.DrawGlow(x, y, radius * 1.5f, Skia.Hex("#FFFBE0"), strength: 0.6f);
        using var star = Skia.Path(path =>
        {
            path.MoveTo(x, y - radius);
            // Each curve bends towards the centre, which makes four thin points; the last one
            // returns to the top.
            foreach (var (offsetX, offsetY) in (ReadOnlySpan<(float, float)>)
                [(radius, 0), (0, radius), (-radius, 0), (0, -radius)])
                path.QuadTo(Skia.Point(x, y), Skia.Point(x + offsetX, y + offsetY));
            path.Close();
        });
        canvas.Fill(star, Skia.Hex("#FFFBE0"));
    }
}
