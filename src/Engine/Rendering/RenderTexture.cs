using Raylib_cs;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>A texture that cameras draw into. Its storage is made when first drawn into.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height)
{
    uint framebuffer;
    int session;
    bool isShown;
    PixelArea filled;
    readonly Vector2 made = new(width, height);
    (int Width, int Height) shown = (width, height);

    internal PixelArea Area => new(0, 0, Width, Height);

    /// <summary>Whether things drawn straight into it hide each other.</summary>
    internal bool HasDepth { get; init; }

    /// <summary>
    /// Whether it shows somebody alive on a canvas. Such pictures are as large as the image that shows them, and take
    /// turns: each frame draws one of them anew, and those that are still empty.
    /// </summary>
    public bool IsLive { get; init; }

    /// <summary>
    /// Whether its size counts in units of the canvas that shows it, so that a small screen has fewer pixels to draw.
    /// </summary>
    public bool IsInUnits { get; init; }

    /// <summary>
    /// Whether it would be drawn for nobody: its first picture is there, and no image has shown it since the last one.
    /// </summary>
    internal bool IsIdle => IsInUnits && DrawnIn > 0 && !isShown;

    /// <summary>The drawing in which a camera drew into it last.</summary>
    internal int DrawnIn { get; private set; }

    public override long Bytes => framebuffer == 0 ? 0 : base.Bytes;

    /// <summary>Copies what was drawn.</summary>
    public unsafe SKBitmap Read()
    {
        var source = Use();
        if (source == 0)
            throw new InvalidOperationException($"Nothing has been drawn into '{Name}'.");
        return Pixels.Take(Rlgl.ReadTexturePixels(source, Width, Height, PixelFormat.UncompressedR8G8B8A8), Width,
            Height, SKAlphaType.Premul);
    }

    /// <summary>An image shows it in this size. It keeps its last picture until the next one is drawn.</summary>
    internal void ShowIn(Vector2 size, float pixelsPerUnit)
    {
        if (!IsLive && !IsInUnits)
            return;
        isShown = true;
        var pixels = IsLive ? size * pixelsPerUnit : made * MathF.Min(1, pixelsPerUnit);
        shown = (Math.Max(1, (int)MathF.Round(pixels.X)), Math.Max(1, (int)MathF.Round(pixels.Y)));
    }

    /// <summary>A camera is about to draw into it.</summary>
    internal void Begin(int drawing)
    {
        (DrawnIn, isShown) = (drawing, false);
        if (shown == (Width, Height))
            return;
        Free();
        (Width, Height) = shown;
    }

    /// <summary>Tells which part to draw anew where only this one will have something in it.</summary>
    internal PixelArea Renew(in PixelArea next)
    {
        PrepareStorage();
        var before = filled;
        filled = next;
        return next.Join(before);
    }

    /// <summary>Takes over the part that was drawn there.</summary>
    internal void CopyFrom(SampleBuffer drawn, bool withDepth = false)
    {
        PrepareStorage();
        drawn.CopyTo(framebuffer, withDepth ? Gl.ColorBufferBit | Gl.DepthBufferBit : Gl.ColorBufferBit);
    }

    /// <summary>Shows the part there to draw on.</summary>
    internal void CopyTo(SampleBuffer drawn) => drawn.TakeFrom(framebuffer);

    /// <summary>Takes over another one of the same size, with its depth.</summary>
    internal void CopyFrom(RenderTexture drawn)
    {
        PrepareStorage();
        Gl.Copy(drawn.framebuffer, framebuffer, Width, Height, Gl.ColorBufferBit | Gl.DepthBufferBit);
    }

    /// <summary>Shows it on the screen as it is.</summary>
    internal void CopyToScreen() => Gl.Copy(framebuffer, 0, Width, Height, Gl.ColorBufferBit);

    /// <summary>Takes over what stands on the screen, in its own size.</summary>
    internal void TakeScreen(Screen screen)
    {
        PrepareStorage();
        Gl.Resample(0, screen.Width, screen.Height, framebuffer, Width, Height);
    }

    /// <summary>Takes over another one in its own size.</summary>
    internal void Resample(RenderTexture drawn)
    {
        PrepareStorage();
        Gl.Resample(drawn.framebuffer, drawn.Width, drawn.Height, framebuffer, Width, Height);
    }

    /// <summary>Draws straight into it from now on, with one sample a pixel.</summary>
    internal void DrawInto()
    {
        PrepareStorage();
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    private protected override void Free()
    {
        base.Free();
        if (framebuffer == 0)
            return;
        Gpu.Free(session, framebuffer, Rlgl.UnloadFramebuffer);
        framebuffer = 0;
    }

    unsafe void PrepareStorage()
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (framebuffer != 0 && session == Gpu.Session)
            return;
        (session, filled) = (Gpu.Session, Area);
        framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(framebuffer, Reserve(), FramebufferAttachType.ColorChannel0,
            FramebufferAttachTextureType.Texture2D, 0);
        if (HasDepth)
            Rlgl.FramebufferAttach(framebuffer, Gl.MakeRenderbuffer(0, Gl.Depth24, Width, Height),
                FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(framebuffer))
            throw new InvalidOperationException($"The graphics card refuses the texture '{Name}' of {Width} x {Height}.");
    }
}
