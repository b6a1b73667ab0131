using System.Collections.Concurrent;

namespace Korvu.Engine.Canvases;

/// <summary>An artwork with its size and resolution.</summary>
readonly record struct SheetKey(Artwork Artwork, Vector2 Size, float Density);

/// <summary>The texture of a painted artwork.</summary>
sealed class PaintedSheet(SheetKey key, Texture texture, Material material)
{
    static long departures;

    int viewers;

    public SheetKey Key { get; } = key;

    public Texture Texture { get; } = texture;

    public Material Material { get; } = material;

    public bool IsUsable => Texture.Exists;

    public bool IsShown => viewers > 0;

    /// <summary>
    /// The order in which paintings stopped being shown. Artwork that was painted in advance counts as shown until
    /// then.
    /// </summary>
    public long LeftAt { get; private set; } = Interlocked.Increment(ref departures);

    public void Enter() => viewers++;

    public void Leave()
    {
        viewers--;
        LeftAt = Interlocked.Increment(ref departures);
    }
}

/// <summary>Paints all artworks on several threads and caches them.</summary>
static class PaintedSheets
{
    /// <summary>
    /// Up to this size, artworks that nobody shows are kept, so that a screen opens quickly the next time.
    /// </summary>
    const long KeptBytes = 64 << 20;

    static readonly float[] Densities = [0.67f, 1, 1.34f, 2];

    static readonly ConcurrentDictionary<SheetKey, PaintedSheet> Sheets = [];

    static volatile bool hasNew;

    /// <summary>
    /// Rounds the resolution to a few steps, so that resizing the window does not repaint everything all the time.
    /// </summary>
    public static float Density(float pixelsPerUnit)
    {
        foreach (var density in Densities)
            if (pixelsPerUnit <= density * 1.02f)
                return density;
        return Densities[^1];
    }

    /// <summary>Assigns a picture to every painting. Returns whether some pictures are still missing.</summary>
    public static bool Serve(List<Painting> paintings, HashSet<SheetKey> missing, ref Task? aside, bool paintsAside)
    {
        var isComing = false;
        for (var i = 0; i < paintings.Count; i++)
            if (paintings[i].Missing() is not { } key)
                continue;
            else if (!Sheets.TryGetValue(key, out var sheet) || !sheet.IsUsable)
                missing.Add(key);
            else if (paintsAside && sheet.Texture.IsOnItsWay)
                isComing = true;
            else
                paintings[i].Show(sheet);
        if (hasNew)
            Forget();
        if (missing.Count == 0)
            return isComing;
        if (!paintsAside)
        {
            Paint(paintings, missing);
            return false;
        }
        if (aside is null or { IsCompleted: true })
        {
            aside?.GetAwaiter().GetResult();
            var wanted = missing.ToArray();
            aside = Task.Run(() => Paint(wanted));
        }
        missing.Clear();
        return true;
    }

    /// <summary>Paints one after the other, to leave processor time for the game.</summary>
    public static void PaintAhead(IEnumerable<SheetKey> wanted)
    {
        foreach (var key in wanted)
            if (!Sheets.TryGetValue(key, out var sheet) || !sheet.IsUsable)
                Keep(Paint(key));
    }

    static void Paint(IEnumerable<SheetKey> wanted) =>
        Parallel.ForEach(wanted.OrderByDescending(static key => key.Size.X * key.Size.Y),
            static key => Keep(Paint(key)));

    static void Keep(PaintedSheet made)
    {
        lock (Sheets)
        {
            Sheets.TryGetValue(made.Key, out var other);
            if (other is { IsUsable: true })
            {
                made.Texture.Dispose();
                return;
            }
            other?.Texture.Dispose();
            made.Texture.Hold(Sheets);
            Sheets[made.Key] = made;
            hasNew = true;
        }
    }

    static void Paint(List<Painting> paintings, HashSet<SheetKey> missing)
    {
        Paint(missing);
        missing.Clear();
        foreach (var painting in paintings)
            if (painting.Missing() is { } key && Sheets.TryGetValue(key, out var sheet))
                painting.Show(sheet);
    }

    static PaintedSheet Paint(SheetKey key)
    {
        var over = key.Artwork.Overhang;
        var (width, height) = (key.Size.X + over.X + over.Z, key.Size.Y + over.Y + over.W);
        var (across, down) = ((int)MathF.Ceiling(width * key.Density), (int)MathF.Ceiling(height * key.Density));
        var texture = Texture.Paint(key.Artwork.GetType().Name, across, down, canvas =>
        {
            canvas.Scale(across / width, down / height);
            key.Artwork.Paint(canvas, SkiaSharp.SKRect.Create(over.X, over.W, key.Size.X, key.Size.Y));
        }, mipmaps: false);
        var material = new Material("Painting", Shader.Unlit)
        {
            Blend = Blend.Transparent, TwoSided = true, MainTexture = texture,
        };
        material.SetKeyword("PLAIN_NORMAL", true);
        return new PaintedSheet(key, texture, material);
    }

    /// <summary>If the cache is too large, frees the artworks that have been unused for the longest time.</summary>
    static void Forget()
    {
        hasNew = false;
        var kept = 0L;
        foreach (var sheet in Sheets.Values.Where(static sheet => !sheet.IsShown)
            .OrderByDescending(static sheet => sheet.LeftAt))
            if ((kept += sheet.Texture.Bytes) > KeptBytes && Sheets.TryRemove(sheet.Key, out _))
                sheet.Texture.Dispose();
    }
}
