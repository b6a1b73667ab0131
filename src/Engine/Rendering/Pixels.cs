using Raylib_cs;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>Converts pixels that Raylib has read from the graphics card.</summary>
static unsafe class Pixels
{
    /// <summary>Copies the pixels into a new picture, and frees the memory that Raylib reserved for them.</summary>
    public static SKBitmap MoveToBitmap(void* pixels, int width, int height, SKAlphaType alpha)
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
