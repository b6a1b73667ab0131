namespace Korvu.Engine.Rendering;

/// <summary>What a world shows: its cameras and the shapes before them.</summary>
public sealed class Stage
{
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

    /// <summary>
    /// Moves the finished picture below the interface, in parts of the screen's height, as a blow shakes it. It costs
    /// nothing, while a camera that moves has to draw everything anew.
    /// </summary>
    public Vector2 Jolt { get; set; }

    /// <summary>Whether a window shows it. Without one, whatever is drawn is lost.</summary>
    public bool IsSeen => Painter is not null;

    internal List<Camera> Cameras { get; } = [];

    internal List<Renderer> Renderers { get; } = [];

    internal int NextTurn { get; set; }

    /// <summary>Draws for the window that shows this world; none without one.</summary>
    internal Painter? Painter { get; set; }

    /// <summary>Grows with each drawing, between which things may have moved.</summary>
    internal int Drawings { get; set; }
}
