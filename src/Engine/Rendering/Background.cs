namespace Korvu.Engine.Rendering;

/// <summary>What a camera shows behind its objects.</summary>
public enum Background
{
    /// <summary>A gradient from <see cref="Camera.TopColor"/> down to <see cref="Camera.BottomColor"/>.</summary>
    Color,

    /// <summary>Keeps what earlier cameras have drawn. The objects of this camera always cover it.</summary>
    EarlierCameras,
}
