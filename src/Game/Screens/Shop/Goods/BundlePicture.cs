/*
 * Draws up to five card packs standing in a wooden crate with a ribbon and bow. DrawPicture paints
 * each distinct pack type once into a bitmap through PackPicture, then stamps those bitmaps at
 * tilted positions. Boards, posts, ribbon and bow follow in that order, so the crate hides the
 * lower edges of the packs and the bow lies on top of everything.
 */
using SkiaSharp;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Shop;

/// <summary>A crate with card packs, tied with a ribbon.</summary>
/// <param name="Packs">At most five, from the back to the front.</param>
sealed record BundlePicture(params CardPackType[] Packs) : ShopItemPicture
{
    /// <summary>
    /// PackBitmapMargin is in the pack's own units, before PackScale. It leaves room around the
    /// pack for its shadow and sparkles.
    /// </summary>
    const float CrateWidth = 292, PackScale = 0.72f, PackBitmapMargin = 30;

    // (X, Y) is the middle of the pack's lower edge, measured from the middle of the crate's lower edge.
    static readonly (float X, float Y, float Angle)[] packPositions = [(-50, -170, -8), (54, -172, 9), (-84, -112, -17),
        (84, -112, 17), (0, -122, 0)];

    protected override SKSize PictureSize => new(390, 560);

    protected override void DrawPicture(SKCanvas canvas)
    {
        // Reads the scale already on the canvas so that the bitmaps get their final pixel size.
        // This relies on the canvas not being rotated, since ScaleX alone would then be too small.
        var canvasScale = canvas.TotalMatrix.ScaleX;
        var bitmapScale = canvasScale * PackScale;
        var bitmaps = Packs.Distinct().ToDictionary(static type => type, type => PaintPack(type, bitmapScale));
        // Takes the last positions, so small bundles fill the front row: three packs get (-84,
        // -112), (84, -112) and (0, -122). More than five packs make the range throw.
        foreach (var (type, (x, y, angle)) in Packs.Zip(packPositions[^Packs.Length..]))
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            var bitmap = bitmaps[type];
            canvas.Translate(x, y);
            canvas.RotateDegrees(angle);
            // The bitmap already has its final size.
            canvas.Scale(1 / canvasScale);
            // Puts the pack's lower middle, not the bitmap's, at the origin, which is also the
            // point that the rotation turns around.
            canvas.DrawBitmap(bitmap, -bitmap.Width / 2f, -bitmap.Height + PackBitmapMargin * bitmapScale,
                new SKSamplingOptions(SKFilterMode.Linear));
        }
        // Waits until the loop is over because packs of the same type share one bitmap.
        foreach (var bitmap in bitmaps.Values)
            bitmap.Dispose();
        for (var i = 0; i < 3; i++)
        {
            // The boards start at -186, -124 and -62 and are 58 high, which leaves gaps of 4. Only
            // the lowest one casts a shadow.
            using var board = Skia.RoundRect(Skia.Rect(-CrateWidth / 2, -186 + i * 62, CrateWidth, 58), 8);
            canvas.DrawWood(board, Skia.Hex("#D98A4A"), outlineWidth: 6, shadowSize: i == 2 ? 16 : 0);
        }
        foreach (var x in (ReadOnlySpan<float>)[-CrateWidth / 2 + 6, CrateWidth / 2 - 38])
        {
            using var post = Skia.RoundRect(Skia.Rect(x, -192, 32, 192), 8);
            canvas.DrawWood(post, Skia.Hex("#B8683A"), upright: true);
            // One rivet for each board, within a unit of the board's middle.
            foreach (var y in (ReadOnlySpan<float>)[-158, -96, -34])
                canvas.DrawRivet(x + 16, y, radius: 6);
        }
        var ribbonColor = Skia.Hex("#E8405A");
        using (var ribbon = Skia.RoundRect(Skia.Rect(-CrateWidth / 2 - 6, -122, CrateWidth + 12, 52), 12))
            canvas.DrawCloth(ribbon, ribbonColor, foldCount: 5, shadowSize: 8);
        PaintBow(canvas, y: -98, ribbonColor);
    }

    static SKBitmap PaintPack(CardPackType type, float bitmapScale)
    {
        var bitmap = new SKBitmap((int)MathF.Ceiling(310 * bitmapScale),
            (int)MathF.Ceiling(450 * bitmapScale));
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(bitmapScale);
        // The area has exactly the PictureSize of a PackPicture, so the pack is painted at scale
        // 1. It ends at 12 + 408 = 420 of 450, which leaves the margin of 30 below that
        // DrawPicture takes off again.
        new PackPicture(type).Paint(canvas, SKRect.Create(PackBitmapMargin, 12, 250, 408));
        return bitmap;
    }

    static void PaintBow(SKCanvas canvas, float y, SKColor color)
    {
        // The sign mirrors one set of points, giving a left and a right half.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            using (var tail = Skia.Polygon(Skia.Point(side * 4, y), Skia.Point(side * 24, y),
                Skia.Point(side * 52, y + 74),
                Skia.Point(side * 34, y + 66), Skia.Point(side * 20, y + 82)))
                canvas.DrawCloth(tail, color.Darken(0.08f), foldCount: 1, outlineWidth: 5, shadowSize: 6);
            using var loop = Skia.Path(path =>
            {
                path.MoveTo(0, y);
                path.CubicTo(Skia.Point(side * 20, y - 46), Skia.Point(side * 76, y - 44),
                    Skia.Point(side * 74, y - 4));
                path.CubicTo(Skia.Point(side * 74, y + 30), Skia.Point(side * 24, y + 26), Skia.Point(0, y));
                path.Close();
            });
            canvas.DrawCloth(loop, color, foldCount: 2, outlineWidth: 5, shadowSize: 6);
        }
        // Drawn last to cover the point (0, y) where both loops meet.
        using var knot = Skia.RoundRect(Skia.Rect(-18, y - 18, 36, 36), 12);
        canvas.DrawCloth(knot, color.Lighten(0.1f), foldCount: 1, outlineWidth: 5);
    }
}
