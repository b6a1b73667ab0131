namespace Korvu.Game.Creatures.Motions;

/// <summary>Makes a Korvu's ears, tail and other loose parts swing when the Korvu moves.</summary>
public sealed class SpringBones : Component
{
    const float Stiffness = 130, Damping = 12, TipDistance = 0.25f, MaxSwingDegrees = 22;

    // Longer steps would make the springs unstable.
    const float MaxStepSeconds = 1 / 60f;

    BoneTip[] tips = [];

    /// <summary>Parents must come before their children.</summary>
    public SceneObject[] Bones { set => tips = [.. value.Select(bone => new BoneTip { Bone = bone })]; }

    protected override void OnEnable()
    {
        foreach (ref var tip in tips.AsSpan())
            tip.IsInitialized = false;
    }

    protected override void LateUpdate()
    {
        var stepCount = Math.Clamp((int)MathF.Ceiling(Time.Delta / MaxStepSeconds), 1, 8);
        var stepSeconds = MathF.Min(Time.Delta, stepCount * MaxStepSeconds) / stepCount;
        foreach (ref var tip in tips.AsSpan())
            Simulate(ref tip, stepSeconds, stepCount);
    }

    static void Simulate(ref BoneTip tip, float stepSeconds, int stepCount)
    {
        var bone = tip.Bone;
        var wasMovedByAnimator = bone.LocalRotation != tip.SwungRotation;
        if (wasMovedByAnimator)
            tip.AnimatedRotation = bone.LocalRotation;
        bone.LocalRotation = tip.AnimatedRotation;
        var worldScale = new Vector3(bone.WorldMatrix.M21, bone.WorldMatrix.M22, bone.WorldMatrix.M23).Length();
        var (bonePosition, restPosition) = (bone.Position, bone.ToWorld(tip.DirectionFromBone * TipDistance));
        var hasJumped = Vector3.DistanceSquared(tip.Position, restPosition) > worldScale * worldScale;
        if (!tip.IsInitialized || hasJumped)
            (tip.Position, tip.Velocity, tip.IsInitialized) = (restPosition, Vector3.Zero, true);
        for (var i = 0; i < stepCount; i++)
        {
            tip.Velocity += ((restPosition - tip.Position) * Stiffness - tip.Velocity * Damping) * stepSeconds;
            tip.Position += tip.Velocity * stepSeconds;
        }

        var restDirection = Vector3.Normalize(restPosition - bonePosition);
        var swungDirection = Vector3.Normalize(tip.Position - bonePosition);
        var axis = Vector3.Cross(restDirection, swungDirection);
        if (axis.LengthSquared() > 1e-8f)
        {
            var angle = MathF.Min(MathF.Acos(Math.Clamp(Vector3.Dot(restDirection, swungDirection), -1, 1)),
                MaxSwingDegrees * MathF.PI / 180);
            bone.Rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle) * bone.Rotation;
        }
        tip.SwungRotation = bone.LocalRotation;
    }

    struct BoneTip
    {
        public SceneObject Bone;
        public Quaternion AnimatedRotation, SwungRotation;
        public Vector3 Position, Velocity;
        public bool IsInitialized;

        // The tip continues the line from the parent to the bone.
        public readonly Vector3 DirectionFromBone =>
            Bone.LocalPosition.LengthSquared() < 1e-6f ? Vector3.UnitY : Vector3.Normalize(Bone.LocalPosition);
    }
}
