using System.Runtime.InteropServices;

namespace Korvu.Engine.Diagnostics;

/// <summary>Limits the memory that Skia and the graphics driver use outside of the managed heap.</summary>
static partial class NativeMemory
{
    /// <summary>The numbers of two options of the C library: M_TRIM_THRESHOLD and M_MMAP_THRESHOLD.</summary>
    const int TrimThreshold = -1, MapThreshold = -3;

    /// <summary>
    /// Limits Skia's cache, and returns large blocks of memory to Linux as soon as they are freed. By default, the C
    /// library keeps more and more of them, which would cost hundreds of megabytes after a few matches.
    /// </summary>
    public static void ConfigureAllocation()
    {
        // Skia reads each picture only once, so a large cache would waste memory.
        SkiaSharp.SKGraphics.SetResourceCacheTotalByteLimit(4 << 20);
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetOption(MapThreshold, 1 << 20);
            // Smaller blocks are allocated and freed in every frame, and must not be returned to the system each time.
            SetOption(TrimThreshold, 64 << 20);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // C libraries other than glibc do not need this.
        }
    }

    /// <summary>Returns the memory of freed small blocks to the system.</summary>
    public static void Trim()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library)
            && NativeLibrary.TryGetExport(library, "malloc_trim", out _))
            _ = TrimHeap(0);
    }

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nint padding);

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
