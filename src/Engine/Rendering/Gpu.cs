using System.Collections.Concurrent;

namespace Korvu.Engine.Rendering;

/// <summary>
/// Frees objects on the graphics card, which only the window's thread can do. When the window closes, all objects are
/// lost.
/// </summary>
static class Gpu
{
    static readonly ConcurrentQueue<(int Session, Action Unload)> Garbage = new();

    /// <summary>Each window starts a new session. The number is 0 while no window is open.</summary>
    public static int SessionNumber { get; private set; }

    static int sessionCount;

    public static void Open() => SessionNumber = ++sessionCount;

    public static void Close()
    {
        Canvases.Atlas.Clear();
        FreeGarbage();
        TextureUploads.Clear();
        SessionNumber = 0;
    }

    /// <summary>Frees objects at the end of the frame. Any thread can call this, even in a finalizer.</summary>
    public static void FreeLater<T>(int session, T ids, Action<T> unload)
    {
        if (session != 0 && session == SessionNumber)
            Garbage.Enqueue((session, () => unload(ids)));
    }

    public static void FreeGarbage()
    {
        while (Garbage.TryDequeue(out var item))
            if (item.Session == SessionNumber)
                item.Unload();
    }
}
