namespace Korvu.Engine.Rendering;

/// <summary>
/// A cached picture of all objects that never move, with colours and depths, in the best quality. It stays valid while
/// the camera does not move.
/// </summary>
sealed class StillPicture(Screen screen) : IDisposable
{
    RenderTexture? texture;
    int seen;
    bool isDrawn;

    public RenderTexture Texture => texture!;

    public VisibleSet Things { get; } = new();

    /// <summary>
    /// Whether the picture is valid for the camera's current view. False if there is nothing to cache.
    /// </summary>
    public bool IsGood(Painter painter, Camera camera, List<Renderer> all)
    {
        var now = Look(camera, all);
        if (now != seen || now == 0)
        {
            (seen, isDrawn) = (now, false);
            return false;
        }
        if (isDrawn)
            return true;
        if (texture is null || (texture.Width, texture.Height) != (screen.Width, screen.Height))
        {
            texture?.Dispose();
            texture = new RenderTexture("Still", screen.Width, screen.Height) { Mipmaps = false, HasDepth = true };
        }
        Things.Collect(all, camera, still: true);
        painter.Draw(this, camera);
        return isDrawn = true;
    }

    public void Dispose() => texture?.Dispose();

    /// <summary>A hash of everything that influences the picture, or 0 if there are no objects for it.</summary>
    int Look(Camera camera, List<Renderer> all)
    {
        var look = new HashCode();
        var isEmpty = true;
        foreach (var renderer in all)
        {
            if (renderer is not MeshRenderer { IsStill: true } thing || !thing.IsFor(camera))
                continue;
            isEmpty = false;
            look.Add(thing);
            look.Add(thing.Changes);
        }
        if (isEmpty)
            return 0;
        look.Add(Gpu.Session);
        look.Add(screen.Size);
        look.Add(camera.View);
        look.Add(camera.Projection);
        look.Add((camera.TopColor, camera.BottomColor));
        look.Add(camera.Lighting.GetHashCode());
        return look.ToHashCode();
    }
}
