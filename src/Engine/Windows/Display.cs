using System.Runtime.InteropServices;

namespace Korvu.Engine.Windows;

/// <summary>The game's own connection to the X display on Linux, in addition to Raylib's.</summary>
static partial class Display
{
    public static nint Connection { get; private set; }

    public static void Connect()
    {
        if (!OperatingSystem.IsLinux() || Connection != 0)
            return;
        // Never close this connection, because some virtual displays restart when their last connection closes.
        Connection = OpenConnection(displayName: null);
        // Without a display, Raylib would crash.
        if (Connection == 0)
            throw new NoDisplayException();
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenConnection(string? displayName);
}
