namespace Korvu.Engine.Rendering;

/// <summary>The background of a camera's picture.</summary>
public enum Background
{
    /// <summary>A gradient from <see cref="Camera.TopColor"/> down to <see cref="Camera.BottomColor"/>.</summary>
    Color,

    /// <summary>The pictures of earlier cameras. New objects always cover them.</summary>
    Earlier,
}
