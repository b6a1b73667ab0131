namespace Korvu.Utilities;

public sealed class SlowRotate : Component
{
    /// <summary>In degrees per second around the object's own axes.</summary>
    public Vector3 direction;

    protected override void Update() => Object.LocalRotation *= Angles.ToRotation(direction * Time.Delta);
}
