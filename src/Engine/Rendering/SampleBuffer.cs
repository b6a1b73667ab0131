namespace Korvu.Engine.Rendering;

/// <summary>
/// A place to draw with several samples a pixel, which come out as smooth edges when it is copied to the screen or a texture.
/// The window's own samples would do for the screen only, and cost the canvas too.
/// </summary>
sealed unsafe class SampleBuffer : IDisposable
{
    readonly uint framebuffer, color, depth;
    readonly int width, height, samples;

    public SampleBuffer(int width, int height, bool smooth = true)
    {
        (this.width, this.height, samples) = (width, height, smooth ? 4 : 0);
        uint made;
        Gl.GenFramebuffers(1, &made);
        framebuffer = made;
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        color = Attach(Gl.Rgba8, Gl.ColorAttachment);
        depth = Attach(Gl.Depth24, Gl.DepthAttachment);
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
    }

    public void Use()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Raylib_cs.Rlgl.Viewport(0, 0, width, height);
    }

    /// <summary>Copies the picture to another framebuffer, 0 for the screen.</summary>
    public void CopyTo(uint target)
    {
        Gl.BindFramebuffer(Gl.ReadFramebuffer, framebuffer);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, target);
        Gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, Gl.ColorBufferBit, Gl.Nearest);
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
    }

    public bool Fits(Screen screen, bool smooth) => (screen.Width, screen.Height, smooth) == (width, height, samples > 0);

    public void Dispose()
    {
        var (gone, first, second) = (framebuffer, color, depth);
        Gl.DeleteFramebuffers(1, &gone);
        Gl.DeleteRenderbuffers(1, &first);
        Gl.DeleteRenderbuffers(1, &second);
    }

    uint Attach(int format, int attachment)
    {
        uint buffer;
        Gl.GenRenderbuffers(1, &buffer);
        Gl.BindRenderbuffer(Gl.Renderbuffer, buffer);
        Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, samples, format, width, height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, buffer);
        return buffer;
    }
}
