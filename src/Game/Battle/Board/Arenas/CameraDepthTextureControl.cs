namespace Korvu.Cam;

/// <summary>Says which distances a camera keeps for the shaders that follow it. Nothing of ours reads them yet.</summary>
public sealed class CameraDepthTextureControl : Component
{
    public DepthTextureMode depthTextureMode;

    /// <summary>What the camera on this object keeps.</summary>
    public DepthTextureMode Kept { get; private set; }

    [Flags]
    public enum DepthTextureMode { None = 0, Depth = 1, DepthNormals = 2, MotionVectors = 4 }

    protected override void OnEnable() => Kept = depthTextureMode;
}
