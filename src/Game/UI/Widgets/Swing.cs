namespace Korvu.Game.UI.Widgets;

/// <summary>Lets what hangs on ropes swing out when it appears, and stir a little for ever after.</summary>
sealed class Swing : Component
{
    const float Speed = 3.1f, Fading = 1.3f, First = 3.4f, Stirring = 0.25f;

    double since;
    Vector3 moved;

    /// <summary>How far above the object the ropes end.</summary>
    public float RopeLength { get; set; }

    protected override void OnEnable() => since = Time.Now;

    protected override void LateUpdate()
    {
        var seconds = (float)(Time.Now - since);
        var angle = MathF.Sin(seconds * Speed) * (First * MathF.Exp(-seconds * Fading) + Stirring) * MathF.PI / 180;
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        // About the end of its ropes, not about its own middle. Only the difference is written, since a layout may move it, too.
        var arm = RopeLength + this.Area.Rect.Max.Y;
        var offset = new Vector3(MathF.Sin(angle) * arm, (1 - MathF.Cos(angle)) * arm, 0);
        Object.LocalPosition += offset - moved;
        moved = offset;
    }
}
