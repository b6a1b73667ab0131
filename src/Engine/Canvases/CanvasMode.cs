namespace Korvu.Engine.Canvases;

/// <summary>Where a canvas lies.</summary>
public enum CanvasMode
{
    /// <summary>Fills the view of its camera and is drawn by it, among the other things that it sees.</summary>
    Camera,

    /// <summary>Fills the screen over everything that cameras draw.</summary>
    Overlay,

    /// <summary>Stands in the world at the place and size of its own object.</summary>
    World,
}
