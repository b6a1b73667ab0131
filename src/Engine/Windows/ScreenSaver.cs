using System.Runtime.InteropServices;

namespace Korvu.Engine.Windows;

/// <summary>Suspends the system's screen saver, for example while the player waits for the opponent.</summary>
static partial class ScreenSaver
{
    /// <summary>The number of the request that keeps the screen on under macOS, or 0.</summary>
    static uint assertion;

    public static void SetSuspended(bool isSuspended)
    {
        if (OperatingSystem.IsWindows())
            _ = SetThreadExecutionState(isSuspended ? 0x8000_0002 : 0x8000_0000);
        else if (OperatingSystem.IsMacOS())
            SetSuspendedOnMac(isSuspended);
        else if (Display.Connection != 0 && NativeLibrary.TryLoad("libXss.so.1", out _))
        {
            SetSuspendedOnLinux(Display.Connection, isSuspended ? 1 : 0);
            _ = Flush(Display.Connection);
        }
    }

    static void SetSuspendedOnMac(bool isSuspended)
    {
        const uint ascii = 0x0600, on = 255;
        if (isSuspended && assertion == 0)
            _ = CreateAssertion(CreateText(0, "PreventUserIdleDisplaySleep", ascii), on,
                CreateText(0, "A game is being played", ascii), out assertion);
        else if (!isSuspended && assertion != 0)
        {
            _ = ReleaseAssertion(assertion);
            assertion = 0;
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
    private static partial nint CreateText(nint allocator, string text, uint encoding);

    [LibraryImport("/System/Library/Frameworks/IOKit.framework/IOKit", EntryPoint = "IOPMAssertionCreateWithName")]
    private static partial int CreateAssertion(nint kind, uint level, nint reason, out uint assertion);

    [LibraryImport("/System/Library/Frameworks/IOKit.framework/IOKit", EntryPoint = "IOPMAssertionRelease")]
    private static partial int ReleaseAssertion(uint assertion);
}
