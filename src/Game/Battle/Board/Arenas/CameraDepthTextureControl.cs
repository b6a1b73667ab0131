namespace Korvu.Cam;

/// <summary>
/// Requests additional camera textures for shaders. Currently unused: no shader of the game uses them.
/// </summary>
public sealed class CameraDepthTextureControl : Component
{
    public DepthTextureMode depthTextureMode;

    public DepthTextureMode ActiveMode { get; private set; }

    [Flags]
    public enum DepthTextureMode { None = 0, Depth = 1, DepthNormals = 2, MotionVectors = 4 }

    protected override void OnEnable() => ActiveMode = depthTextureMode;
}
