using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Raylib_cs;

namespace Korvu.Engine.Windows;

/// <summary>
/// What players expect of a window: it opens as they left it and comes when it is called, F11 or Alt and Enter fill the
/// screen with it, and the pointer shows what can be pressed.
/// </summary>
sealed class WindowManners
{
    const string Width = "Window.Width", Height = "Window.Height", FillsScreen = "Window.FillsScreen";

    /// <summary>Below this nobody can read the cards.</summary>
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

    /// <summary>Comes before everybody else who might want the keys.</summary>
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

    /// <summary>
    /// In the middle of the screen: from the corner of the window that it was, a larger one would hang over the edge.
    /// </summary>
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
