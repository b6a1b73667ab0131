/*
 * Draws an area of a larger target in tiles, using one multisampled framebuffer that is reused for
 * all of them. For each number, Begin selects the tile and directs drawing to the buffer; the
 * caller can then fetch the existing picture with CopyCurrentTileFrom, draw, and deliver the
 * result with CopyCurrentTileTo. The tile must be copied out before the next Begin, which reuses
 * the same pixels. The buffer is created at first use and grows when a tile does not fit.
 */
using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>A framebuffer with several samples per pixel, for smooth edges.</summary>
sealed unsafe class MultisampleBuffer : IDisposable
{
    const int SamplesPerPixel = 4, MaxTileWidth = 1280, MaxTileHeight = 720;

    uint framebufferId, colorBufferId, depthBufferId;
    /// <summary>
    /// In pixels of the target, whereas AreaInBuffer has the same size but starts at 0, 0.
    /// </summary>
    PixelArea currentTile;
    (int Width, int Height) allocatedSize;

    PixelArea AreaInBuffer => new(0, 0, currentTile.Width, currentTile.Height);

    /// <summary>Callers draw a large area in parts, numbered from 0, until the result is false.</summary>
    public bool Begin(int number, in PixelArea area, int targetWidth, int targetHeight)
    {
        // A width of 0 would make columnCount 0 and the division below fail.
        if (area.Width <= 0)
            return false;
        // An area of 3000 by 1000 has 3 columns. Number 4 is column 1 of row 1, so it starts 1280
        // to the right and 720 up and is cropped to a height of 280. Number 6 would start at 1440,
        // above the area, which ends the loop.
        var columnCount = (area.Width + MaxTileWidth - 1) / MaxTileWidth;
        var left = area.Left + number % columnCount * MaxTileWidth;
        var bottom = area.Bottom + number / columnCount * MaxTileHeight;
        if (bottom >= area.Top)
            return false;
        currentTile = PixelArea.FromEdges(left, bottom,
            Math.Min(left + MaxTileWidth, area.Right), Math.Min(bottom + MaxTileHeight, area.Top));
        if (currentTile.Width > allocatedSize.Width || currentTile.Height > allocatedSize.Height)
            Allocate();
        Activate();
        // The viewport keeps the size of the whole target but is shifted, so that the tile's lower
        // left corner lands at 0, 0 and callers need no other projection.
        Rlgl.Viewport(-left, -bottom, targetWidth, targetHeight);
        return true;
    }

    public void CopyCurrentTileFrom(uint source)
    {
        Rlgl.DisableScissorTest();
        Gl.Copy(source, currentTile, framebufferId, AreaInBuffer, Gl.ColorBufferBit | Gl.DepthBufferBit);
        // Switches the scissor test on again, so that drawing into the tile can continue.
        Activate();
    }

    public void CopyCurrentTileTo(uint target, int bufferMask)
    {
        Rlgl.DisableScissorTest();
        Gl.Copy(framebufferId, AreaInBuffer, target, currentTile, bufferMask);
    }

    public void Dispose()
    {
        if (framebufferId == 0)
            return;
        // Pointers can be taken directly to locals, but not to fields of a class.
        var (framebuffer, colorBuffer, depthBuffer) = (framebufferId, colorBufferId, depthBufferId);
        Gl.DeleteFramebuffers(1, &framebuffer);
        Gl.DeleteRenderbuffers(1, &colorBuffer);
        Gl.DeleteRenderbuffers(1, &depthBuffer);
    }

    void Activate()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, framebufferId);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, 0, currentTile.Width, currentTile.Height);
    }

    void Allocate()
    {
        const int sizeStep = 128;
        Dispose();
        var roundedWidth = (currentTile.Width + sizeStep - 1) / sizeStep * sizeStep;
        var roundedHeight = (currentTile.Height + sizeStep - 1) / sizeStep * sizeStep;
        // Rounding up avoids a new allocation for every small increase, and neither side shrinks.
        // A tile of 1000 by 700 gets 1024 by 720, because 768 exceeds the maximum height.
        allocatedSize = (Math.Max(allocatedSize.Width, Math.Min(MaxTileWidth, roundedWidth)),
            Math.Max(allocatedSize.Height, Math.Min(MaxTileHeight, roundedHeight)));
        uint newFramebufferId;
        Gl.GenFramebuffers(1, &newFramebufferId);
        framebufferId = newFramebufferId;
        // CreateAttachedBuffer attaches to the framebuffer that is currently bound.
        Gl.BindFramebuffer(Gl.Framebuffer, framebufferId);
        colorBufferId = CreateAttachedBuffer(Gl.Rgba8, Gl.ColorAttachment);
        depthBufferId = CreateAttachedBuffer(Gl.Depth24, Gl.DepthAttachment);
    }

    uint CreateAttachedBuffer(int format, int attachmentPoint)
    {
        var bufferId = Gl.CreateRenderbuffer(SamplesPerPixel, format, allocatedSize.Width, allocatedSize.Height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, attachmentPoint, Gl.Renderbuffer, bufferId);
        return bufferId;
    }
}
