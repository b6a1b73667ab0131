using Raylib_cs;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height)
{
    const uint ScreenFramebuffer = 0;

    uint framebufferId;

    /// <summary>The framebuffer can only be used while the window with this number is open.</summary>
    int framebufferWindowNumber;

    bool wasShownSinceLastDrawn;
    PixelArea contentArea;
    readonly Vector2 originalSize = new(width, height);
    (int Width, int Height) nextSize = (width, height);

    internal PixelArea Area => new(0, 0, Width, Height);

    internal bool HasDepthBuffer { get; init; }

    /// <summary>Textures with this property take turns: only one of them is redrawn in each frame.</summary>
    public bool IsRedrawnRoundRobin { get; init; }

    /// <summary>The texture has as many pixels as it covers on the screen.</summary>
    public bool MatchesSizeOnScreen { get; init; }

    /// <summary>
    /// The width and height in the constructor are in canvas units. The texture has one pixel per unit. If the screen
    /// has fewer pixels per unit, so has the texture.
    /// </summary>
    public bool UsesCanvasUnits { get; init; }

    // Textures without canvas units may be on 3D objects, which do not call OnShown.
    internal bool CanSkipDrawing => UsesCanvasUnits && LastDrawnFrameNumber > 0 && !wasShownSinceLastDrawn;

    internal int LastDrawnFrameNumber { get; private set; }

    public override long Bytes => framebufferId == 0 ? 0 : base.Bytes;

    public unsafe SKBitmap ReadPixels()
    {
        var textureId = GetTextureId();
        if (textureId == 0)
            throw new InvalidOperationException($"Nothing has been drawn into '{Name}'.");
        var pixels = Rlgl.ReadTexturePixels(textureId, Width, Height, PixelFormat.UncompressedR8G8B8A8);
        return Pixels.MoveToBitmap(pixels, Width, Height, SKAlphaType.Premul);
    }

    /// <summary>Determines how many pixels the texture has when a camera next draws into it.</summary>
    internal void OnShown(Vector2 sizeInUnits, float pixelsPerUnit)
    {
        wasShownSinceLastDrawn = true;
        var sizeInPixels = MatchesSizeOnScreen ? sizeInUnits * pixelsPerUnit
            : UsesCanvasUnits ? originalSize * MathF.Min(1, pixelsPerUnit)
            : originalSize;
        nextSize = (Math.Max(1, (int)MathF.Round(sizeInPixels.X)), Math.Max(1, (int)MathF.Round(sizeInPixels.Y)));
    }

    /// <summary>Must be called before a camera draws into the texture.</summary>
    internal void Begin(int frame)
    {
        (LastDrawnFrameNumber, wasShownSinceLastDrawn) = (frame, false);
        if (nextSize == (Width, Height))
            return;
        Free();
        (Width, Height) = nextSize;
    }

    /// <summary>
    /// Returns the area that must be redrawn. This area includes the previous content, which must be erased.
    /// </summary>
    internal PixelArea SetContentArea(in PixelArea nextContentArea)
    {
        EnsureFramebuffer();
        var previousContentArea = contentArea;
        contentArea = nextContentArea;
        return nextContentArea.Union(previousContentArea);
    }

    /// <summary>
    /// Copies only the tile that was drawn last. Large pictures are drawn and copied in several tiles.
    /// </summary>
    internal void CopyFrom(MultisampleBuffer source, bool withDepth = false)
    {
        EnsureFramebuffer();
        source.CopyCurrentTileTo(framebufferId, withDepth ? Gl.ColorBufferBit | Gl.DepthBufferBit : Gl.ColorBufferBit);
    }

    internal void CopyTo(MultisampleBuffer target) => target.CopyCurrentTileFrom(framebufferId);

    /// <summary>Both textures must have the same size.</summary>
    internal void CopyFrom(RenderTexture source)
    {
        EnsureFramebuffer();
        Gl.Copy(source.framebufferId, framebufferId, Width, Height, Gl.ColorBufferBit | Gl.DepthBufferBit);
    }

    internal void CopyToScreen() => Gl.Copy(framebufferId, ScreenFramebuffer, Width, Height, Gl.ColorBufferBit);

    internal void CopyScaledFromScreen(Screen screen)
    {
        EnsureFramebuffer();
        Gl.CopyColorsResized(ScreenFramebuffer, screen.Width, screen.Height, framebufferId, Width, Height);
    }

    internal void CopyScaledFrom(RenderTexture source)
    {
        EnsureFramebuffer();
        Gl.CopyColorsResized(source.framebufferId, source.Width, source.Height, framebufferId, Width, Height);
    }

    internal void UseAsTarget()
    {
        EnsureFramebuffer();
        Rlgl.EnableFramebuffer(framebufferId);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    private protected override void Free()
    {
        base.Free();
        if (framebufferId == 0)
            return;
        Gpu.FreeLater(framebufferWindowNumber, framebufferId, Rlgl.UnloadFramebuffer);
        framebufferId = 0;
    }

    unsafe void EnsureFramebuffer()
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (framebufferId != 0 && framebufferWindowNumber == Gpu.WindowNumber)
            return;
        // A new framebuffer has undefined pixels, so its whole area must be redrawn.
        (framebufferWindowNumber, contentArea) = (Gpu.WindowNumber, Area);
        framebufferId = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(framebufferId, CreateTextureId(), FramebufferAttachType.ColorChannel0,
            FramebufferAttachTextureType.Texture2D, 0);
        if (HasDepthBuffer)
            Rlgl.FramebufferAttach(framebufferId, Gl.CreateRenderbuffer(samplesPerPixel: 0, Gl.Depth24, Width, Height),
                FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(framebufferId))
            throw new InvalidOperationException(
                $"The graphics card refuses the texture '{Name}' of {Width} x {Height}.");
    }
}
