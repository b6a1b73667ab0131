namespace Korvu.Utilities;

/// <summary>
/// Scales a flat picture until it fills the view of the main camera. Currently unused: pictures on canvases fill the
/// screen with anchors.
/// </summary>
public sealed class ScaleFillScreen : Component
{
    /// <summary>The size of the picture in pixels.</summary>
    public Vector2 referenceResolution;

    /// <summary>How many pixels of the picture correspond to one world unit.</summary>
    public float referencePixelsPerInch;

    protected override void OnEnable()
    {
        if (World.Stage.MainCamera is not { } camera)
            return;
        var height = 2 * camera.OrthographicSize;
        var ratio = new Vector2(height * World.Screen.Aspect, height) * referencePixelsPerInch / referenceResolution;
        // Slightly larger, so that there is no gap at the edges.
        Object.LocalScale = new Vector3(MathF.Max(ratio.X, ratio.Y) + 0.01f);
    }
}
