/*
 * Loads the system's OpenGL library and looks up functions by name, keeping each as an unmanaged
 * function pointer in a static field. The helper methods combine these for creating renderbuffers
 * and for copying between framebuffers. All calls act on the OpenGL context of the calling thread.
 * The lookup happens once, when the class is initialised, and on Windows it needs a current
 * context, so the window must exist before the class is first used.
 */
using System.Runtime.InteropServices;

namespace Korvu.Engine.Rendering;

/// <summary>OpenGL functions that Raylib does not expose.</summary>
static unsafe class Gl
{
    /// <summary>
    /// These values are fixed by OpenGL and are passed to the driver as they are.
    /// </summary>
    public const int ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, Framebuffer = 0x8D40, Renderbuffer = 0x8D41;
    public const int ColorAttachment = 0x8CE0, DepthAttachment = 0x8D00, Rgba8 = 0x8058, Depth24 = 0x81A6;
    public const int Texture2D = 0x0DE1, Rgba = 0x1908, UnsignedByte = 0x1401;
    public const int ColorBufferBit = 0x4000, DepthBufferBit = 0x100, Nearest = 0x2600, Linear = 0x2601;

    /// <summary>
    /// Must stay above the function pointers, because static fields are initialised in the order of
    /// the text and Find uses this handle. If the library cannot be loaded, initialising the class
    /// fails.
    /// </summary>
    static readonly nint Library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1");

    /// <summary>
    /// The signatures are not checked against the library. A wrong parameter type or count
    /// compiles, but corrupts the call. Functions of this kind take a count and a pointer to that
    /// many ids.
    /// </summary>
    public static readonly delegate* unmanaged<int, uint*, void> GenFramebuffers =
        (delegate* unmanaged<int, uint*, void>)Find("glGenFramebuffers");
    public static readonly delegate* unmanaged<int, uint*, void> DeleteFramebuffers =
        (delegate* unmanaged<int, uint*, void>)Find("glDeleteFramebuffers");
    public static readonly delegate* unmanaged<int, uint, void> BindFramebuffer =
        (delegate* unmanaged<int, uint, void>)Find("glBindFramebuffer");
    public static readonly delegate* unmanaged<int, uint*, void> GenRenderbuffers =
        (delegate* unmanaged<int, uint*, void>)Find("glGenRenderbuffers");
    public static readonly delegate* unmanaged<int, uint*, void> DeleteRenderbuffers =
        (delegate* unmanaged<int, uint*, void>)Find("glDeleteRenderbuffers");
    public static readonly delegate* unmanaged<int, uint, void> BindRenderbuffer =
        (delegate* unmanaged<int, uint, void>)Find("glBindRenderbuffer");
    public static readonly delegate* unmanaged<int, int, int, int, int, void> RenderbufferStorageMultisample =
        (delegate* unmanaged<int, int, int, int, int, void>)Find("glRenderbufferStorageMultisample");
    public static readonly delegate* unmanaged<int, int, int, uint, void> FramebufferRenderbuffer =
        (delegate* unmanaged<int, int, int, uint, void>)Find("glFramebufferRenderbuffer");
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void> BlitFramebuffer =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)Find("glBlitFramebuffer");

    public static readonly delegate* unmanaged<int, uint*, void> GenTextures =
        (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");
    public static readonly delegate* unmanaged<int, uint, void> BindTexture =
        (delegate* unmanaged<int, uint, void>)Find("glBindTexture");
    /// <summary>
    /// The last parameter points to the pixels. Null reserves memory for the texture without
    /// filling it.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> TexImage =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexImage2D");

    /// <summary>
    /// This target sets the framebuffer for both reading and drawing.
    /// </summary>
    public static void BindScreen() => BindFramebuffer(Framebuffer, 0);

    /// <summary>
    /// The new renderbuffer stays bound afterwards. The caller owns the id and has to release it
    /// with DeleteRenderbuffers.
    /// </summary>
    public static uint CreateRenderbuffer(int samplesPerPixel, int format, int width, int height)
    {
        uint renderbufferId;
        GenRenderbuffers(1, &renderbufferId);
        BindRenderbuffer(Renderbuffer, renderbufferId);
        RenderbufferStorageMultisample(Renderbuffer, samplesPerPixel, format, width, height);
        return renderbufferId;
    }

    /// <summary>Framebuffer 0 is the screen. After copying, the screen is bound.</summary>
    public static void Copy(uint source, uint target, int width, int height, int bufferMask) =>
        Copy(source, new PixelArea(0, 0, width, height), target, new PixelArea(0, 0, width, height), bufferMask);

    /// <summary>Both areas must have the same size.</summary>
    public static void Copy(uint source, in PixelArea from, uint target, in PixelArea to, int bufferMask)
    {
        BindFramebuffer(ReadFramebuffer, source);
        BindFramebuffer(DrawFramebuffer, target);
        // Nearest is required here, because OpenGL rejects linear filtering when the mask includes
        // depth. It changes nothing in the picture, since areas of equal size need no scaling.
        BlitFramebuffer(from.Left, from.Bottom, from.Right, from.Top, to.Left, to.Bottom, to.Right,
            to.Top, bufferMask, Nearest);
        // Undoes the separate bindings for reading and drawing, so that later drawing does not end
        // up in the target.
        BindScreen();
    }

    /// <summary>After copying, the screen is bound.</summary>
    public static void CopyColorsResized(uint source, int width, int height, uint target,
        int targetWidth, int targetHeight)
    {
        BindFramebuffer(ReadFramebuffer, source);
        BindFramebuffer(DrawFramebuffer, target);
        // Linear filtering smooths the resized picture. It is allowed because only colours are
        // copied.
        BlitFramebuffer(0, 0, width, height, 0, 0, targetWidth, targetHeight, ColorBufferBit, Linear);
        BindScreen();
    }

    /// <summary>
    /// The failures differ: GetExport throws if a name is missing, while wglGetProcAddress returns
    /// 0, which would only show when the pointer is called.
    /// </summary>
    static nint Find(string name)
    {
        // On Windows, the library exports only very old functions. wglGetProcAddress finds the others.
        if (!OperatingSystem.IsWindows() || NativeLibrary.TryGetExport(Library, name, out _))
            return NativeLibrary.GetExport(Library, name);
        // The exports are tried first because wglGetProcAddress does not return the old functions,
        // such as glBindTexture.
        var getAddress = (delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(Library, "wglGetProcAddress");
        // The function expects text that ends with a zero byte, and fixed keeps the array in place
        // during the call.
        fixed (byte* nameBytes = System.Text.Encoding.ASCII.GetBytes(name + '\0'))
            return getAddress(nameBytes);
    }
}
