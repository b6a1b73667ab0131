using System.Runtime.InteropServices;

namespace Korvu.Engine.Windows;

/// <summary>
/// Finds out whether there is a display, since the window library crashes where there is none. The connection stays
/// open: a virtual screen starts afresh when its last visitor leaves, and is gone meanwhile.
/// </summary>
static partial class Display
{
    /// <summary>The connection to the X display; 0 on systems without one.</summary>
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
