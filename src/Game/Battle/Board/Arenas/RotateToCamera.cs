namespace Korvu.Cam;

/// <summary>Currently unused.</summary>
public sealed class RotateToCamera : Component
{
    public Camera? environmentCamera;

    protected override void Start() => environmentCamera = Camera_Shake.Instance?.cam;

    protected override void Update()
    {
        if (environmentCamera.IsAlive())
            Object.LookAt(environmentCamera.Object.Position);
    }
}
