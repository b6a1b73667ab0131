namespace Korvu.Game.UI.Widgets;

/// <summary>Lets an object on ropes swing when it appears, and sway slightly afterwards.</summary>
sealed class SwingAnimation : Component
{
    const float Speed = 3.1f, Damping = 1.3f, SwingDegrees = 3.4f, SwayDegrees = 0.25f;

    double startedAt;
    Vector3 lastOffset;

    public float RopeLength { get; set; }

    protected override void OnEnable() => startedAt = Time.Now;

    protected override void LateUpdate()
    {
        var elapsedSeconds = (float)(Time.Now - startedAt);
        var angle = MathF.Sin(elapsedSeconds * Speed)
            * (SwingDegrees * MathF.Exp(-elapsedSeconds * Damping) + SwayDegrees) * MathF.PI / 180;
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        var distanceToRopeTop = RopeLength + this.Area.Rect.Max.Y;
        var offset = new Vector3(MathF.Sin(angle) * distanceToRopeTop, (1 - MathF.Cos(angle)) * distanceToRopeTop, 0);
        // Adds to the position instead of setting it, because a layout may also move the object.
        Object.LocalPosition += offset - lastOffset;
        lastOffset = offset;
    }
}
