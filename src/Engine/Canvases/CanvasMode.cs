namespace Korvu.Engine.Canvases;

/// <summary>Where a canvas is drawn.</summary>
public enum CanvasMode
{
    /// <summary>Fills the view of its camera. Objects can be in front of the canvas and behind it.</summary>
    Camera,

    /// <summary>Fills the screen, in front of everything that cameras show.</summary>
    Overlay,

    /// <summary>Is an object in the 3D scene, with its own position and size.</summary>
    World,
}
