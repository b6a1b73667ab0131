namespace Korvu.Engine.Canvases;

/// <summary>
/// Glyphs and sprites side by side on few textures, so that a whole canvas can be drawn at once. What is in stays in.
/// </summary>
public static class Atlas
{
    const int PageSize = 2048;

    static readonly List<AtlasPage> Pages = [];

    /// <summary>Brings what was added to the graphics card.</summary>
    internal static void Upload()
    {
        lock (Pages)
            foreach (var page in Pages)
                page.Upload();
    }

    /// <summary>Adds a picture: four bytes a pixel, colours multiplied by opacity, the top row first.</summary>
    public static AtlasRegion Add(int width, int height, ReadOnlySpan<byte> rgba)
    {
        lock (Pages)
        {
            AtlasRegion region;
            if (Pages.Count > 0 && Pages[^1].TryAdd(width, height, rgba, out region))
                return region;
            // A picture larger than a page gets one to itself, below the page that is still being filled.
            var isLarge = width >= PageSize / 2 || height >= PageSize / 2;
            var page = isLarge ? new AtlasPage(width + 1, height + 1) : new AtlasPage(PageSize, PageSize);
            Pages.Insert(isLarge ? 0 : Pages.Count, page);
            page.TryAdd(width, height, rgba, out region);
            return region;
        }
    }
}
