using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Glyphs and sprites side by side on few textures, so that a whole canvas can be drawn at once. What is in stays in as
/// long as the window.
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

    /// <summary>
    /// The window closes and takes the textures along. Who shows a picture in the next one adds it anew.
    /// </summary>
    internal static void Clear()
    {
        lock (Pages)
        {
            Pages.ForEach(static page => page.Leave());
            Pages.Clear();
        }
    }

    /// <summary>Adds a picture, which it disposes when it has no more use for it.</summary>
    internal static AtlasRegion Add(SKBitmap picture)
    {
        lock (Pages)
        {
            AtlasRegion region;
            if (Pages.Count > 0 && Pages[^1].TryAdd(picture, out region))
                return region;
            // A picture larger than a page gets one to itself, below the page that is still being filled.
            var isLarge = picture.Width >= PageSize / 2 || picture.Height >= PageSize / 2;
            var page = isLarge ? new AtlasPage(picture.Width + 1, picture.Height + 1)
                : new AtlasPage(PageSize, PageSize);
            Pages.Insert(isLarge ? 0 : Pages.Count, page);
            page.TryAdd(picture, out region);
            return region;
        }
    }
}
