/*
 * Copies the target's position and rotation to the effect in LateUpdate, after ordinary updates
 * have moved the target, and leaves the effect where it is once the target is gone.
 */
namespace Korvu.FX;

/// <summary>Makes a visual effect follow another object.</summary>
public sealed class FxTransformFollow : Component
{
    public SceneObject? followTarget;
    public Vector3 offset;
    public bool hasOffset;

    public Action? OnDestroyed;

    public void SetTarget(SceneObject? _newTarget, Vector3? _offset = null)
    {
        followTarget = _newTarget;
        hasOffset = _offset is { } newOffset && newOffset != Vector3.Zero;
        // Without a new offset the old value stays, but hasOffset is then false, so LateUpdate
        // ignores it.
        offset = _offset ?? offset;
    }

    protected override void LateUpdate()
    {
        if (!followTarget.IsAlive())
            return;
        (Object.Position, Object.Rotation) = (followTarget.Position, followTarget.Rotation);
        if (hasOffset)
            Object.LocalPosition += offset;
    }

    protected override void OnDestroy() => OnDestroyed?.Invoke();
}
