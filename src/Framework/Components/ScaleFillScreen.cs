namespace Korvu.Utilities;

/// <summary>
/// Scales a flat picture until it covers all that the main camera sees. Idle: anchors and cameras fill the screen.
/// </summary>
public sealed class ScaleFillScreen : Component
{
    /// <summary>The size of the picture in pixels.</summary>
    public Vector2 referenceResolution;

    /// <summary>Pixels of the picture that one unit of the world takes.</summary>
    public float referencePixelsPerInch;

    protected override void OnEnable()
    {
        if (World.Stage.MainCamera is not { } camera)
            return;
        var height = 2 * camera.OrthographicSize;
        var ratio = new Vector2(height * World.Screen.Aspect, height) * referencePixelsPerInch / referenceResolution;
        // A little more, so that no gap shows at the edge.
        Object.LocalScale = new Vector3(MathF.Max(ratio.X, ratio.Y) + 0.01f);
    }
}
