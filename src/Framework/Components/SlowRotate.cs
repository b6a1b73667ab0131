namespace Korvu.Utilities;

public sealed class SlowRotate : Component
{
    /// <summary>The rotation around the object's own axes, in degrees per second.</summary>
    public Vector3 direction;

    protected override void Update() => Object.LocalRotation *= Angles.ToRotation(direction * Time.Delta);
}
