namespace Korvu.Engine.Rendering;

/// <summary>
/// A place to draw with several samples a pixel, which come out as smooth edges when it is copied to a texture. What is drawn in each
/// frame cannot afford it.
/// </summary>
sealed unsafe class SampleBuffer : IDisposable
{
    const int Samples = 4;

    readonly uint framebuffer, color, depth;
    readonly int width, height;

    public SampleBuffer(int width, int height)
    {
        (this.width, this.height) = (width, height);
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

    /// <summary>Copies the picture to another framebuffer.</summary>
    public void CopyTo(uint target) => Gl.Copy(framebuffer, target, width, height, Gl.ColorBufferBit);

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
        Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, Samples, format, width, height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, buffer);
        return buffer;
    }
}
