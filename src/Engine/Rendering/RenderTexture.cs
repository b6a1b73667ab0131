using Raylib_cs;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>A texture that cameras can draw into. Its memory is allocated when it is first used.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height)
{
    uint framebuffer;
    int gpuSession;
    bool wasShownSinceUpdate;
    PixelArea filledArea;
    readonly Vector2 originalSize = new(width, height);
    (int Width, int Height) nextSize = (width, height);

    internal PixelArea Area => new(0, 0, Width, Height);

    internal bool HasDepthBuffer { get; init; }

    /// <summary>
    /// Whether the texture shows an animated model on a canvas. Such textures are updated in turns, one per frame.
    /// They have as many pixels as they fill on the screen.
    /// </summary>
    public bool IsAnimated { get; init; }

    /// <summary>Whether the size is in canvas units, so that the texture has fewer pixels on a small screen.</summary>
    public bool IsSizedInUnits { get; init; }

    /// <summary>Whether the next update can be skipped, because no canvas has shown the previous one.</summary>
    internal bool IsIdle => IsSizedInUnits && LastDrawnFrame > 0 && !wasShownSinceUpdate;

    /// <summary>The number of the frame in which a camera last drew into the texture.</summary>
    internal int LastDrawnFrame { get; private set; }

    public override long Bytes => framebuffer == 0 ? 0 : base.Bytes;

    /// <summary>Copies the current picture from the graphics card.</summary>
    public unsafe SKBitmap ReadPixels()
    {
        var source = GetUploadedId();
        if (source == 0)
            throw new InvalidOperationException($"Nothing has been drawn into '{Name}'.");
        var pixels = Rlgl.ReadTexturePixels(source, Width, Height, PixelFormat.UncompressedR8G8B8A8);
        return Pixels.MoveToBitmap(pixels, Width, Height, SKAlphaType.Premul);
    }

    /// <summary>
    /// Called when a canvas shows the texture in this size. The texture changes its own size when it is next updated.
    /// </summary>
    internal void SetShownSize(Vector2 size, float pixelsPerUnit)
    {
        if (!IsAnimated && !IsSizedInUnits)
            return;
        wasShownSinceUpdate = true;
        var pixels = IsAnimated ? size * pixelsPerUnit : originalSize * MathF.Min(1, pixelsPerUnit);
        nextSize = (Math.Max(1, (int)MathF.Round(pixels.X)), Math.Max(1, (int)MathF.Round(pixels.Y)));
    }

    /// <summary>
    /// Applies the size that the texture needs now. Must be called before a camera draws into the texture.
    /// </summary>
    internal void Begin(int frame)
    {
        (LastDrawnFrame, wasShownSinceUpdate) = (frame, false);
        if (nextSize == (Width, Height))
            return;
        Free();
        (Width, Height) = nextSize;
    }

    /// <summary>
    /// Sets the area that the next picture fills. Returns the area that has to be redrawn, which also includes the
    /// previous picture.
    /// </summary>
    internal PixelArea ReplaceContentArea(in PixelArea next)
    {
        PrepareStorage();
        var previous = filledArea;
        filledArea = next;
        return next.Union(previous);
    }

    /// <summary>Copies an area from a multisampled buffer.</summary>
    internal void CopyFrom(SampleBuffer source, bool withDepth = false)
    {
        PrepareStorage();
        source.CopyTo(framebuffer, withDepth ? Gl.ColorBufferBit | Gl.DepthBufferBit : Gl.ColorBufferBit);
    }

    /// <summary>Copies the content to a multisampled buffer, to continue drawing there.</summary>
    internal void CopyTo(SampleBuffer target) => target.CopyFrom(framebuffer);

    /// <summary>Copies another texture of the same size, including its depths.</summary>
    internal void CopyFrom(RenderTexture source)
    {
        PrepareStorage();
        Gl.Copy(source.framebuffer, framebuffer, Width, Height, Gl.ColorBufferBit | Gl.DepthBufferBit);
    }

    /// <summary>Copies the content to the screen.</summary>
    internal void CopyToScreen() => Gl.Copy(framebuffer, 0, Width, Height, Gl.ColorBufferBit);

    /// <summary>Fills the texture with a scaled copy of the screen.</summary>
    internal void CopyFromScreen(Screen screen)
    {
        PrepareStorage();
        Gl.Resample(0, screen.Width, screen.Height, framebuffer, Width, Height);
    }

    /// <summary>Fills the texture with a scaled copy of another one.</summary>
    internal void CopyScaledFrom(RenderTexture source)
    {
        PrepareStorage();
        Gl.Resample(source.framebuffer, source.Width, source.Height, framebuffer, Width, Height);
    }

    /// <summary>From now on, everything is drawn into this texture, without multisampling.</summary>
    internal void Activate()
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
        Gpu.FreeLater(gpuSession, framebuffer, Rlgl.UnloadFramebuffer);
        framebuffer = 0;
    }

    unsafe void PrepareStorage()
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (framebuffer != 0 && gpuSession == Gpu.SessionNumber)
            return;
        (gpuSession, filledArea) = (Gpu.SessionNumber, Area);
        framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(framebuffer, Allocate(), FramebufferAttachType.ColorChannel0,
            FramebufferAttachTextureType.Texture2D, 0);
        if (HasDepthBuffer)
            Rlgl.FramebufferAttach(framebuffer, Gl.CreateRenderbuffer(0, Gl.Depth24, Width, Height),
                FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(framebuffer))
            throw new InvalidOperationException(
                $"The graphics card refuses the texture '{Name}' of {Width} x {Height}.");
    }
}
