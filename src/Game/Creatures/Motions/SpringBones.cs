/*
 * Simulates one damped spring per bone, after the animator has posed the skeleton. LateUpdate
 * splits the frame into short steps, and Simulate pulls an imagined bone tip towards its rest
 * place and turns the bone to follow it. Each spring remembers the last animated and last swung
 * rotation, which keeps the swing from piling up. A child's rest place depends on its parent's
 * swung pose, hence the required bone order.
 */
namespace Korvu.Game.Creatures.Motions;

/// <summary>Makes a Korvu's ears, tail and other loose parts swing when the Korvu moves.</summary>
public sealed class SpringBones : Component
{
    const float Stiffness = 130, Damping = 12, TipDistance = 0.25f, MaxSwingDegrees = 22;

    // Longer steps would make the springs unstable.
    const float MaxStepSeconds = 1 / 60f;

    Spring[] springs = [];

    /// <summary>Parents must come before their children.</summary>
    public SceneObject[] Bones { set => springs = [.. value.Select(bone => new Spring { Bone = bone })]; }

    protected override void OnEnable()
    {
        // Makes every tip start again at rest instead of springing from where it was before the
        // component was disabled.
        foreach (ref var spring in springs.AsSpan())
            spring.IsInitialized = false;
    }

    protected override void LateUpdate()
    {
        // A frame of 0.04 s gives 3 steps of about 0.013 s. A frame of 1 s is capped at 8 steps of
        // 1/60 s, and the remaining time is dropped.
        var stepCount = Math.Clamp((int)MathF.Ceiling(Time.Delta / MaxStepSeconds), 1, 8);
        var stepSeconds = MathF.Min(Time.Delta, stepCount * MaxStepSeconds) / stepCount;
        foreach (ref var spring in springs.AsSpan())
            Simulate(ref spring, stepSeconds, stepCount);
    }

    static void Simulate(ref Spring spring, float stepSeconds, int stepCount)
    {
        var bone = spring.Bone;
        // If the rotation is still the one written last frame, the animator has not touched the
        // bone. The saved animated rotation is then used again, as otherwise each frame would add
        // its swing to the last.
        var wasMovedByAnimator = bone.LocalRotation != spring.SwungRotation;
        if (wasMovedByAnimator)
            spring.AnimatedRotation = bone.LocalRotation;
        bone.LocalRotation = spring.AnimatedRotation;
        var worldScale = new Vector3(bone.WorldMatrix.M21, bone.WorldMatrix.M22, bone.WorldMatrix.M23).Length();
        var (bonePosition, restTipPosition) = (bone.Position, bone.ToWorld(spring.DirectionToTip * TipDistance));
        // A tip more than one bone-space unit away, four times TipDistance, counts as a jump such
        // as a teleport, and the spring restarts at rest.
        var hasJumped = Vector3.DistanceSquared(spring.TipPosition, restTipPosition) > worldScale * worldScale;
        if (!spring.IsInitialized || hasJumped)
            (spring.TipPosition, spring.TipVelocity, spring.IsInitialized) = (restTipPosition, Vector3.Zero, true);
        for (var i = 0; i < stepCount; i++)
        {
            spring.TipVelocity +=
                ((restTipPosition - spring.TipPosition) * Stiffness - spring.TipVelocity * Damping) * stepSeconds;
            spring.TipPosition += spring.TipVelocity * stepSeconds;
        }

        var restDirection = Vector3.Normalize(restTipPosition - bonePosition);
        var swungDirection = Vector3.Normalize(spring.TipPosition - bonePosition);
        var axis = Vector3.Cross(restDirection, swungDirection);
        // Nearly parallel directions give an axis close to zero, which cannot be normalised, so
        // the bone keeps its animated pose.
        if (axis.LengthSquared() > 1e-8f)
        {
            var angle = MathF.Min(MathF.Acos(Math.Clamp(Vector3.Dot(restDirection, swungDirection), -1, 1)),
                MaxSwingDegrees * MathF.PI / 180);
            bone.Rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle) * bone.Rotation;
        }
        spring.SwungRotation = bone.LocalRotation;
    }

    struct Spring
    {
        public SceneObject Bone;
        public Quaternion AnimatedRotation, SwungRotation;
        public Vector3 TipPosition, TipVelocity;
        public bool IsInitialized;

        /// <summary>Bones have no end point, so each is assumed to continue in the direction from its parent.</summary>
        public readonly Vector3 DirectionToTip =>
            Bone.LocalPosition.LengthSquared() < 1e-6f ? Vector3.UnitY : Vector3.Normalize(Bone.LocalPosition);
    }
}
