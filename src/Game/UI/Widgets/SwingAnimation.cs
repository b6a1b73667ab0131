namespace Korvu.Game.UI.Widgets;

/// <summary>Lets an object on ropes swing when it appears. Later it still sways slightly.</summary>
sealed class SwingAnimation : Component
{
    const float Speed = 3.1f, Damping = 1.3f, SwingDegrees = 3.4f, SwayDegrees = 0.25f;

    double startedAt;
    Vector3 currentOffset;

    /// <summary>The distance from the object to the top of its ropes.</summary>
    public float RopeLength { get; set; }

    protected override void OnEnable() => startedAt = Time.Now;

    protected override void LateUpdate()
    {
        var seconds = (float)(Time.Now - startedAt);
        var angle = MathF.Sin(seconds * Speed)
            * (SwingDegrees * MathF.Exp(-seconds * Damping) + SwayDegrees) * MathF.PI / 180;
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        // Moves the object, so that it swings around the top of the ropes.
        var radius = RopeLength + this.Area.Rect.Max.Y;
        var offset = new Vector3(MathF.Sin(angle) * radius, (1 - MathF.Cos(angle)) * radius, 0);
        // Adds to the position instead of setting it, because a layout may also move the object.
        Object.LocalPosition += offset - currentOffset;
        currentOffset = offset;
    }
}
