using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>One texture full of small pictures.</summary>
public sealed class AtlasPage
{
    readonly int width, height;
    readonly List<(int Left, int Top, SKBitmap Picture)> added = [];
    int shelfTop, shelfHeight, shelfLeft;

    internal AtlasPage(int width, int height)
    {
        (this.width, this.height) = (width, height);
        Material = new Material("Atlas", Shader.Canvas) { Blend = Blend.Transparent, TwoSided = true };
        // The vertices' normals are no directions but tell how to read a glyph.
        Material.SetKeyword("PLAIN_NORMAL", true);
    }

    /// <summary>Draws the pictures and glyphs of this page.</summary>
    internal Material Material { get; }

    /// <summary>Whether its window has closed.</summary>
    internal bool IsGone { get; private set; }

    /// <summary>
    /// Places a picture on the current shelf or on a new one below it; false where the page has no room left.
    /// </summary>
    internal bool TryAdd(SKBitmap picture, out AtlasRegion region)
    {
        // A gap of one clear pixel keeps neighbours out of the smoothing at the edges.
        var (outerWidth, outerHeight) = (picture.Width + 1, picture.Height + 1);
        region = default;
        if (shelfLeft + outerWidth > width)
            (shelfTop, shelfHeight, shelfLeft) = (shelfTop + shelfHeight, 0, 0);
        if (outerWidth > width || shelfTop + outerHeight > height)
            return false;

        lock (added)
            added.Add((shelfLeft, shelfTop, picture));
        var size = new Vector2(width, height);
        region = new AtlasRegion(this, new Vector2(shelfLeft, shelfTop) / size,
            new Vector2(shelfLeft + picture.Width, shelfTop + picture.Height) / size);
        shelfLeft += outerWidth;
        shelfHeight = Math.Max(shelfHeight, outerHeight);
        return true;
    }

    /// <summary>Brings the page on the graphics card up to date; only the window's thread may ask.</summary>
    internal void Upload()
    {
        lock (added)
        {
            if (added.Count == 0)
                return;
            if (Material.MainTexture is not { } texture)
            {
                var page = new RenderTexture("Atlas", width, height) { Mipmaps = false };
                Material.MainTexture = texture = page;
                // The gaps between the pictures have to be clear.
                page.DrawInto();
                Painter.Clear(Color.Clear);
            }
            foreach (var (left, top, picture) in added)
            {
                texture.SetPixels(left, top, picture.Width, picture.Height, picture.GetPixelSpan());
                picture.Dispose();
            }
            added.Clear();
        }
    }

    internal void Leave()
    {
        IsGone = true;
        Material.MainTexture?.Dispose();
        lock (added)
        {
            added.ForEach(static waiting => waiting.Picture.Dispose());
            added.Clear();
        }
    }
}
