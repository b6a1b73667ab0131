namespace Korvu.Engine.Canvases;

public enum CanvasMode
{
    /// <summary>The canvas fills the view of its camera. Objects can be in front of the canvas.</summary>
    Camera,

    /// <summary>The canvas fills the screen, in front of everything that cameras show.</summary>
    Overlay,
    World,
}
