using System.Collections.Concurrent;

namespace Korvu.Engine.Rendering;

/// <summary>
/// Uploads pictures to the graphics card in several parts, because a large upload would interrupt the game. If a
/// picture is drawn before it is complete, the rest is uploaded at once.
/// </summary>
static class Deliveries
{
    const int BytesPerFrame = 4 << 20;

    /// <summary>
    /// While the player waits for a screen, longer frames are better than waiting longer for the pictures.
    /// </summary>
    const int BytesPerHurriedFrame = 64 << 20;

    static readonly ConcurrentQueue<Texture> Waiting = [];

    public static void Add(Texture texture)
    {
        // Without a window, the upload would never finish.
        if (Gpu.Session == 0)
            return;
        texture.IsOnItsWay = true;
        Waiting.Enqueue(texture);
    }

    /// <summary>Uploads the next part.</summary>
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

    /// <summary>Called when the window closes. The next window gets all pictures from the start.</summary>
    public static void Clear()
    {
        while (Waiting.TryDequeue(out var texture))
            texture.IsOnItsWay = false;
    }
}
