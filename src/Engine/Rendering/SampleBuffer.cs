using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>
/// A place to draw with several samples a pixel, which come out as smooth edges when it is copied to a texture. What is drawn in each
/// frame cannot afford it. It is as large as the largest picture so far, since making another one halts the game.
/// </summary>
sealed unsafe class SampleBuffer : IDisposable
{
    const int Samples = 4;

    /// <summary>Some pictures are wider or higher than a small window.</summary>
    const int LeastWidth = 1600, LeastHeight = 1024;

    uint framebuffer, color, depth;
    int width, height, usedWidth, usedHeight;

    /// <summary>Draws into its lower left corner from now on. Each picture has to be copied before the next one begins.</summary>
    public void Use(int pictureWidth, int pictureHeight)
    {
        (usedWidth, usedHeight) = (pictureWidth, pictureHeight);
        if (pictureWidth > width || pictureHeight > height)
            Grow(Math.Max(Math.Max(width, LeastWidth), pictureWidth), Math.Max(Math.Max(height, LeastHeight), pictureHeight));
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Rlgl.Viewport(0, 0, pictureWidth, pictureHeight);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, 0, pictureWidth, pictureHeight);
    }

    /// <summary>Copies the picture to another framebuffer.</summary>
    public void CopyTo(uint target)
    {
        Rlgl.DisableScissorTest();
        Gl.Copy(framebuffer, target, usedWidth, usedHeight, Gl.ColorBufferBit);
    }

    public void Dispose()
    {
        var (gone, first, second) = (framebuffer, color, depth);
        Gl.DeleteFramebuffers(1, &gone);
        Gl.DeleteRenderbuffers(1, &first);
        Gl.DeleteRenderbuffers(1, &second);
    }

    void Grow(int newWidth, int newHeight)
    {
        Dispose();
        (width, height) = (newWidth, newHeight);
        uint made;
        Gl.GenFramebuffers(1, &made);
        framebuffer = made;
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        color = Attach(Gl.Rgba8, Gl.ColorAttachment);
        depth = Attach(Gl.Depth24, Gl.DepthAttachment);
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
