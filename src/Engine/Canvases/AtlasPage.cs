using SkiaSharp;

namespace Korvu.Engine.Canvases;

/// <summary>A texture that contains many small pictures.</summary>
public sealed class AtlasPage
{
    readonly int width, height;
    readonly List<(int Left, int Top, SKBitmap Picture)> pendingPictures = [];
    int rowTop, rowHeight, nextLeft;

    internal AtlasPage(int width, int height)
    {
        (this.width, this.height) = (width, height);
        Material = new Material("Atlas", Shader.Canvas) { Blend = SurfaceBlend.Transparent, IsTwoSided = true };
        // The normals of the vertices are not directions here. They contain parameters for drawing glyphs.
        Material.SetKeyword("PLAIN_NORMAL", true);
    }

    /// <summary>The material for drawing the pictures of this page.</summary>
    internal Material Material { get; }

    /// <summary>Whether the pictures of this page are gone and have to be added to another page.</summary>
    internal bool IsDiscarded { get; private set; }

    /// <summary>
    /// Adds a picture to the current row or to a new row below it. Returns false if the page is full.
    /// </summary>
    internal bool TryAdd(SKBitmap picture, out AtlasRegion region)
    {
        // A transparent pixel between two pictures keeps their colours from mixing when they are scaled.
        var (outerWidth, outerHeight) = (picture.Width + 1, picture.Height + 1);
        region = default;
        if (nextLeft + outerWidth > width)
            (rowTop, rowHeight, nextLeft) = (rowTop + rowHeight, 0, 0);
        if (outerWidth > width || rowTop + outerHeight > height)
            return false;

        lock (pendingPictures)
            pendingPictures.Add((nextLeft, rowTop, picture));
        var size = new Vector2(width, height);
        region = new AtlasRegion(this, new Vector2(nextLeft, rowTop) / size,
            new Vector2(nextLeft + picture.Width, rowTop + picture.Height) / size);
        nextLeft += outerWidth;
        rowHeight = Math.Max(rowHeight, outerHeight);
        return true;
    }

    /// <summary>Copies new pictures to the graphics card. Must be called on the thread of the window.</summary>
    internal void Upload()
    {
        lock (pendingPictures)
        {
            if (pendingPictures.Count == 0)
                return;
            if (Material.MainTexture is not { } texture)
            {
                var newTexture = new RenderTexture("Atlas", width, height) { HasMipmaps = false };
                Material.MainTexture = texture = newTexture;
                // The gaps between pictures have to be transparent.
                newTexture.Activate();
                Painter.Clear(Color.Clear);
            }
            foreach (var (left, top, picture) in pendingPictures)
            {
                texture.SetPixels(left, top, picture.Width, picture.Height, picture.GetPixelSpan());
                picture.Dispose();
            }
            pendingPictures.Clear();
        }
    }

    internal void Discard()
    {
        IsDiscarded = true;
        Material.MainTexture?.Dispose();
        lock (pendingPictures)
        {
            pendingPictures.ForEach(static pending => pending.Picture.Dispose());
            pendingPictures.Clear();
        }
    }
}
