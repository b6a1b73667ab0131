using System.Collections.Concurrent;

namespace Korvu.Engine.Rendering;

/// <summary>
/// Manages objects on the graphics card. They are lost when the window closes, and only the window's thread can free
/// them.
/// </summary>
static class Gpu
{
    static readonly ConcurrentQueue<(int Session, Action Free)> Garbage = new();

    /// <summary>The number of the current window, or 0. Objects from earlier windows no longer exist.</summary>
    public static int Session { get; private set; }

    static int sessions;

    public static void Open() => Session = ++sessions;

    public static void Close()
    {
        Canvases.Atlas.Clear();
        FreeGarbage();
        TextureUploads.Clear();
        Session = 0;
    }

    /// <summary>Frees objects at the end of the frame. Can be called from a finalizer.</summary>
    public static void Free<T>(int session, T ids, Action<T> free)
    {
        if (session != 0 && session == Session)
            Garbage.Enqueue((session, () => free(ids)));
    }

    public static void FreeGarbage()
    {
        while (Garbage.TryDequeue(out var item))
            if (item.Session == Session)
                item.Free();
    }
}
