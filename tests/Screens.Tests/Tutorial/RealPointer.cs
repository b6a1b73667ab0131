using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvu.Screens.Tests.Tutorial;

/// <summary>The pointer of the virtual screen, moved and pressed as a mouse would.</summary>
static class RealPointer
{
    const string X11 = "libX11.so.6", XTest = "libXtst.so.6";

    static readonly nint display = XOpenDisplay(null);

    /// <param name="at">In pixels from the lower left corner of the window.</param>
    public static void Point(Vector2 at, bool isPressed)
    {
        // Other windows of the same screen may have come up since, and would take the touch.
        Raylib.SetWindowFocused();
        var window = Raylib.GetWindowPosition();
        XTestFakeMotionEvent(display, -1, (int)(window.X + at.X), (int)(window.Y + Raylib.GetRenderHeight() - at.Y), 0);
        XTestFakeButtonEvent(display, 1, isPressed ? 1 : 0, 0);
        XSync(display, 0);
    }

    [DllImport(X11, CharSet = CharSet.Ansi)]
    static extern nint XOpenDisplay(string? name);

    [DllImport(X11)]
    static extern int XSync(nint display, int discard);

    [DllImport(XTest)]
    static extern int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);

    [DllImport(XTest)]
    static extern int XTestFakeButtonEvent(nint display, uint button, int isPress, nuint delay);
}
