using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>
/// A buffer with several samples per pixel, for smooth edges. It grows up to a maximum size. Larger areas are drawn in
/// several parts.
/// </summary>
sealed unsafe class SampleBuffer : IDisposable
{
    const int Samples = 4, Width = 1280, Height = 720;

    uint framebuffer, color, depth;
    PixelArea part;
    (int Width, int Height) size;

    PixelArea LocalArea => new(0, 0, part.Width, part.Height);

    /// <summary>
    /// Starts drawing a part of an area. The parts are numbered from 0. Returns false if there are no more parts.
    /// </summary>
    public bool Begin(int number, in PixelArea area, int pictureWidth, int pictureHeight)
    {
        if (area.Width <= 0)
            return false;
        var columns = (area.Width + Width - 1) / Width;
        var (left, bottom) = (area.Left + number % columns * Width, area.Bottom + number / columns * Height);
        if (bottom >= area.Top)
            return false;
        part = PixelArea.Between(left, bottom, Math.Min(left + Width, area.Right), Math.Min(bottom + Height, area.Top));
        if (part.Width > size.Width || part.Height > size.Height)
            Allocate();
        Activate();
        Rlgl.Viewport(-left, -bottom, pictureWidth, pictureHeight);
        return true;
    }

    /// <summary>Copies the existing picture from another framebuffer, to continue drawing.</summary>
    public void CopyFrom(uint source)
    {
        Rlgl.DisableScissorTest();
        Gl.Copy(source, part, framebuffer, LocalArea, Gl.ColorBufferBit | Gl.DepthBufferBit);
        Activate();
    }

    /// <summary>Copies the part to its place in another framebuffer.</summary>
    public void CopyTo(uint target, int buffers)
    {
        Rlgl.DisableScissorTest();
        Gl.Copy(framebuffer, LocalArea, target, part, buffers);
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
        Rlgl.Scissor(0, 0, part.Width, part.Height);
    }

    void Allocate()
    {
        const int step = 128;
        Dispose();
        size = (Math.Max(size.Width, Math.Min(Width, (part.Width + step - 1) / step * step)),
            Math.Max(size.Height, Math.Min(Height, (part.Height + step - 1) / step * step)));
        uint name;
        Gl.GenFramebuffers(1, &name);
        framebuffer = name;
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        color = Attach(Gl.Rgba8, Gl.ColorAttachment);
        depth = Attach(Gl.Depth24, Gl.DepthAttachment);
    }

    uint Attach(int format, int attachment)
    {
        var buffer = Gl.CreateRenderbuffer(Samples, format, size.Width, size.Height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, buffer);
        return buffer;
    }
}
