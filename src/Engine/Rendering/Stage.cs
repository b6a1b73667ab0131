namespace Korvu.Engine.Rendering;

/// <summary>The cameras and renderers of a world.</summary>
public sealed class Stage
{
    public Camera? MainCamera
    {
        get
        {
            Camera? main = null;
            foreach (var camera in Cameras)
                if (camera.Target is null && (main is null || camera.RenderOrder < main.RenderOrder))
                    main = camera;
            return main;
        }
    }

    /// <summary>Moves the picture of the world, but not the canvases, by a fraction of the screen's height.</summary>
    public Vector2 ShakeOffsetInScreenHeights { get; set; }

    public bool HasWindow => Painter is not null;

    internal List<Camera> Cameras { get; } = [];

    internal List<Renderer> Renderers { get; } = [];

    internal int NextRendererSequenceNumber { get; set; }

    internal Painter? Painter { get; set; }

    internal int FrameNumber { get; set; }
}
