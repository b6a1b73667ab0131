/*
 * Keeps the screen on while the game is in use, with a different system call on each platform.
 * GameWindow.Run suspends the screen saver at the start and then passes on each change of focus,
 * so the player's normal settings apply while the game is in the background. On Linux, nothing
 * happens without a display connection or libXss.
 */
using System.Runtime.InteropServices;

namespace Korvu.Engine.Windows;

static partial class ScreenSaver
{
    /// <summary>
    /// 0 while the game holds no assertion.
    /// </summary>
    static uint macPowerAssertionId;

    public static void SetSuspended(bool isSuspended)
    {
        // The continuous flag makes the state last until the next call from the same thread.
        // Passed alone, it ends the request to keep the display on.
        const uint continuous = 0x8000_0000, displayRequired = 2;
        if (OperatingSystem.IsWindows())
            _ = SetThreadExecutionState(isSuspended ? continuous | displayRequired : continuous);
        else if (OperatingSystem.IsMacOS())
            SetSuspendedOnMac(isSuspended);
        else if (Display.Connection != 0 && NativeLibrary.TryLoad("libXss.so.1", out _))
        {
            SetSuspendedOnLinux(Display.Connection, isSuspended ? 1 : 0);
            // Xlib buffers requests, and this sends the buffer to the server at once.
            _ = Flush(Display.Connection);
        }
    }

    static void SetSuspendedOnMac(bool isSuspended)
    {
        const uint asciiEncoding = 0x0600, levelOn = 255;
        // Repeated calls with the same value do nothing, so at most one assertion is held and its
        // id is not overwritten.
        if (isSuspended && macPowerAssertionId == 0)
            _ = CreatePowerAssertion(CreateMacString(allocator: 0, "PreventUserIdleDisplaySleep", asciiEncoding),
                levelOn, CreateMacString(allocator: 0, "A game is being played", asciiEncoding),
                out macPowerAssertionId);
        else if (!isSuspended && macPowerAssertionId != 0)
        {
            _ = ReleasePowerAssertion(macPowerAssertionId);
            // Lets the next suspension create a new assertion.
            macPowerAssertionId = 0;
        }
    }

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint state);

    [LibraryImport("libXss.so.1", EntryPoint = "XScreenSaverSuspend")]
    private static partial void SetSuspendedOnLinux(nint display, int isSuspended);

    [LibraryImport("libX11.so.6", EntryPoint = "XFlush")]
    private static partial int Flush(nint display);

    [LibraryImport("/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation",
        EntryPoint = "CFStringCreateWithCString", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint CreateMacString(nint allocator, string text, uint encoding);

    [LibraryImport("/System/Library/Frameworks/IOKit.framework/IOKit", EntryPoint = "IOPMAssertionCreateWithName")]
    private static partial int CreatePowerAssertion(nint type, uint level, nint reason, out uint id);

    [LibraryImport("/System/Library/Frameworks/IOKit.framework/IOKit", EntryPoint = "IOPMAssertionRelease")]
    private static partial int ReleasePowerAssertion(uint id);
}
