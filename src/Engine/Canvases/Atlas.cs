using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>Combines glyphs and sprites in a few textures, because each texture needs its own draw call.</summary>
public static class Atlas
{
    const int PageSize = 2048, Gap = 1;

    static readonly List<AtlasPage> Pages = [];

    internal static void UploadNewPictures()
    {
        lock (Pages)
            foreach (var page in Pages)
                page.Upload();
    }

    internal static void Clear()
    {
        lock (Pages)
        {
            Pages.ForEach(static page => page.Discard());
            Pages.Clear();
        }
    }

    /// <summary>The caller must not dispose the picture.</summary>
    internal static AtlasRegion Add(SKBitmap picture)
    {
        lock (Pages)
        {
            AtlasRegion region;
            if (Pages.Count > 0 && Pages[^1].TryAdd(picture, out region))
                return region;
            var isLarge = picture.Width >= PageSize / 2 || picture.Height >= PageSize / 2;
            var page = isLarge ? new AtlasPage(picture.Width + Gap, picture.Height + Gap)
                : new AtlasPage(PageSize, PageSize);
            // Only the last page receives further pictures, but the page of a large picture is already full.
            Pages.Insert(isLarge ? 0 : Pages.Count, page);
            page.TryAdd(picture, out region);
            return region;
        }
    }
}
