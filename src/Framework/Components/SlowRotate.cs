namespace Korvu.Utilities;

public sealed class SlowRotate : Component
{
    /// <summary>Degrees a second about the object's own axes.</summary>
    public Vector3 direction;

    protected override void Update() => Object.LocalRotation *= Angles.ToRotation(direction * Time.Delta);
}
