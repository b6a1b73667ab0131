namespace Korvu.Engine.Rendering;

/// <summary>The cameras and the visible objects of a world.</summary>
public sealed class Stage
{
    /// <summary>The camera that draws to the screen before all others, or null.</summary>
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

    /// <summary>
    /// Moves the picture of all cameras, but not the canvases. Changing the offset makes the world shake. The unit is
    /// the height of the screen.
    /// </summary>
    public Vector2 ShakeOffset { get; set; }

    public bool HasWindow => Painter is not null;

    internal List<Camera> Cameras { get; } = [];

    internal List<Renderer> Renderers { get; } = [];

    /// <summary>The <c>EnableOrder</c> of the next renderer that is enabled.</summary>
    internal int NextEnableOrder { get; set; }

    /// <summary>Draws this world. Null without a window.</summary>
    internal Painter? Painter { get; set; }

    internal int FrameNumber { get; set; }
}
