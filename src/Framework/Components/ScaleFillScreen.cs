namespace Korvu.Utilities;

/// <summary>Scales a picture in the scene until it fills the view of the main camera. Currently unused.</summary>
public sealed class ScaleFillScreen : Component
{
    public Vector2 referenceResolution;

    /// <summary>How many pixels of the picture correspond to one world unit.</summary>
    public float referencePixelsPerInch;

    protected override void OnEnable()
    {
        if (World.Stage.MainCamera is not { } camera)
            return;
        var viewHeight = 2 * camera.OrthographicSize;
        var viewSize = new Vector2(viewHeight * World.Screen.Aspect, viewHeight);
        var scale = viewSize * referencePixelsPerInch / referenceResolution;
        const float overlapAtEdges = 0.01f;
        Object.LocalScale = new Vector3(MathF.Max(scale.X, scale.Y) + overlapAtEdges);
    }
}
