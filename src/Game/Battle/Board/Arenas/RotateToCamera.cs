namespace Korvu.Cam;

/// <summary>Keeps its object's face towards the match camera.</summary>
public sealed class RotateToCamera : Component
{
    public Camera? environmentCamera;

    protected override void Start() => environmentCamera = Camera_Shake.Instance?.cam;

    protected override void Update()
    {
        if (!environmentCamera.IsAlive())
            return;
        var way = Vector3.Normalize(environmentCamera.Object.Position - Object.Position);
        Object.Rotation = Angles.ToRotation(new(-MathF.Asin(way.Y) * 180 / MathF.PI, MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, 0));
    }
}
