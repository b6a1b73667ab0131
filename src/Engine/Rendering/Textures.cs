/*
 * Registers each texture from its constructor until its disposal, for memory statistics and for
 * unloading. The set is locked on each access because textures may be created on several threads.
 */
namespace Korvu.Engine.Rendering;

/// <summary>All textures that have not been disposed.</summary>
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

    public static long TotalBytes
    {
        get
        {
            lock (All)
                return All.Sum(texture => texture.Bytes);
        }
    }

    /// <summary>
    /// Grows with each call of UploadPixels, so repeated uploads of the same texture count again.
    /// Mipmaps are not included.
    /// </summary>
    public static long UploadedBytes { get; internal set; }

    public static Dictionary<string, long> GetTotalBytesPerName()
    {
        lock (All)
            return All.GroupBy(static texture => texture.Name)
                .ToDictionary(static group => group.Key,
                    static group => group.Sum(static texture => texture.Bytes));
    }

    public static int UnloadUnused()
    {
        List<Texture> unused;
        // Collects the textures in a separate list first, because Dispose removes them from All,
        // which must not change while it is enumerated.
        lock (All)
            unused = [.. All.Where(texture => texture is { WasEverHeld: true, IsHeld: false })];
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
