namespace Korvu.Engine.Rendering;

/// <summary>The cameras and the visible objects of a world.</summary>
public sealed class Stage
{
    /// <summary>The first camera that draws to the screen, or null.</summary>
    public Camera? MainCamera
    {
        get
        {
            Camera? main = null;
            foreach (var camera in Cameras)
                if (camera.Target is null && (main is null || camera.Depth < main.Depth))
                    main = camera;
            return main;
        }
    }

    /// <summary>
    /// Moves the finished picture below the canvases to make it shake, as a fraction of the screen's height. Moving the
    /// camera instead would redraw everything.
    /// </summary>
    public Vector2 ShakeOffset { get; set; }

    /// <summary>Whether a window shows this world. Without one, nothing needs to be drawn.</summary>
    public bool HasWindow => Painter is not null;

    internal List<Camera> Cameras { get; } = [];

    internal List<Renderer> Renderers { get; } = [];

    internal int NextEnableOrder { get; set; }

    /// <summary>Draws this world. Null without a window.</summary>
    internal Painter? Painter { get; set; }

    /// <summary>The number of the current frame.</summary>
    internal int FrameNumber { get; set; }
}
