using System.Collections.Concurrent;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Caches symbols that have the same size on all cards, one copy per resolution.</summary>
static class SymbolCache
{
    static readonly ConcurrentDictionary<(string Name, float Scale), SKBitmap> Bitmaps = [];

    public static void Draw(SKCanvas canvas, string name, SKPoint center, float size, Action<SKCanvas, SKPoint> paint)
    {
        var matrix = canvas.TotalMatrix;
        var bitmap = Bitmaps.GetOrAdd((name, matrix.ScaleX), key =>
        {
            var pixelSize = (int)MathF.Ceiling(size * key.Scale);
            var symbol = new SKBitmap(new SKImageInfo(pixelSize, pixelSize,
                SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            using var symbolCanvas = new SKCanvas(symbol);
            symbolCanvas.Clear();
            symbolCanvas.Scale(key.Scale);
            paint(symbolCanvas, new(pixelSize / key.Scale / 2, pixelSize / key.Scale / 2));
            return symbol;
        });
        var position = matrix.MapPoint(center);
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.ResetMatrix();
        canvas.DrawBitmap(bitmap, MathF.Round(position.X - bitmap.Width / 2f),
            MathF.Round(position.Y - bitmap.Height / 2f),
            default(SKSamplingOptions));
    }
}
