using Korvu.Engine.Storage;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>Paints and reads pictures with Skia, in the pixel format of the graphics card.</summary>
static class SkiaPixels
{
    /// <summary>
    /// Creates a transparent picture. Each pixel has four bytes (red, green, blue and alpha), and its colours are
    /// multiplied with alpha.
    /// </summary>
    public static SKBitmap Empty(int width, int height) => new(Format(width, height), SKBitmapAllocFlags.ZeroPixels);

    public static SKBitmap Paint(int width, int height, Action<SKCanvas> paint)
    {
        var pixels = Empty(width, height);
        // Skia draws many times faster in its native colour order.
        var nativeFormat = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using (var surface = SKSurface.Create(nativeFormat, pixels.GetPixels(), pixels.RowBytes))
            paint(surface.Canvas);
        if (nativeFormat.ColorType == SKColorType.Bgra8888)
            SKSwizzle.SwapRedBlue(pixels.GetPixels(), width * height);
        return pixels;
    }

    /// <summary>Paints a picture, or loads it if the cache contains it.</summary>
    public static SKBitmap Paint(string name, int width, int height, Action<SKCanvas> paint, FileCache? cache)
    {
        return cache is null ? Paint(width, height, paint)
            : cache.GetOrCreate($"{name} {width} x {height}", Load, () => Paint(width, height, paint),
                static (stream, pixels) => stream.Write(pixels.GetPixelSpan()));

        SKBitmap Load(Stream stream)
        {
            var pixels = Empty(width, height);
            stream.ReadExactly(pixels.GetPixelSpan());
            return pixels;
        }
    }

    /// <summary>Reads a picture file and optionally scales it down.</summary>
    public static SKBitmap Read(string file, float scale = 1)
    {
        using var codec = SKCodec.Create(file) ?? throw new AssetException(file, "is no picture");
        var size = codec.GetScaledDimensions(scale);
        var format = Format(size.Width, size.Height);
        return SKBitmap.Decode(codec, codec.Info.IsOpaque ? format.WithAlphaType(SKAlphaType.Opaque) : format)
            ?? throw new AssetException(file, "is no picture");
    }

    static SKImageInfo Format(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
}
