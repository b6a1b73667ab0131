namespace Korvu.Engine.Canvases;

/// <summary>Where a canvas is drawn.</summary>
public enum CanvasMode
{
    /// <summary>Fills the view of its camera and is drawn together with the objects in front of that camera.</summary>
    Camera,

    /// <summary>Fills the screen, above all cameras.</summary>
    Overlay,

    /// <summary>Is part of the 3D scene, with the position and size of its own object.</summary>
    World,
}
