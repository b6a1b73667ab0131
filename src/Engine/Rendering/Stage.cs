namespace Korvu.Engine.Rendering;

/// <summary>What a world shows: its cameras, the shapes before them, and what is drawn flat over both.</summary>
public sealed class Stage
{
    /// <summary>Draws over all cameras that draw to the screen, in pixels from the lower left corner. The canvases draw here.</summary>
    public event Action<Painter>? Overlay;

    internal List<Camera> Cameras { get; } = [];

    internal List<MeshRenderer> Renderers { get; } = [];

    /// <summary>Draws for the window that shows this world; none without one.</summary>
    internal Painter? Painter { get; set; }

    /// <summary>Grows with each drawing, between which things may have moved.</summary>
    internal int Drawings { get; set; }

    internal void DrawOverlay(Painter painter) => Overlay?.Invoke(painter);
}
