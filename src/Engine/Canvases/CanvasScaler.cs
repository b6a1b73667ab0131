namespace Korvu.Engine.Canvases;

/// <summary>Lets a canvas grow with the screen, so that what was designed for one resolution fits all.</summary>
public sealed class CanvasScaler : Component
{
    public Vector2 ReferenceResolution { get; set; } = new(1920, 1080);

    /// <summary>0 keeps the designed width, 1 the designed height, what lies between weighs both.</summary>
    public float MatchWidthOrHeight { get; set; } = 0.5f;

    /// <summary>Pixels that one unit of the canvas takes.</summary>
    internal float ScaleFor(Vector2 screen)
    {
        var ratio = screen / ReferenceResolution;
        return MathF.Pow(ratio.X, 1 - MatchWidthOrHeight) * MathF.Pow(ratio.Y, MatchWidthOrHeight);
    }
}
