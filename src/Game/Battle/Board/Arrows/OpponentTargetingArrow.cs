namespace Korvu.Gameplay;

/// <summary>Currently unused.</summary>
public sealed class OpponentTargetingArrow : TargetingArrow
{
    public void SetTarget(SceneObject target)
    {
        UpdateLength(target.Position);
        CreateTarget(target.Position);
    }
}
