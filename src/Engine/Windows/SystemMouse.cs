using System.Runtime.InteropServices;

namespace Korvu.Engine.Windows;

/// <summary>
/// Reads the left mouse button from the system. Raylib only keeps the latest state and therefore misses very short
/// clicks.
/// </summary>
static partial class SystemMouse
{
    static readonly Func<(bool, bool)> Reader =
        OperatingSystem.IsWindows() ? ReadWindows
        : OperatingSystem.IsMacOS() ? ReadMac
        : new LinuxMouse(Display.Connection).Read;

    static uint macPressCount;

    /// <summary>Whether the button was pressed since the last call, and whether it is pressed now.</summary>
    public static (bool WasPressed, bool IsHeld) Read() => Reader();

    static (bool, bool) ReadWindows()
    {
        const int swapButtonMetric = 23, left = 1, right = 2;
        var state = GetAsyncKeyState(GetSystemMetrics(swapButtonMetric) != 0 ? right : left);
        return ((state & 1) != 0, state < 0);
    }

    static (bool, bool) ReadMac()
    {
        const int session = 0, leftDown = 1, left = 0;
        var previous = macPressCount;
        macPressCount = CountEvents(session, leftDown);
        return (macPressCount != previous, IsButtonDown(session, left) != 0);
    }

    [LibraryImport("user32.dll")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32.dll")]
    private static partial int GetSystemMetrics(int index);

    [LibraryImport("/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices",
        EntryPoint = "CGEventSourceCounterForEventType")]
    private static partial uint CountEvents(int source, uint kind);

    [LibraryImport("/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices",
        EntryPoint = "CGEventSourceButtonState")]
    private static partial byte IsButtonDown(int source, uint button);
}
