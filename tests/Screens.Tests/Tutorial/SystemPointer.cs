using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvu.Screens.Tests.Tutorial;

/// <summary>Moves and presses the mouse pointer of the operating system. Works only on Linux.</summary>
static class SystemPointer
{
    const string X11 = "libX11.so.6", XTest = "libXtst.so.6";

    static readonly nint display = XOpenDisplay(null);

    /// <param name="position">The position in pixels from the lower left corner of the window.</param>
    public static void SetState(Vector2 position, bool isPressed)
    {
        // Without the focus, a click could go to another window.
        Raylib.SetWindowFocused();
        var windowPosition = Raylib.GetWindowPosition();
        XTestFakeMotionEvent(display, screen: -1, (int)(windowPosition.X + position.X),
            (int)(windowPosition.Y + Raylib.GetRenderHeight() - position.Y), delay: 0);
        XTestFakeButtonEvent(display, button: 1, isPressed ? 1 : 0, delay: 0);
        XSync(display, discard: 0);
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
