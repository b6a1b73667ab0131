/*
 * Provides bitmaps with red, green, blue and alpha bytes and premultiplied alpha. They come from
 * painting code, from a cache of earlier paintings or from picture files, and GetFormat keeps the
 * layout the same for all of them.
 */
using Korvu.Engine.Storage;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>Creates bitmaps in the pixel format of textures.</summary>
static class SkiaPixels
{
    public static SKBitmap Empty(int width, int height) =>
        new(GetFormat(width, height), SKBitmapAllocFlags.ZeroPixels);

    public static SKBitmap Paint(int width, int height, Action<SKCanvas> paint)
    {
        var bitmap = Empty(width, height);
        // Skia draws many times faster in its native colour order.
        var nativeFormat = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        // The surface paints directly into the bitmap's memory. It is disposed before the colours
        // are swapped, so that all drawing has arrived there.
        using (var surface = SKSurface.Create(nativeFormat, bitmap.GetPixels(), bitmap.RowBytes))
            paint(surface.Canvas);
        // On platforms where Skia's native order is blue first, the bytes must be swapped to match
        // the format that the bitmap declares.
        if (nativeFormat.ColorType == SKColorType.Bgra8888)
            SKSwizzle.SwapRedBlue(bitmap.GetPixels(), width * height);
        return bitmap;
    }

    public static SKBitmap PaintOrLoad(string name, int width, int height, Action<SKCanvas> paint, FileCache? cache)
    {
        // The key contains only the name and the size, so different paintings need different
        // names.
        return cache is null ? Paint(width, height, paint)
            : cache.GetOrCreate($"{name} {width} x {height}", Load, () => Paint(width, height, paint),
                static (stream, bitmap) => stream.Write(bitmap.GetPixelSpan()));

        SKBitmap Load(Stream stream)
        {
            var bitmap = Empty(width, height);
            // The cache holds bare pixels without a header, 4 bytes each: 64 x 32 needs 8192
            // bytes, and a shorter stream throws.
            stream.ReadExactly(bitmap.GetPixelSpan());
            return bitmap;
        }
    }

    public static SKBitmap Read(string file, float scale = 1)
    {
        using var codec = SKCodec.Create(file) ?? throw new AssetException(file, "is no picture");
        // The codec chooses a size that it can decode directly, which may differ from the
        // requested scale.
        var size = codec.GetScaledDimensions(scale);
        var format = GetFormat(size.Width, size.Height);
        return SKBitmap.Decode(codec, codec.Info.IsOpaque ? format.WithAlphaType(SKAlphaType.Opaque) : format)
            ?? throw new AssetException(file, "is no picture");
    }

    static SKImageInfo GetFormat(int width, int height) =>
        new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
}
