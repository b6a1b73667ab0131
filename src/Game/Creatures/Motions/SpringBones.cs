namespace Korvu.Game.Creatures.Motions;

/// <summary>Lets ears, tails and other loose parts swing when the creature moves.</summary>
public sealed class SpringBones : Component
{
    const float Stiffness = 130, Damping = 12, TipDistance = 0.25f, MaxSwingDegrees = 22;

    // Long frames are simulated in several steps, because the springs would otherwise become unstable.
    const float LongestStep = 1 / 60f;

    BoneTip[] tips = [];

    /// <summary>The swinging bones. Parents must come before their children.</summary>
    public SceneObject[] Bones { set => tips = [.. value.Select(bone => new BoneTip { Bone = bone })]; }

    protected override void OnEnable()
    {
        foreach (ref var tip in tips.AsSpan())
            tip.IsInitialized = false;
    }

    protected override void LateUpdate()
    {
        var steps = Math.Clamp((int)MathF.Ceiling(Time.Delta / LongestStep), 1, 8);
        foreach (ref var tip in tips.AsSpan())
            Simulate(ref tip, MathF.Min(Time.Delta, steps * LongestStep) / steps, steps);
    }

    static void Simulate(ref BoneTip tip, float stepSeconds, int steps)
    {
        var bone = tip.Bone;
        // If the rotation has changed since the last frame, the animator has set a new pose.
        if (bone.LocalRotation != tip.AppliedRotation)
            tip.AnimatedRotation = bone.LocalRotation;
        bone.LocalRotation = tip.AnimatedRotation;
        var scale = new Vector3(bone.WorldMatrix.M21, bone.WorldMatrix.M22, bone.WorldMatrix.M23).Length();
        var (origin, target) = (bone.Position, bone.ToWorld(tip.Direction * TipDistance));
        var hasJumped = Vector3.DistanceSquared(tip.Position, target) > scale * scale;
        if (!tip.IsInitialized || hasJumped)
            (tip.Position, tip.Speed, tip.IsInitialized) = (target, Vector3.Zero, true);
        for (var i = 0; i < steps; i++)
        {
            tip.Speed += ((target - tip.Position) * Stiffness - tip.Speed * Damping) * stepSeconds;
            tip.Position += tip.Speed * stepSeconds;
        }

        var (from, to) = (Vector3.Normalize(target - origin), Vector3.Normalize(tip.Position - origin));
        var axis = Vector3.Cross(from, to);
        if (axis.LengthSquared() > 1e-8f)
        {
            var angle = MathF.Min(MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1)),
                MaxSwingDegrees * MathF.PI / 180);
            bone.Rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle) * bone.Rotation;
        }
        tip.AppliedRotation = bone.LocalRotation;
    }

    struct BoneTip
    {
        public SceneObject Bone;
        public Quaternion AnimatedRotation, AppliedRotation;
        public Vector3 Position, Speed;
        public bool IsInitialized;

        /// <summary>The direction away from the bone's parent.</summary>
        public readonly Vector3 Direction =>
            Bone.LocalPosition.LengthSquared() < 1e-6f ? Vector3.UnitY : Vector3.Normalize(Bone.LocalPosition);
    }
}
