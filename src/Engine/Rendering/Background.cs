namespace Korvu.Engine.Rendering;

/// <summary>The background of a camera's picture.</summary>
public enum Background
{
    /// <summary>A gradient from <see cref="Camera.TopColor"/> down to <see cref="Camera.BottomColor"/>.</summary>
    Color,

    /// <summary>
    /// Keeps the pictures of cameras that were drawn earlier. The objects of this camera always cover them.
    /// </summary>
    EarlierCameras,
}
