namespace Korvu.Engine.Canvases;

/// <summary>One texture full of small pictures. The pixels stay in memory, so that a new window can have them too.</summary>
public sealed class AtlasPage
{
    readonly int width, height;
    readonly byte[] pixels;
    int shelfTop, shelfHeight, shelfLeft;
    int changedFrom, changedTo;

    internal AtlasPage(int width, int height)
    {
        (this.width, this.height, changedFrom) = (width, height, height);
        pixels = new byte[width * height * 4];
        Material = new Material("Atlas", Shader.Canvas) { Blend = Blend.Transparent, TwoSided = true };
        // The vertices' normals are no directions but tell how to read a glyph.
        Material.SetKeyword("PLAIN_NORMAL", true);
    }

    /// <summary>Draws the pictures and glyphs of this page.</summary>
    internal Material Material { get; }

    /// <summary>Places a picture on the current shelf or on a new one below it; false where the page has no room left.</summary>
    internal bool TryAdd(int pictureWidth, int pictureHeight, ReadOnlySpan<byte> rgba, out AtlasRegion region)
    {
        // A gap of one clear pixel keeps neighbours out of the smoothing at the edges.
        var (outerWidth, outerHeight) = (pictureWidth + 1, pictureHeight + 1);
        region = default;
        if (shelfLeft + outerWidth > width)
            (shelfTop, shelfHeight, shelfLeft) = (shelfTop + shelfHeight, 0, 0);
        if (outerWidth > width || shelfTop + outerHeight > height)
            return false;

        lock (pixels)
        {
            for (var row = 0; row < pictureHeight; row++)
                rgba.Slice(row * pictureWidth * 4, pictureWidth * 4).CopyTo(pixels.AsSpan(((shelfTop + row) * width + shelfLeft) * 4));
            (changedFrom, changedTo) = (Math.Min(changedFrom, shelfTop), Math.Max(changedTo, shelfTop + outerHeight));
        }
        var size = new Vector2(width, height);
        region = new AtlasRegion(this, new Vector2(shelfLeft, shelfTop) / size,
            new Vector2(shelfLeft + pictureWidth, shelfTop + pictureHeight) / size);
        shelfLeft += outerWidth;
        shelfHeight = Math.Max(shelfHeight, outerHeight);
        return true;
    }

    /// <summary>Brings the page on the graphics card up to date; only the window's thread may ask.</summary>
    internal void Upload()
    {
        lock (pixels)
        {
            if (Material.MainTexture is not { Exists: true } texture)
            {
                Material.MainTexture?.Dispose();
                Material.MainTexture = texture = new Texture("Atlas", width, height) { Mipmaps = false };
                // The rest is never drawn before something is there.
                texture.Reserve();
                (changedFrom, changedTo) = (0, shelfTop + shelfHeight);
            }
            if (changedFrom >= changedTo)
                return;
            texture.SetPixels(0, changedFrom, width, changedTo - changedFrom, pixels.AsSpan(changedFrom * width * 4));
            (changedFrom, changedTo) = (height, 0);
        }
    }
}
