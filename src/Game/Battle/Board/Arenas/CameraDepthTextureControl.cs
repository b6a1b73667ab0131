namespace Korvu.Cam;

/// <summary>Currently unused.</summary>
public sealed class CameraDepthTextureControl : Component
{
    public DepthTextureMode depthTextureMode;

    public DepthTextureMode ActiveMode { get; private set; }

    [Flags]
    public enum DepthTextureMode { None = 0, Depth = 1, DepthNormals = 2, MotionVectors = 4 }

    protected override void OnEnable() => ActiveMode = depthTextureMode;
}
