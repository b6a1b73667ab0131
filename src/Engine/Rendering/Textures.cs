namespace Korvu.Engine.Rendering;

/// <summary>
/// All textures that have not been disposed. The memory of the graphics card is not garbage-collected, so unused
/// textures must be freed explicitly.
/// </summary>
public static class Textures
{
    static readonly HashSet<Texture> All = [];

    public static int Count
    {
        get
        {
            lock (All)
                return All.Count;
        }
    }

    public static long Bytes
    {
        get
        {
            lock (All)
                return All.Sum(texture => texture.Bytes);
        }
    }

    /// <summary>The total number of uploaded bytes. Uploads take time in the frame in which they happen.</summary>
    public static long UploadedBytes { get; internal set; }

    /// <summary>The total size of all textures with the same name.</summary>
    public static Dictionary<string, long> GetBytesByName()
    {
        lock (All)
            return All.GroupBy(static texture => texture.Name)
                .ToDictionary(static same => same.Key, static same => same.Sum(static texture => texture.Bytes));
    }

    /// <summary>Frees all textures that were held before and are no longer held. Returns their number.</summary>
    public static int UnloadUnused()
    {
        List<Texture> unused;
        lock (All)
            unused = [.. All.Where(texture => texture is { WasHeld: true, IsHeld: false })];
        unused.ForEach(texture => texture.Dispose());
        return unused.Count;
    }

    internal static void Add(Texture texture)
    {
        lock (All)
            All.Add(texture);
    }

    internal static void Remove(Texture texture)
    {
        lock (All)
            All.Remove(texture);
    }
}
