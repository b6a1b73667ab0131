/*
 * Paints a sign into a bitmap at the canvas's current scale on first use, and copies that bitmap
 * on later calls.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Signs that stand on many cards, painted once for each fineness and then copied.</summary>
static class Stamps
{
    /// <summary>
    /// The size and the paint action are not part of the key, so a name must come with the same
    /// ones in all calls.
    /// </summary>
    static readonly ConcurrentDictionary<(string Name, float Scale), SKBitmap> Painted = [];

    /// <summary>Stamps a square whose middle is at that point.</summary>
    public static void Draw(SKCanvas canvas, string name, SKPoint center, float size, Action<SKCanvas, SKPoint> paint)
    {
        var pose = canvas.TotalMatrix;
        var stamp = Painted.GetOrAdd((name, pose.ScaleX), key =>
        {
            var side = (int)MathF.Ceiling(size * key.Scale);
            var bitmap = new SKBitmap(new SKImageInfo(side, side, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            using var painter = new SKCanvas(bitmap);
            painter.Clear();
            painter.Scale(key.Scale);
            paint(painter, new(side / key.Scale / 2, side / key.Scale / 2));
            return bitmap;
        });
        var place = pose.MapPoint(center);
        using var restored = new SKAutoCanvasRestore(canvas);
        // The stamp already has the canvas's scale, which must not apply twice. The centre was
        // therefore mapped to pixels before this reset, and autorestore brings the matrix back.
        canvas.ResetMatrix();
        canvas.DrawBitmap(stamp, MathF.Round(place.X - stamp.Width / 2f), MathF.Round(place.Y - stamp.Height / 2f),
            default(SKSamplingOptions));
    }
}
