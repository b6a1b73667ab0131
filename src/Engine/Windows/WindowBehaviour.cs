using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Raylib_cs;

namespace Korvu.Engine.Windows;

/// <summary>
/// The usual behaviour of a window: it remembers its size, F11 and Alt+Enter switch to full screen, and the pointer
/// changes its shape above buttons.
/// </summary>
sealed class WindowBehaviour
{
    const string WidthPreference = "Window.Width", HeightPreference = "Window.Height",
        FullScreenPreference = "Window.FillsScreen";

    /// <summary>Cards would be unreadable in a smaller window.</summary>
    const int MinWidth = 960, MinHeight = 540;

    readonly World world;
    (int Width, int Height) size;
    bool isFullScreen;
    MouseCursor cursor;

    public WindowBehaviour(World world)
    {
        this.world = world;
        Raylib.SetWindowMinSize(MinWidth, MinHeight);
        size = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        var preferences = world.Preferences;
        if (preferences.Has(WidthPreference))
            RestoreSize(preferences.GetInt(WidthPreference), preferences.GetInt(HeightPreference));
        if (preferences.GetInt(FullScreenPreference) == 1)
            ToggleFullScreen();
    }

    /// <summary>Must run before the game reads the keys, so that Alt+Enter does not also press a button.</summary>
    public void Update()
    {
        var input = world.Input;
        if (input.ConsumePress(Key.F11)
            || ((input.IsHeld(Key.LeftAlt) || input.IsHeld(Key.RightAlt)) && input.ConsumePress(Key.Enter)))
            ToggleFullScreen();
        if (world.Screen.ShouldComeToFront)
            BringToFront();
        RememberSize();
        UpdateCursor();
    }

    /// <summary>Also centres the window, because it could otherwise extend beyond the edge of the screen.</summary>
    static void RestoreSize(int width, int height)
    {
        Raylib.SetWindowSize(width, height);
        var monitor = Raylib.GetCurrentMonitor();
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition(
            (int)corner.X + Math.Max(0, (Raylib.GetMonitorWidth(monitor) - width) / 2),
            (int)corner.Y + Math.Max(0, (Raylib.GetMonitorHeight(monitor) - height) / 2));
    }

    void BringToFront()
    {
        world.Screen.ShouldComeToFront = false;
        if (Raylib.IsWindowMinimized())
            Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    void ToggleFullScreen()
    {
        isFullScreen = !isFullScreen;
        Raylib.ToggleBorderlessWindowed();
        world.Preferences.SetInt(FullScreenPreference, isFullScreen ? 1 : 0);
    }

    void RememberSize()
    {
        var currentSize = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (currentSize == size || isFullScreen || Raylib.IsWindowMinimized())
            return;
        size = currentSize;
        world.Preferences.SetInt(WidthPreference, size.Width);
        world.Preferences.SetInt(HeightPreference, size.Height);
    }

    void UpdateCursor()
    {
        var hit = world.Pointer.ObjectUnderPointer;
        var newCursor = hit?.GetInParents<TextField>() is not null ? MouseCursor.IBeam
            : hit?.GetInParents<Selectable>() is { AcceptsInput: true } ? MouseCursor.PointingHand
            : MouseCursor.Default;
        if (cursor == newCursor)
            return;
        cursor = newCursor;
        Raylib.SetMouseCursor(newCursor);
    }
}
