using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>A texture that cameras draw into. Its storage is made when first drawn into, and again after <see cref="ReleaseStorage"/>.</summary>
public sealed class RenderTexture : Texture
{
    // Drawn at twice its size and shown through the next smaller copy, which smooths edges as well as multisampling would.
    const int Scale = 2;

    uint frameBuffer;
    int session;

    public RenderTexture(string name, int width, int height) : base(name, width, height, Scale) { }

    public override long Bytes => frameBuffer == 0 ? 0 : base.Bytes + (long)PixelWidth * PixelHeight * 4;

    /// <summary>Gives the graphics memory back; the next drawing takes it anew.</summary>
    public void ReleaseStorage() => Free();

    /// <summary>Copies what was drawn, at the size that was asked for.</summary>
    public unsafe SKBitmap Read()
    {
        var source = Use();
        if (source == 0)
            throw new InvalidOperationException($"Nothing has been drawn into '{Name}'.");
        var pixels = Rlgl.ReadTexturePixels(source, PixelWidth, PixelHeight, PixelFormat.UncompressedR8G8B8A8);
        try
        {
            using var full = new SKBitmap();
            full.InstallPixels(new SKImageInfo(PixelWidth, PixelHeight, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)pixels);
            return full.Resize(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul),
                new SKSamplingOptions(SKFilterMode.Linear));
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }

    internal (int Width, int Height) PixelSize => (PixelWidth, PixelHeight);

    internal void BeginDrawing()
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (frameBuffer == 0 || session != Gpu.Session)
            MakeStorage();
        Rlgl.EnableFramebuffer(frameBuffer);
    }

    internal void EndDrawing()
    {
        Rlgl.DisableFramebuffer();
        MakeMipmaps();
    }

    private protected override void Free()
    {
        base.Free();
        if (frameBuffer == 0)
            return;
        // Unloading a frame buffer frees the depth buffer attached to it as well.
        Gpu.Free(session, frameBuffer, Rlgl.UnloadFramebuffer);
        frameBuffer = 0;
    }

    unsafe void MakeStorage()
    {
        session = Gpu.Session;
        frameBuffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(frameBuffer);
        var color = Rlgl.LoadTexture(null, PixelWidth, PixelHeight, PixelFormat.UncompressedR8G8B8A8, 1);
        Adopt(color);
        var depth = Rlgl.LoadTextureDepth(PixelWidth, PixelHeight, true);
        Rlgl.FramebufferAttach(frameBuffer, color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(frameBuffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(frameBuffer))
            throw new InvalidOperationException($"The graphics card refuses the texture '{Name}' of {Width} x {Height}.");
    }
}
