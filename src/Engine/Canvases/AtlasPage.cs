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
        // Instead of normals, the vertices of a canvas have drawing parameters, which the shader must not rotate.
        Material.SetKeyword("PLAIN_NORMAL", true);
    }

    internal Material Material { get; }

    internal bool IsDiscarded { get; private set; }

    internal bool TryAdd(SKBitmap picture, out AtlasRegion region)
    {
        // A transparent pixel between two pictures keeps their colours from mixing when the pictures are scaled.
        var (widthWithGap, heightWithGap) = (picture.Width + 1, picture.Height + 1);
        region = default;
        if (nextLeft + widthWithGap > width)
            (rowTop, rowHeight, nextLeft) = (rowTop + rowHeight, 0, 0);
        if (widthWithGap > width || rowTop + heightWithGap > height)
            return false;

        lock (pendingPictures)
            pendingPictures.Add((nextLeft, rowTop, picture));
        var size = new Vector2(width, height);
        region = new AtlasRegion(this, new Vector2(nextLeft, rowTop) / size,
            new Vector2(nextLeft + picture.Width, rowTop + picture.Height) / size);
        nextLeft += widthWithGap;
        rowHeight = Math.Max(rowHeight, heightWithGap);
        return true;
    }

    /// <summary>Must be called on the window's thread.</summary>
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
                // A new texture has random colours, but the gaps between pictures must be transparent.
                newTexture.UseAsTarget();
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
