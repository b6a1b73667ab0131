using System.Collections.Concurrent;

namespace Korvu.Engine.Rendering;

/// <summary>
/// The graphics card's memory: what was uploaded lives as long as the window, and only the window's thread may free it.
/// </summary>
static class Gpu
{
    static readonly ConcurrentQueue<(int Session, Action Free)> Garbage = new();

    /// <summary>The number of the window that is open; 0 without one. What another one uploaded is gone.</summary>
    public static int Session { get; private set; }

    static int sessions;

    public static void Open() => Session = ++sessions;

    public static void Close()
    {
        Canvases.Atlas.Clear();
        Sweep();
        Deliveries.Clear();
        Session = 0;
    }

    /// <summary>Frees ids at the end of the frame; may be called from a finalizer.</summary>
    public static void Free<T>(int session, T ids, Action<T> free)
    {
        if (session != 0 && session == Session)
            Garbage.Enqueue((session, () => free(ids)));
    }

    public static void Sweep()
    {
        while (Garbage.TryDequeue(out var item))
            if (item.Session == Session)
                item.Free();
    }
}
