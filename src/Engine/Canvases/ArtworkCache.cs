/*
 * Paints artworks into textures and keeps one texture per combination of artwork, size and
 * density. UpdateImages goes through the images, gives each a stored picture or collects its
 * missing key, and then has those keys painted in a task or, without background painting, before
 * it returns. PaintAhead fills the same dictionary in advance. Both paths end in Store, which adds
 * entries under a lock, while FreeOldestUnused removes pictures that no image shows.
 * ArtworkImage.Show keeps the use counts on which that decision rests.
 */
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Korvu.Engine.Canvases;

readonly record struct ArtworkKey(Artwork Artwork, Vector2 Size, float Density);

sealed class PaintedArtwork(ArtworkKey key, Texture texture, Material material)
{
    int imageCount;

    public ArtworkKey Key { get; } = key;

    public Texture Texture { get; } = texture;

    public Material Material { get; } = material;

    public bool IsUsable => Texture.HasContent;

    public bool IsShown => imageCount > 0;

    /// <summary>
    /// Starts at the creation time, so a picture painted ahead but not yet shown counts as recently
    /// used and is freed after older ones.
    /// </summary>
    public long LastUseTimestamp { get; private set; } = Stopwatch.GetTimestamp();

    public void StartUse() => imageCount++;

    public void EndUse()
    {
        imageCount--;
        LastUseTimestamp = Stopwatch.GetTimestamp();
    }
}

/// <summary>Paints artworks and keeps them for the next time.</summary>
static class ArtworkCache
{
    /// <summary>
    /// 64 MiB, counted over pictures that no image shows. Shown pictures neither count towards it
    /// nor are freed.
    /// </summary>
    const long MaxUnusedBytes = 64 << 20;

    static readonly float[] Densities = [0.67f, 1, 1.34f, 2];

    static readonly ConcurrentDictionary<ArtworkKey, PaintedArtwork> Artworks = [];

    static volatile bool hasNewArtworks;

    /// <summary>Returns one of a few densities, so that a resized window rarely has to be repainted.</summary>
    public static float ChooseDensity(float pixelsPerUnit)
    {
        // The densities must stay in ascending order, because the first one that suffices is
        // taken, with 2% tolerance. For example, 1.01 gives 1 and 1.1 gives 1.34, while 3 exceeds
        // them all and gives 2, so that picture is magnified.
        foreach (var density in Densities)
            if (pixelsPerUnit <= density * 1.02f)
                return density;
        return Densities[^1];
    }

    /// <summary>
    /// Shows the artworks that are ready, and paints those that are missing. Returns whether some are not ready yet.
    /// </summary>
    public static bool UpdateImages(List<ArtworkImage> images, ref Task? paintingTask, bool paintsInBackground)
    {
        HashSet<ArtworkKey>? unpaintedArtworks = null;
        var isUploading = false;
        for (var i = 0; i < images.Count; i++)
            if (images[i].GetArtworkKey() is not { } key)
                images[i].Show(null);
            else if (images[i].CanKeepPicture(key))
                continue;
            else if (!Artworks.TryGetValue(key, out var painted) || !painted.IsUsable)
                (unpaintedArtworks ??= []).Add(key);
            else if (paintsInBackground && painted.Texture.IsUploadPending)
                isUploading = true;
            else
                images[i].Show(painted);
        // Runs after the loop, when the pictures shown in this pass already have a raised use
        // count and cannot be freed.
        if (hasNewArtworks)
            FreeOldestUnused();
        if (unpaintedArtworks is null)
            return isUploading;
        if (!paintsInBackground)
        {
            PaintAndShow(images, unpaintedArtworks);
            return false;
        }
        // One painting task runs at a time. Keys that are missing meanwhile are collected again by
        // a later call.
        if (paintingTask is null or { IsCompleted: true })
        {
            // The task has completed, so this does not wait, but it rethrows an exception from
            // painting.
            paintingTask?.GetAwaiter().GetResult();
            paintingTask = Task.Run(() => PaintInParallel(unpaintedArtworks));
        }
        return true;
    }

    /// <summary>Paints the artworks one by one, which leaves processor time for the game.</summary>
    public static void PaintAhead(IEnumerable<ArtworkKey> keys)
    {
        foreach (var key in keys)
            if (!Artworks.TryGetValue(key, out var painted) || !painted.IsUsable)
                Store(Paint(key));
    }

    /// <summary>
    /// Blocks until all keys are painted. Large areas come first, so a long painting is less likely
    /// to be left running alone at the end.
    /// </summary>
    static void PaintInParallel(IEnumerable<ArtworkKey> keys) =>
        Parallel.ForEach(keys.OrderByDescending(static key => key.Size.X * key.Size.Y),
            static key => Store(Paint(key)));

    /// <summary>
    /// PaintAhead and a painting task can paint the same key at once. The first usable picture
    /// stays, because images may already show it, and the later texture is disposed.
    /// </summary>
    static void Store(PaintedArtwork painted)
    {
        lock (Artworks)
        {
            Artworks.TryGetValue(painted.Key, out var existing);
            if (existing is { IsUsable: true })
            {
                painted.Texture.Dispose();
                return;
            }
            existing?.Texture.Dispose();
            painted.Texture.Hold(Artworks);
            Artworks[painted.Key] = painted;
            // Set after the entry is in the dictionary, so a thread that sees the flag also finds
            // the picture.
            hasNewArtworks = true;
        }
    }

    static void PaintAndShow(List<ArtworkImage> images, HashSet<ArtworkKey> unpaintedArtworks)
    {
        PaintInParallel(unpaintedArtworks);
        foreach (var image in images)
            if (image.GetArtworkKey() is { } key && Artworks.TryGetValue(key, out var painted))
                image.Show(painted);
    }

    static PaintedArtwork Paint(ArtworkKey key)
    {
        var overhang = key.Artwork.Overhang;
        // X, Y, Z and W are the left, bottom, right and top overhang. A size of 100 × 40 with
        // overhang (4, 6, 4, 2) gives 108 × 48 units, which at density 1.34 becomes 145 × 65
        // pixels.
        var (width, height) = (key.Size.X + overhang.X + overhang.Z, key.Size.Y + overhang.Y + overhang.W);
        var (pixelWidth, pixelHeight) =
            ((int)MathF.Ceiling(width * key.Density), (int)MathF.Ceiling(height * key.Density));
        var texture = Texture.Paint(key.Artwork.GetType().Name, pixelWidth, pixelHeight, canvas =>
        {
            // Rounding up makes the texture slightly larger than the density asks for, so the
            // scale comes from the real pixel counts and the picture fills the texture to its
            // edges.
            canvas.Scale(pixelWidth / width, pixelHeight / height);
            key.Artwork.Paint(canvas, SkiaSharp.SKRect.Create(overhang.X, overhang.W, key.Size.X, key.Size.Y));
        }, mipmaps: false);
        var material = new Material("Painting", Shader.Unlit)
        {
            Blend = SurfaceBlend.Transparent, IsTwoSided = true, MainTexture = texture,
        };
        // The shader need not rotate the normals, because they do not affect unlit pictures.
        material.SetKeyword("PLAIN_NORMAL", true);
        return new PaintedArtwork(key, texture, material);
    }

    static void FreeOldestUnused()
    {
        // Cleared before the scan, so a picture stored during the scan sets it again and causes
        // another one.
        hasNewArtworks = false;
        var unusedBytes = 0L;
        // Goes from the most to the least recently used and frees each picture at which the sum
        // exceeds the limit. With unused pictures of 30, 30 and 10 MiB, the sums are 30, 60 and
        // 70, so the last is freed.
        foreach (var painted in Artworks.Values.Where(static painted => !painted.IsShown)
            .OrderByDescending(static painted => painted.LastUseTimestamp))
            if ((unusedBytes += painted.Texture.Bytes) > MaxUnusedBytes && Artworks.TryRemove(painted.Key, out _))
                painted.Texture.Dispose();
    }
}
