namespace Korvu.Engine.Canvases;

/// <summary>Scales a canvas with the screen, so that a layout for one resolution fits all others.</summary>
public sealed class CanvasScaler : Component
{
    public Vector2 ReferenceResolution { get; set; } = new(1920, 1080);

    /// <summary>
    /// At 0, the layout always fits the width of the screen, and at 1 its height. Other values are a compromise.
    /// </summary>
    public float MatchWidthOrHeight { get; set; } = 0.5f;

    /// <summary>The number of screen pixels per canvas unit.</summary>
    internal float GetPixelsPerUnit(Vector2 screenSize)
    {
        var ratio = screenSize / ReferenceResolution;
        return MathF.Pow(ratio.X, 1 - MatchWidthOrHeight) * MathF.Pow(ratio.Y, MatchWidthOrHeight);
    }
}
