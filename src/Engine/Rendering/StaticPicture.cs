namespace Korvu.Engine.Rendering;

/// <summary>
/// A cached picture of all static objects, with colours and depths. It can be used while the camera does not move.
/// </summary>
sealed class StaticPicture(Screen screen) : IDisposable
{
    RenderTexture? texture;
    int lastStateHash;
    bool isDrawn;

    public RenderTexture Texture => texture!;

    public VisibleSet Objects { get; } = new();

    /// <summary>
    /// Draws the picture if necessary. Returns false if there are no static objects, or if something that influences
    /// the picture, such as the camera, has changed since the last frame.
    /// </summary>
    public bool TryPrepare(Painter painter, Camera camera, List<Renderer> renderers)
    {
        var stateHash = HashState(camera, renderers);
        if (stateHash != lastStateHash || stateHash == 0)
        {
            (lastStateHash, isDrawn) = (stateHash, false);
            return false;
        }
        if (isDrawn)
            return true;
        if (texture is null || (texture.Width, texture.Height) != (screen.Width, screen.Height))
        {
            texture?.Dispose();
            texture = new RenderTexture("Still", screen.Width, screen.Height)
            {
                HasMipmaps = false, HasDepthBuffer = true,
            };
        }
        Objects.Collect(renderers, camera, isStatic: true);
        painter.Draw(this, camera);
        return isDrawn = true;
    }

    public void Dispose() => texture?.Dispose();

    /// <summary>A hash of everything that influences the picture, or 0 if there are no static objects.</summary>
    int HashState(Camera camera, List<Renderer> renderers)
    {
        var hash = new HashCode();
        var isEmpty = true;
        foreach (var renderer in renderers)
        {
            if (renderer is not MeshRenderer { IsStatic: true } item || !item.IsVisibleTo(camera))
                continue;
            isEmpty = false;
            hash.Add(item);
            hash.Add(item.ChangeCount);
        }
        if (isEmpty)
            return 0;
        hash.Add(Gpu.SessionNumber);
        hash.Add(screen.Size);
        hash.Add(camera.View);
        hash.Add(camera.Projection);
        hash.Add((camera.TopColor, camera.BottomColor));
        hash.Add(camera.Lighting.GetHashCode());
        return hash.ToHashCode();
    }
}
