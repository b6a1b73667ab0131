using System.Collections.Concurrent;

namespace Korvu.Engine.Rendering;

/// <summary>
/// Uploads pictures to the graphics card in several parts, because a large upload would interrupt the game. If a
/// picture is drawn before it is complete, the rest is uploaded at once.
/// </summary>
static class TextureUploads
{
    const int BytesPerFrame = 4 << 20;

    /// <summary>The limit while a screen is loading, when slow frames are better than a longer wait.</summary>
    const int BytesPerLoadingFrame = 64 << 20;

    static readonly ConcurrentQueue<Texture> Queue = [];

    public static void Add(Texture texture)
    {
        // Without a window, the texture would stay in the queue for ever.
        if (Gpu.SessionNumber == 0)
            return;
        texture.IsUploading = true;
        Queue.Enqueue(texture);
    }

    /// <summary>Uploads as much as is allowed in one frame.</summary>
    public static void UploadNext(bool isLoading)
    {
        var remaining = isLoading ? BytesPerLoadingFrame : BytesPerFrame;
        while (remaining > 0 && Queue.TryPeek(out var next))
        {
            remaining -= next.UploadPart(remaining);
            if (!next.IsUploading)
                Queue.TryDequeue(out _);
        }
    }

    /// <summary>Called when the window closes. The next window uploads each texture when it first draws it.</summary>
    public static void Clear()
    {
        while (Queue.TryDequeue(out var texture))
            texture.IsUploading = false;
    }
}
