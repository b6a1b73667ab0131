using System.Collections.Concurrent;

namespace Korvu.Engine.Rendering;

/// <summary>
/// Pictures that were painted beside the game, on their way to the graphics card. A large one would halt the game if it
/// went at once, so each frame brings a part. Whatever is drawn before its turn has come goes whole.
/// </summary>
static class Deliveries
{
    const int BytesPerFrame = 4 << 20;

    /// <summary>A player who waits for a screen is kept longer by its pictures than by a slow frame.</summary>
    const int BytesPerHurriedFrame = 64 << 20;

    static readonly ConcurrentQueue<Texture> Waiting = [];

    public static void Add(Texture texture)
    {
        // Without a window they would wait for ever.
        if (Gpu.Session == 0)
            return;
        texture.IsOnItsWay = true;
        Waiting.Enqueue(texture);
    }

    /// <summary>Brings the next part.</summary>
    public static void Continue(bool isInHurry)
    {
        var left = isInHurry ? BytesPerHurriedFrame : BytesPerFrame;
        while (left > 0 && Waiting.TryPeek(out var next))
        {
            left -= next.Send(left);
            if (!next.IsOnItsWay)
                Waiting.TryDequeue(out _);
        }
    }

    /// <summary>The window closes: what has not arrived goes whole to the next one.</summary>
    public static void Clear()
    {
        while (Waiting.TryDequeue(out var texture))
            texture.IsOnItsWay = false;
    }
}
