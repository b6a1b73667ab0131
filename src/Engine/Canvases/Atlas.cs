using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Combines glyphs and sprites in a few textures, so that a whole canvas can be drawn at once. All pictures stay until
/// the window closes.
/// </summary>
public static class Atlas
{
    const int PageSize = 2048;

    static readonly List<AtlasPage> Pages = [];

    /// <summary>Uploads new pictures to the graphics card.</summary>
    internal static void Upload()
    {
        lock (Pages)
            foreach (var page in Pages)
                page.Upload();
    }

    /// <summary>Called when the window closes, because its textures are lost.</summary>
    internal static void Clear()
    {
        lock (Pages)
        {
            Pages.ForEach(static page => page.Discard());
            Pages.Clear();
        }
    }

    /// <summary>Adds a picture, which the atlas disposes after the upload.</summary>
    internal static AtlasRegion Add(SKBitmap picture)
    {
        lock (Pages)
        {
            AtlasRegion region;
            if (Pages.Count > 0 && Pages[^1].TryAdd(picture, out region))
                return region;
            // A large picture gets its own page. The last page stays the one that small pictures are added to.
            var isLarge = picture.Width >= PageSize / 2 || picture.Height >= PageSize / 2;
            var page = isLarge ? new AtlasPage(picture.Width + 1, picture.Height + 1)
                : new AtlasPage(PageSize, PageSize);
            Pages.Insert(isLarge ? 0 : Pages.Count, page);
            page.TryAdd(picture, out region);
            return region;
        }
    }
}
