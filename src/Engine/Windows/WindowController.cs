/*
 * Keeps the window's size and full-screen state in the preferences and applies them when
 * constructed. After that, Update must be called regularly: it handles the full-screen keys first,
 * then a request to come to the front, then a changed size, and last the cursor. The fields hold
 * the state last applied or saved, so that preferences and cursor are only written on a change.
 */
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Raylib_cs;

namespace Korvu.Engine.Windows;

/// <summary>Remembers the size of the window, switches to full screen and changes the pointer's shape.</summary>
sealed class WindowController
{
    const string WidthPreferenceKey = "Window.Width", HeightPreferenceKey = "Window.Height",
        FullScreenPreferenceKey = "Window.FillsScreen";

    /// <summary>Cards would be unreadable in a smaller window.</summary>
    const int MinWidth = 960, MinHeight = 540;

    readonly World world;
    (int Width, int Height) rememberedSize;
    bool isFullScreen;
    MouseCursor currentCursor;

    public WindowController(World world)
    {
        this.world = world;
        Raylib.SetWindowMinSize(MinWidth, MinHeight);
        // This is the size before any restoring, so the first RememberSize may write a restored
        // size back once, with the same numbers.
        rememberedSize = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        var preferences = world.Preferences;
        if (preferences.Has(WidthPreferenceKey))
            ResizeAndCenter(preferences.GetInt(WidthPreferenceKey), preferences.GetInt(HeightPreferenceKey));
        if (preferences.GetInt(FullScreenPreferenceKey) == 1)
            ToggleFullScreen();
    }

    /// <summary>Must run before the game reads the keys, so that Alt+Enter does not also press a button.</summary>
    public void Update()
    {
        var input = world.Input;
        // Alt is tested before Enter is consumed, so that Enter without Alt stays available to the
        // game.
        if (input.ConsumePress(Key.F11)
            || ((input.IsHeld(Key.LeftAlt) || input.IsHeld(Key.RightAlt)) && input.ConsumePress(Key.Enter)))
            ToggleFullScreen();
        if (world.Screen.ShouldComeToFront)
            BringToFront();
        RememberSize();
        UpdateCursor();
    }

    /// <summary>
    /// Halves the space left on the monitor: a width of 1280 on 1920 gives an offset of 320. A
    /// window larger than the monitor would give a negative offset, which becomes 0 and keeps the
    /// top left corner visible.
    /// </summary>
    static void ResizeAndCenter(int width, int height)
    {
        Raylib.SetWindowSize(width, height);
        var monitor = Raylib.GetCurrentMonitor();
        var monitorPosition = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition(
            (int)monitorPosition.X + Math.Max(0, (Raylib.GetMonitorWidth(monitor) - width) / 2),
            (int)monitorPosition.Y + Math.Max(0, (Raylib.GetMonitorHeight(monitor) - height) / 2));
    }

    void BringToFront()
    {
        // Resetting the flag makes one request raise the window once, not on each update.
        world.Screen.ShouldComeToFront = false;
        if (Raylib.IsWindowMinimized())
            Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    void ToggleFullScreen()
    {
        isFullScreen = !isFullScreen;
        Raylib.ToggleBorderlessWindowed();
        world.Preferences.SetInt(FullScreenPreferenceKey, isFullScreen ? 1 : 0);
    }

    void RememberSize()
    {
        var currentSize = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        // Sizes in full screen or while minimised are not the player's choice and must not replace
        // the saved one.
        if (currentSize == rememberedSize || isFullScreen || Raylib.IsWindowMinimized())
            return;
        rememberedSize = currentSize;
        world.Preferences.SetInt(WidthPreferenceKey, rememberedSize.Width);
        world.Preferences.SetInt(HeightPreferenceKey, rememberedSize.Height);
    }

    void UpdateCursor()
    {
        var hit = world.Pointer.ObjectUnderPointer;
        // A text field wins over a selectable, and parents count too, so a label inside a button
        // still gives the hand.
        var newCursor = hit?.GetInParents<TextField>() is not null ? MouseCursor.IBeam
            : hit?.GetInParents<Selectable>() is { AcceptsInput: true } ? MouseCursor.PointingHand
            : MouseCursor.Default;
        if (currentCursor == newCursor)
            return;
        currentCursor = newCursor;
        Raylib.SetMouseCursor(newCursor);
    }
}
