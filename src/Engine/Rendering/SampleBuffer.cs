using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>
/// A buffer with several samples per pixel, for smooth edges. Areas that are larger than its maximum size are drawn in
/// several parts.
/// </summary>
sealed unsafe class SampleBuffer : IDisposable
{
    const int SamplesPerPixel = 4, MaxWidth = 1280, MaxHeight = 720;

    uint framebuffer, color, depth;
    PixelArea currentPart;
    (int Width, int Height) size;

    PixelArea LocalArea => new(0, 0, currentPart.Width, currentPart.Height);

    /// <summary>
    /// Starts to draw one part of an area. The parts are numbered from 0. Returns false if there is no such part.
    /// </summary>
    public bool Begin(int number, in PixelArea area, int pictureWidth, int pictureHeight)
    {
        if (area.Width <= 0)
            return false;
        var columns = (area.Width + MaxWidth - 1) / MaxWidth;
        var (left, bottom) = (area.Left + number % columns * MaxWidth, area.Bottom + number / columns * MaxHeight);
        if (bottom >= area.Top)
            return false;
        currentPart = PixelArea.FromEdges(left, bottom,
            Math.Min(left + MaxWidth, area.Right), Math.Min(bottom + MaxHeight, area.Top));
        if (currentPart.Width > size.Width || currentPart.Height > size.Height)
            Allocate();
        Activate();
        Rlgl.Viewport(-left, -bottom, pictureWidth, pictureHeight);
        return true;
    }

    /// <summary>Copies the current part from another framebuffer, to draw on top of it.</summary>
    public void CopyFrom(uint source)
    {
        Rlgl.DisableScissorTest();
        Gl.Copy(source, currentPart, framebuffer, LocalArea, Gl.ColorBufferBit | Gl.DepthBufferBit);
        Activate();
    }

    /// <summary>Copies the current part to its position in another framebuffer.</summary>
    public void CopyTo(uint target, int bufferMask)
    {
        Rlgl.DisableScissorTest();
        Gl.Copy(framebuffer, LocalArea, target, currentPart, bufferMask);
    }

    public void Dispose()
    {
        if (framebuffer == 0)
            return;
        var (oldFramebuffer, oldColor, oldDepth) = (framebuffer, color, depth);
        Gl.DeleteFramebuffers(1, &oldFramebuffer);
        Gl.DeleteRenderbuffers(1, &oldColor);
        Gl.DeleteRenderbuffers(1, &oldDepth);
    }

    void Activate()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, 0, currentPart.Width, currentPart.Height);
    }

    void Allocate()
    {
        const int step = 128;
        Dispose();
        size = (Math.Max(size.Width, Math.Min(MaxWidth, (currentPart.Width + step - 1) / step * step)),
            Math.Max(size.Height, Math.Min(MaxHeight, (currentPart.Height + step - 1) / step * step)));
        uint newFramebuffer;
        Gl.GenFramebuffers(1, &newFramebuffer);
        framebuffer = newFramebuffer;
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        color = AttachNewBuffer(Gl.Rgba8, Gl.ColorAttachment);
        depth = AttachNewBuffer(Gl.Depth24, Gl.DepthAttachment);
    }

    uint AttachNewBuffer(int format, int attachment)
    {
        var buffer = Gl.CreateRenderbuffer(SamplesPerPixel, format, size.Width, size.Height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, buffer);
        return buffer;
    }
}
