/*
 * Draws symbols from bitmaps that are painted once for each name and horizontal canvas scale, so
 * that repeated symbols cost only a copy.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

static class SymbolCache
{
    static readonly ConcurrentDictionary<(string Name, float Scale), SKBitmap> Bitmaps = [];

    /// <summary>
    /// Calls with the same name must pass the same <paramref name="size"/> and <paramref name="paint"/>.
    /// </summary>
    public static void Draw(SKCanvas canvas, string name, SKPoint center, float size, Action<SKCanvas, SKPoint> paint)
    {
        var matrix = canvas.TotalMatrix;
        var bitmap = Bitmaps.GetOrAdd((name, matrix.ScaleX), key =>
        {
            // Rounds up so that the edge is not cut off. A size of 33 at scale 1.5 gives 49.5, so
            // 50 pixels, and the centre passed to paint is 50 / 1.5 / 2 = 16.67 instead of 16.5.
            var pixelSize = (int)MathF.Ceiling(size * key.Scale);
            var newBitmap = new SKBitmap(new SKImageInfo(pixelSize, pixelSize,
                SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            using var symbolCanvas = new SKCanvas(newBitmap);
            symbolCanvas.Clear();
            symbolCanvas.Scale(key.Scale);
            paint(symbolCanvas, new(pixelSize / key.Scale / 2, pixelSize / key.Scale / 2));
            return newBitmap;
        });
        var pixelCenter = matrix.MapPoint(center);
        using var canvasRestore = new SKAutoCanvasRestore(canvas);
        // The centre is already in pixels here. Together with the rounding below, this puts each
        // bitmap pixel on exactly one canvas pixel, which keeps the symbol sharp.
        canvas.ResetMatrix();
        canvas.DrawBitmap(bitmap, MathF.Round(pixelCenter.X - bitmap.Width / 2f),
            MathF.Round(pixelCenter.Y - bitmap.Height / 2f),
            default(SKSamplingOptions));
    }
}
