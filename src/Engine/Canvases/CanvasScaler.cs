namespace Korvu.Engine.Canvases;

public sealed class CanvasScaler : Component
{
    public Vector2 ReferenceResolution { get; set; } = new(1920, 1080);

    /// <summary>At 0, the canvas scales with the width of the screen, and at 1 with its height.</summary>
    public float MatchWidthOrHeight { get; set; } = 0.5f;

    internal float GetPixelsPerUnit(Vector2 screenSize)
    {
        var ratio = screenSize / ReferenceResolution;
        return MathF.Pow(ratio.X, 1 - MatchWidthOrHeight) * MathF.Pow(ratio.Y, MatchWidthOrHeight);
    }
}
