using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>A texture that contains many small pictures.</summary>
public sealed class AtlasPage
{
    readonly int width, height;
    readonly List<(int Left, int Top, SKBitmap Picture)> added = [];
    int shelfTop, shelfHeight, shelfLeft;

    internal AtlasPage(int width, int height)
    {
        (this.width, this.height) = (width, height);
        Material = new Material("Atlas", Shader.Canvas) { Blend = Blend.Transparent, TwoSided = true };
        // The normals of the vertices contain parameters for drawing glyphs instead of directions.
        Material.SetKeyword("PLAIN_NORMAL", true);
    }

    /// <summary>Draws the pictures and glyphs of this page.</summary>
    internal Material Material { get; }

    /// <summary>Whether the window of this page has been closed.</summary>
    internal bool IsGone { get; private set; }

    /// <summary>
    /// Adds a picture to the current row or to a new row below it. Returns false if the page is full.
    /// </summary>
    internal bool TryAdd(SKBitmap picture, out AtlasRegion region)
    {
        // A transparent pixel between neighbours keeps them apart when the texture is smoothed.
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

    /// <summary>Updates the texture on the graphics card. Only for the thread of the window.</summary>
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
                // The gaps between pictures have to be transparent.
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
