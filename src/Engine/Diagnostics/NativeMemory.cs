using System.Runtime.InteropServices;

namespace Korvu.Engine.Diagnostics;

/// <summary>Limits the memory that Skia and the graphics driver use outside of the managed heap.</summary>
static partial class NativeMemory
{
    /// <summary>M_TRIM_THRESHOLD and M_MMAP_THRESHOLD in the C library's malloc.h.</summary>
    const int TrimThresholdOption = -1, MapThresholdOption = -3;

    public static void ConfigureAllocation()
    {
        // Skia reads each picture only once, so a large cache would waste memory.
        SkiaSharp.SKGraphics.SetResourceCacheTotalByteLimit(4 << 20);
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            // Blocks of 1 MiB or more return to the system as soon as they are freed. Otherwise, the C library would
            // keep hundreds of megabytes of freed memory after a few matches.
            SetMallocOption(MapThresholdOption, 1 << 20);
            // Small blocks are freed in every frame. Returning their memory to the system each time would be slow.
            SetMallocOption(TrimThresholdOption, 64 << 20);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Only the C library glibc has these options.
        }
    }

    public static void ReturnFreedMemoryToSystem()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var libraryHandle)
            && NativeLibrary.TryGetExport(libraryHandle, "malloc_trim", out _))
            _ = TrimHeap(keptBytes: 0);
    }

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nint keptBytes);

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetMallocOption(int option, int value);
}
