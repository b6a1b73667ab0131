using System.Collections.Concurrent;

namespace Korvu.Engine.Rendering;

/// <summary>Lets any thread free objects on the graphics card, such as textures.</summary>
static class Gpu
{
    static readonly ConcurrentQueue<(int WindowNumber, Action Unload)> PendingUnloads = new();

    /// <summary>
    /// The number of the current window, or 0 while no window is open. Objects that were created for an earlier window
    /// no longer exist.
    /// </summary>
    public static int WindowNumber { get; private set; }

    static int windowCount;

    /// <summary>Must be called after a window has been opened.</summary>
    public static void Open() => WindowNumber = ++windowCount;

    public static void Close()
    {
        Canvases.Atlas.Clear();
        RunPendingUnloads();
        TextureUploads.Clear();
        WindowNumber = 0;
    }

    public static void FreeLater<T>(int windowNumber, T ids, Action<T> unload)
    {
        if (windowNumber != 0 && windowNumber == WindowNumber)
            PendingUnloads.Enqueue((windowNumber, () => unload(ids)));
    }

    public static void RunPendingUnloads()
    {
        while (PendingUnloads.TryDequeue(out var item))
            if (item.WindowNumber == WindowNumber)
                item.Unload();
    }
}
