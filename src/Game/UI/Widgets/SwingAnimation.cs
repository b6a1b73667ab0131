namespace Korvu.Game.UI.Widgets;

/// <summary>Lets an object that hangs on ropes swing when it appears, and then move slightly all the time.</summary>
sealed class SwingAnimation : Component
{
    const float Speed = 3.1f, Damping = 1.3f, FirstAngle = 3.4f, RestingAngle = 0.25f;

    double startedAt;
    Vector3 currentOffset;

    /// <summary>The distance from the object to the top of its ropes.</summary>
    public float RopeLength { get; set; }

    protected override void OnEnable() => startedAt = Time.Now;

    protected override void LateUpdate()
    {
        var seconds = (float)(Time.Now - startedAt);
        var angle = MathF.Sin(seconds * Speed)
            * (FirstAngle * MathF.Exp(-seconds * Damping) + RestingAngle) * MathF.PI / 180;
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        // Rotates around the top of the ropes. The position changes relatively, because a layout may also move the
        // object.
        var radius = RopeLength + this.Area.Rect.Max.Y;
        var offset = new Vector3(MathF.Sin(angle) * radius, (1 - MathF.Cos(angle)) * radius, 0);
        Object.LocalPosition += offset - currentOffset;
        currentOffset = offset;
    }
}
