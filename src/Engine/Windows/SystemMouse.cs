/*
 * Picks one reader for the current platform and calls it for each Read. GameWindow reads it once
 * per frame and combines the result with the button state from Raylib. Each reader also detects a
 * click that began and ended between two calls.
 */
using System.Runtime.InteropServices;

namespace Korvu.Engine.Windows;

/// <summary>Reads the left mouse button from the system, because Raylib misses very short clicks.</summary>
static partial class SystemMouse
{
    /// <summary>
    /// The Linux reader takes the connection when this field is initialised, so Display.Connect
    /// must have run before.
    /// </summary>
    static readonly Func<(bool WasPressed, bool IsHeld)> ReadLeftButton =
        OperatingSystem.IsWindows() ? ReadWindows
        : OperatingSystem.IsMacOS() ? ReadMac
        : new LinuxMouse(Display.Connection).Read;

    static uint macPressCount;

    /// <summary>Whether the left button was pressed since the last call, and whether it is pressed now.</summary>
    public static (bool WasPressed, bool IsHeld) Read() => ReadLeftButton();

    static (bool WasPressed, bool IsHeld) ReadWindows()
    {
        const int swapButtonMetric = 23, leftButton = 1, rightButton = 2;
        // GetAsyncKeyState reports physical buttons, so for left-handed settings the main button
        // is the right one.
        var areButtonsSwapped = GetSystemMetrics(swapButtonMetric) != 0;
        var state = GetAsyncKeyState(areButtonsSwapped ? rightButton : leftButton);
        // The lowest bit means pressed since the last call. The highest bit means held, and it
        // makes the short negative.
        return (WasPressed: (state & 1) != 0, IsHeld: state < 0);
    }

    static (bool WasPressed, bool IsHeld) ReadMac()
    {
        const int sessionState = 0, leftMouseDownEvent = 1, leftButton = 0;
        var previousPressCount = macPressCount;
        // The system counts the presses. If the count goes from 7 to 8 and the button is up again,
        // the result is a press that is not held.
        macPressCount = CountEvents(sessionState, leftMouseDownEvent);
        return (macPressCount != previousPressCount, IsButtonDown(sessionState, leftButton) != 0);
    }

    [LibraryImport("user32.dll")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32.dll")]
    private static partial int GetSystemMetrics(int index);

    [LibraryImport("/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices",
        EntryPoint = "CGEventSourceCounterForEventType")]
    private static partial uint CountEvents(int stateId, uint eventType);

    [LibraryImport("/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices",
        EntryPoint = "CGEventSourceButtonState")]
    private static partial byte IsButtonDown(int stateId, uint button);
}
