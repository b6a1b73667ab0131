using System.Runtime.InteropServices;

namespace Korvu.Engine.Diagnostics;

/// <summary>
/// What the painting library and the graphics driver take from the system, beside the collected heap.
/// </summary>
static partial class NativeMemory
{
    const int TrimThreshold = -1, MapThreshold = -3;

    /// <summary>
    /// Lets large pictures go back to the system when they are freed. Linux's allocator learns from the first of them
    /// to keep room for more, and small things that live on between them hold that room for ever: hundreds of megabytes
    /// after a few matches.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        // Each picture is read once and painted into another: Skia would keep many of them in case they come again.
        SkiaSharp.SKGraphics.SetResourceCacheTotalByteLimit(4 << 20);
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetOption(MapThreshold, 1 << 20);
            // What is smaller comes and goes with each frame, and must not do so by way of the system.
            SetOption(TrimThreshold, 64 << 20);
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            // Other C libraries have no such habits.
        }
    }

    /// <summary>Gives back what was freed in small pieces.</summary>
    public static void Trim()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library)
            && NativeLibrary.TryGetExport(library, "malloc_trim", out _))
            _ = TrimHeap(0);
    }

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nint kept);

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
