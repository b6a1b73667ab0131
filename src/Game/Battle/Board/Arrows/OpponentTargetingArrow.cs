namespace Korvu.Gameplay;

/// <summary>Shows at whom the opponent aims.</summary>
public sealed class OpponentTargetingArrow : TargetingArrow
{
    public void SetTarget(SceneObject target)
    {
        UpdateLength(target.Position);
        CreateTarget(target.Position);
    }
}
