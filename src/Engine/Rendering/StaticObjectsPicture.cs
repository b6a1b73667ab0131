/*
 * Keeps a picture of the static objects that a camera may see, and uses a hash to decide whether
 * it is still right. TryPrepare runs each frame: it waits until the hash has stayed the same for
 * two calls, draws once and then reuses the picture. Texture and Objects only fit the current view
 * after it has returned true.
 */
namespace Korvu.Engine.Rendering;

/// <summary>Caches the picture of all static objects until it would look different.</summary>
sealed class StaticObjectsPicture(Screen screen) : IDisposable
{
    RenderTexture? texture;
    int lastStateHash;
    bool isDrawn;

    public RenderTexture Texture => texture!;

    public VisibleSet Objects { get; } = new();

    public bool TryPrepare(Painter painter, Camera camera, List<Renderer> renderers)
    {
        var stateHash = HashState(camera, renderers);
        // While the camera moves, the hash differs in each frame, so drawing a picture that is
        // outdated at once is avoided. A hash of 0 means that there is nothing to draw.
        if (stateHash != lastStateHash || stateHash == 0)
        {
            (lastStateHash, isDrawn) = (stateHash, false);
            return false;
        }
        if (isDrawn)
            return true;
        // The size belongs to the hash, so a resized screen clears isDrawn and control gets here
        // again.
        if (texture is null || (texture.Width, texture.Height) != (screen.Width, screen.Height))
        {
            texture?.Dispose();
            texture = new RenderTexture("Still", screen.Width, screen.Height)
            {
                HasMipmaps = false, HasDepthBuffer = true,
            };
        }
        Objects.Collect(renderers, camera, includesMoving: false);
        painter.DrawIntoStaticPicture(this, camera);
        return isDrawn = true;
    }

    public void Dispose() => texture?.Dispose();

    /// <summary>Returns 0 if there are no static objects.</summary>
    int HashState(Camera camera, List<Renderer> renderers)
    {
        var hash = new HashCode();
        var isEmpty = true;
        foreach (var renderer in renderers)
        {
            if (renderer is not MeshRenderer { IsStatic: true } staticRenderer || !staticRenderer.MayBeSeenBy(camera))
                continue;
            isEmpty = false;
            hash.Add(staticRenderer);
            // The change count covers what the reference alone cannot show, such as a moved
            // object. The order of the renderers also affects the hash.
            hash.Add(staticRenderer.ChangeCount);
        }
        if (isEmpty)
            return 0;
        // A new window needs a new picture, because all textures are lost when a window closes.
        hash.Add(Gpu.WindowNumber);
        hash.Add(screen.Size);
        hash.Add(camera.View);
        hash.Add(camera.Projection);
        hash.Add((camera.TopColor, camera.BottomColor));
        hash.Add(camera.Lighting.GetHashCode());
        return hash.ToHashCode();
    }
}
