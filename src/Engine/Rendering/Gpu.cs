using System.Collections.Concurrent;

namespace Korvu.Engine.Rendering;

/// <summary>Lets any thread free objects on the graphics card, such as textures.</summary>
static class Gpu
{
    static readonly ConcurrentQueue<(int SessionNumber, Action Unload)> PendingUnloads = new();

    /// <summary>
    /// Increases with each new window, because the objects of the previous window are lost. 0 while no window is open.
    /// </summary>
    public static int SessionNumber { get; private set; }

    static int sessionCount;

    public static void Open() => SessionNumber = ++sessionCount;

    public static void Close()
    {
        Canvases.Atlas.Clear();
        RunPendingUnloads();
        TextureUploads.Clear();
        SessionNumber = 0;
    }

    /// <summary>Frees objects at the end of the frame. Finalizers may call this, too.</summary>
    public static void FreeLater<T>(int sessionNumber, T ids, Action<T> unload)
    {
        if (sessionNumber != 0 && sessionNumber == SessionNumber)
            PendingUnloads.Enqueue((sessionNumber, () => unload(ids)));
    }

    public static void RunPendingUnloads()
    {
        while (PendingUnloads.TryDequeue(out var item))
            if (item.SessionNumber == SessionNumber)
                item.Unload();
    }
}
