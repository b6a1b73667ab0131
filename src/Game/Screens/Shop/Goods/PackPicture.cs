/*
 * Draws a single card pack as a shop picture. It makes the toothed outline, casts its shadow and
 * leaves the print to the PackDesign for the type; foil packs get four sparkles on top.
 * BundlePicture paints its packs through this record as well.
 */
using SkiaSharp;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Shop;

sealed record PackPicture(CardPackType PackType) : ShopItemPicture
{
    const float Width = PackDesign.Width, Height = 352;

    /// <summary>
    /// Higher than the pack's 352 because the Korvu sticks out: with feet at -76 and a height of
    /// 316.8, it reaches -392.8.
    /// </summary>
    protected override SKSize PictureSize => new(250, 408);

    protected override void DrawPicture(SKCanvas canvas)
    {
        using var shape = CreateShape();
        canvas.DrawShadow(shape, size: 22, strength: 0.6f);
        PackDesign.ForPack(PackType).Draw(canvas, shape, Height);
        if (PackType == CardPackType.Foil)
            foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)
                [(-86, -250, 24), (92, -300, 30), (78, -120, 20), (-96, -90, 16)])
                DrawSparkle(canvas, x, y, radius);
    }

    static SKPath CreateShape() => Skia.Path(static path =>
    {
        const int toothCount = 13;
        const float toothWidth = Width / toothCount;
        path.MoveTo(-Width / 2, -Height);
        for (var i = 0; i < toothCount; i++)
        {
            // Each tooth is 206 / 13, about 15.8 units wide, and rises by 8. The lower edge uses
            // the same steps backwards, with points going 8 units into the pack.
            path.LineTo(-Width / 2 + (i + 0.5f) * toothWidth, -Height - 8);
            path.LineTo(-Width / 2 + (i + 1) * toothWidth, -Height);
        }
        // The control point lies 5 units inside, which draws the side in by 2.5 at half height.
        path.QuadTo(Skia.Point(Width / 2 - 5, -Height / 2), Skia.Point(Width / 2, 0));
        for (var i = toothCount; i > 0; i--)
        {
            path.LineTo(-Width / 2 + (i - 0.5f) * toothWidth, -8);
            path.LineTo(-Width / 2 + (i - 1) * toothWidth, 0);
        }
        path.QuadTo(Skia.Point(-Width / 2 + 5, -Height / 2), Skia.Point(-Width / 2, -Height));
        path.Close();
    });
}
