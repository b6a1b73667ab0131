using Raylib_cs;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

static unsafe class Pixels
{
    /// <summary>Copies pixels whose memory was allocated by Raylib, and frees that memory.</summary>
    public static SKBitmap MoveToBitmap(void* pixels, int width, int height, SKAlphaType alpha)
    {
        try
        {
            var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, alpha));
            new ReadOnlySpan<byte>(pixels, bitmap.ByteCount).CopyTo(bitmap.GetPixelSpan());
            return bitmap;
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }
}
