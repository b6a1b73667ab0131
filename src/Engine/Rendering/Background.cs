namespace Korvu.Engine.Rendering;

/// <summary>What a camera finds behind everything.</summary>
public enum Background
{
    /// <summary>A gradient from <see cref="Camera.TopColor"/> down to <see cref="Camera.BottomColor"/>.</summary>
    Color,

    /// <summary>What earlier cameras drew; nothing of it hides what this one draws.</summary>
    Earlier,
}
