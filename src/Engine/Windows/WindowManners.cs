using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Raylib_cs;

namespace Korvu.Engine.Windows;

/// <summary>
/// The usual behaviour of a window: it remembers its size, F11 or Alt and Enter switch to full screen, and the pointer
/// changes its shape above buttons.
/// </summary>
sealed class WindowManners
{
    const string Width = "Window.Width", Height = "Window.Height", FillsScreen = "Window.FillsScreen";

    /// <summary>Cards would be unreadable in a smaller window.</summary>
    const int SmallestWidth = 960, SmallestHeight = 540;

    readonly World world;
    (int Width, int Height) size;
    bool fillsScreen;
    MouseCursor cursor;

    public WindowManners(World world)
    {
        this.world = world;
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
        size = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        var kept = world.Preferences;
        if (kept.Has(Width))
            Restore(kept.GetInt(Width), kept.GetInt(Height));
        if (kept.GetInt(FillsScreen) == 1)
            Toggle();
    }

    /// <summary>Must run before all other components that use these keys.</summary>
    public void Update()
    {
        var input = world.Input;
        if (input.Take(Key.F11) || ((input.IsHeld(Key.LeftAlt) || input.IsHeld(Key.RightAlt)) && input.Take(Key.Enter)))
            Toggle();
        if (world.Screen.IsCalled)
            ComeForward();
        RememberSize();
        Point();
    }

    /// <summary>Centres the window, because it could otherwise extend beyond the edge of the screen.</summary>
    static void Restore(int width, int height)
    {
        Raylib.SetWindowSize(width, height);
        var monitor = Raylib.GetCurrentMonitor();
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition(
            (int)corner.X + Math.Max(0, (Raylib.GetMonitorWidth(monitor) - width) / 2),
            (int)corner.Y + Math.Max(0, (Raylib.GetMonitorHeight(monitor) - height) / 2));
    }

    void ComeForward()
    {
        world.Screen.IsCalled = false;
        if (Raylib.IsWindowMinimized())
            Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    void Toggle()
    {
        fillsScreen = !fillsScreen;
        Raylib.ToggleBorderlessWindowed();
        world.Preferences.SetInt(FillsScreen, fillsScreen ? 1 : 0);
    }

    void RememberSize()
    {
        var now = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (now == size || fillsScreen || Raylib.IsWindowMinimized())
            return;
        size = now;
        world.Preferences.SetInt(Width, size.Width);
        world.Preferences.SetInt(Height, size.Height);
    }

    void Point()
    {
        var hit = world.Pointer.Hit;
        var wanted = hit?.GetInParents<TextField>() is not null ? MouseCursor.IBeam
            : hit?.GetInParents<Selectable>() is { CanInteract: true } ? MouseCursor.PointingHand
            : MouseCursor.Default;
        if (cursor == wanted)
            return;
        cursor = wanted;
        Raylib.SetMouseCursor(wanted);
    }
}
