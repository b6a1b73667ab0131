namespace Korvu.Engine.Rendering;

/// <summary>
/// What a camera sees of the things that never move: colours and depths, drawn once and in the best quality. It holds
/// as long as the camera stands still, and is drawn anew as soon as it does so again.
/// </summary>
sealed class StillPicture(Screen screen) : IDisposable
{
    RenderTexture? texture;
    int seen;
    bool isDrawn;

    public RenderTexture Texture => texture!;

    public VisibleSet Things { get; } = new();

    /// <summary>Whether it shows what the camera sees now; false also where that is nothing, or changes.</summary>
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

    /// <summary>
    /// A number that changes with everything that the picture depends on; 0 where there is nothing still.
    /// </summary>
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
