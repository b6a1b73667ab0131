using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>
/// A place to draw with several samples a pixel, which come out as smooth edges when it is copied to a picture. It has one size, whatever the
/// size of the picture: what is larger is drawn in parts.
/// </summary>
sealed unsafe class SampleBuffer : IDisposable
{
    const int Samples = 4, Width = 1280, Height = 720;

    uint framebuffer, color, depth;
    PixelArea part;

    PixelArea Own => new(0, 0, part.Width, part.Height);

    /// <summary>
    /// Draws from now on what lies in one part of an area, counted from 0, of a picture in its full size. False where there is no such part.
    /// </summary>
    public bool Begin(int number, in PixelArea area, int pictureWidth, int pictureHeight)
    {
        if (area.Width <= 0)
            return false;
        var across = (area.Width + Width - 1) / Width;
        var (left, low) = (area.Left + number % across * Width, area.Low + number / across * Height);
        if (low >= area.High)
            return false;
        part = PixelArea.Between(left, low, Math.Min(left + Width, area.Right), Math.Min(low + Height, area.High));
        if (framebuffer == 0)
            Make();
        Use();
        Rlgl.Viewport(-left, -low, pictureWidth, pictureHeight);
        return true;
    }

    /// <summary>Goes on from what another framebuffer has there.</summary>
    public void TakeFrom(uint source)
    {
        Rlgl.DisableScissorTest();
        Gl.Copy(source, part, framebuffer, Own, Gl.ColorBufferBit | Gl.DepthBufferBit);
        Use();
    }

    /// <summary>Copies the part to its place in another framebuffer.</summary>
    public void CopyTo(uint target, int what)
    {
        Rlgl.DisableScissorTest();
        Gl.Copy(framebuffer, Own, target, part, what);
    }

    public void Dispose()
    {
        var (gone, first, second) = (framebuffer, color, depth);
        Gl.DeleteFramebuffers(1, &gone);
        Gl.DeleteRenderbuffers(1, &first);
        Gl.DeleteRenderbuffers(1, &second);
    }

    void Use()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, 0, part.Width, part.Height);
    }

    void Make()
    {
        uint made;
        Gl.GenFramebuffers(1, &made);
        framebuffer = made;
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        color = Attach(Gl.Rgba8, Gl.ColorAttachment);
        depth = Attach(Gl.Depth24, Gl.DepthAttachment);
    }

    static uint Attach(int format, int attachment)
    {
        var buffer = Gl.MakeRenderbuffer(Samples, format, Width, Height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, buffer);
        return buffer;
    }
}
