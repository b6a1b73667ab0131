using System.Runtime.InteropServices;

namespace Korvu.Engine.Windows;

/// <summary>
/// Checks whether there is a display, because Raylib crashes without one. The connection stays open, because some
/// virtual displays restart when their last connection closes.
/// </summary>
static partial class Display
{
    /// <summary>The connection to the X display, or 0 on other systems.</summary>
    public static nint Connection { get; private set; }

    public static void Require()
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
