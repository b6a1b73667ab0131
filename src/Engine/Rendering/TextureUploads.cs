/*
 * Spreads uploads over frames through a queue that any thread may fill. UploadNextParts spends a
 * byte budget on the texture at the front, which keeps its place until all its rows are sent.
 */
using System.Collections.Concurrent;

namespace Korvu.Engine.Rendering;

/// <summary>
/// Uploads textures to the graphics card in small parts, because a large upload would interrupt the game.
/// </summary>
static class TextureUploads
{
    const int MaxBytesPerFrame = 4 << 20;
    const int MaxBytesPerLoadingFrame = 64 << 20;

    static readonly ConcurrentQueue<Texture> PendingTextures = [];

    public static void Add(Texture texture)
    {
        var isWindowOpen = Gpu.WindowNumber != 0;
        // Without a window nothing is queued. The pixels stay in the texture, and GetTextureId
        // uploads them on first use.
        if (!isWindowOpen)
            return;
        texture.IsUploadPending = true;
        PendingTextures.Enqueue(texture);
    }

    public static void UploadNextParts(bool isGameLoading)
    {
        var remainingBytes = isGameLoading ? MaxBytesPerLoadingFrame : MaxBytesPerFrame;
        while (remainingBytes > 0 && PendingTextures.TryPeek(out var texture))
        {
            // May fall below zero, since UploadPart sends at least one row.
            remainingBytes -= texture.UploadPart(remainingBytes);
            if (!texture.IsUploadPending)
                PendingTextures.TryDequeue(out _);
        }
    }

    public static void Clear()
    {
        while (PendingTextures.TryDequeue(out var texture))
            texture.IsUploadPending = false;
    }
}
