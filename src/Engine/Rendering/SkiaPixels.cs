using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>Paints with Skia for the graphics card.</summary>
static class SkiaPixels
{
    /// <summary>Four bytes a pixel: red, green, blue and opacity, by which the others are multiplied.</summary>
    public static unsafe byte[] Paint(int width, int height, Action<SKCanvas> paint)
    {
        // In the order of colours that Skia was built for it draws many times faster.
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            paint(canvas);
        }
        var format = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = GC.AllocateUninitializedArray<byte>(format.BytesSize);
        using var painted = bitmap.PeekPixels();
        fixed (byte* target = pixels)
            painted.ReadPixels(format, (nint)target, format.RowBytes);
        return pixels;
    }
}
