using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

abstract record ShopItemPicture : Artwork
{
    public override Vector4 Overhang => new(30);

    protected abstract SKSize UnscaledSize { get; }

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var scale = MathF.Min(area.Width / UnscaledSize.Width, area.Height / UnscaledSize.Height);
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(area.MidX, area.Bottom);
        canvas.Scale(scale);
        DrawUnscaled(canvas);
    }

    /// <summary>Draws the picture with the middle of its lower edge at (0, 0).</summary>
    protected abstract void DrawUnscaled(SKCanvas canvas);

    protected static void DrawSparkle(SKCanvas canvas, float x, float y, float radius)
    {
        canvas.DrawGlow(x, y, radius * 1.5f, Skia.Hex("#FFFBE0"), strength: 0.6f);
        using var star = Skia.Path(path =>
        {
            path.MoveTo(x, y - radius);
            foreach (var (offsetX, offsetY) in (ReadOnlySpan<(float, float)>)
                [(radius, 0), (0, radius), (-radius, 0), (0, -radius)])
                path.QuadTo(Skia.Point(x, y), Skia.Point(x + offsetX, y + offsetY));
            path.Close();
        });
        canvas.Fill(star, Skia.Hex("#FFFBE0"));
    }
}
