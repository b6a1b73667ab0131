namespace Korvu.FX;

/// <summary>Keeps an effect on something that moves.</summary>
public sealed class FxTransformFollow : Component
{
    public SceneObject? followTarget;
    public Vector3 offset;
    public bool hasOffset;

    /// <summary>The effect has gone, mostly with what it was on.</summary>
    public Action? OnGone;

    public void SetTarget(SceneObject? _newTarget, Vector3? _offset = null)
    {
        followTarget = _newTarget;
        hasOffset = _offset is { } given && given != Vector3.Zero;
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

    protected override void OnDestroy() => OnGone?.Invoke();
}
