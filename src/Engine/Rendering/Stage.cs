namespace Korvu.Engine.Rendering;

/// <summary>What a world shows: its cameras, the shapes before them, and what is drawn flat over both.</summary>
public sealed class Stage
{
    /// <summary>Draws over all cameras that draw to the screen, in pixels from the lower left corner. The canvases draw here.</summary>
    public event Action<Painter>? Overlay;

    /// <summary>The first to draw among the cameras that show the screen, or null.</summary>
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

    internal List<Camera> Cameras { get; } = [];

    internal List<Renderer> Renderers { get; } = [];

    internal int NextTurn { get; set; }

    /// <summary>Draws for the window that shows this world; none without one.</summary>
    internal Painter? Painter { get; set; }

    /// <summary>Grows with each drawing, between which things may have moved.</summary>
    internal int Drawings { get; set; }

    internal void DrawOverlay(Painter painter) => Overlay?.Invoke(painter);
}
