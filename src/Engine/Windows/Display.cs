using System.Runtime.InteropServices;

namespace Korvu.Engine.Windows;

/// <summary>
/// Connects to the display on Linux, because Raylib would crash without a display. The connection stays open, because
/// some virtual displays restart when their last connection closes.
/// </summary>
static partial class Display
{
    /// <summary>The connection to the X display, or 0 on Windows and macOS.</summary>
    public static nint Connection { get; private set; }

    public static void Connect()
    {
        if (!OperatingSystem.IsLinux() || Connection != 0)
            return;
        Connection = Open(null);
        if (Connection == 0)
            throw new NoDisplayException();
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(string? name);
}
