using Raylib_cs;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>Pixels that Raylib has read from the graphics card.</summary>
static unsafe class Pixels
{
    /// <summary>Copies the pixels into a picture and frees them.</summary>
    public static SKBitmap Take(void* pixels, int width, int height, SKAlphaType alpha)
    {
        try
        {
            var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, alpha));
            new ReadOnlySpan<byte>(pixels, picture.ByteCount).CopyTo(picture.GetPixelSpan());
            return picture;
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }
}
