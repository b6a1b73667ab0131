using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>Paints with Skia for the graphics card. Pixels lie outside the collected heap, where they would stay long after their use.</summary>
static class SkiaPixels
{
    /// <summary>Room for a picture, clear at first. Four bytes a pixel: red, green, blue and opacity, by which the others are multiplied.</summary>
    public static SKBitmap Empty(int width, int height) => new(Format(width, height), SKBitmapAllocFlags.ZeroPixels);

    public static SKBitmap Paint(int width, int height, Action<SKCanvas> paint)
    {
        // In the order of colours that Skia was built for it draws many times faster.
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            paint(canvas);
        }
        var pixels = new SKBitmap(Format(width, height));
        using var painted = bitmap.PeekPixels();
        painted.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
        return pixels;
    }

    static SKImageInfo Format(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
}
