namespace Korvu.Engine.Rendering;

/// <summary>What a camera shows behind its objects.</summary>
public enum Background
{
    /// <summary>A gradient from <see cref="Camera.TopColor"/> down to <see cref="Camera.BottomColor"/>.</summary>
    Color,

    PictureOfEarlierCameras,
}
