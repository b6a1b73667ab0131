namespace Korvu.Engine.Rendering;

/// <summary>
/// Every texture that has not been disposed. Graphics memory is not garbage-collected, so someone has to know what can
/// go.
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

    /// <summary>
    /// What has been brought to the graphics card so far, which takes time in the frame that does it.
    /// </summary>
    public static long BytesSent { get; internal set; }

    /// <summary>How large all pictures of a name are together.</summary>
    public static Dictionary<string, long> CountBytes()
    {
        lock (All)
            return All.GroupBy(static texture => texture.Name)
                .ToDictionary(static same => same.Key, static same => same.Sum(static texture => texture.Bytes));
    }

    /// <summary>Frees every texture that had a holder once and has none alive now, and tells how many.</summary>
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
