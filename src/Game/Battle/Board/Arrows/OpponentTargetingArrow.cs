namespace Korvu.Gameplay;

/// <summary>Shows the target of the opponent. Currently unused: <see cref="OpponentAttackArrow"/> does this.</summary>
public sealed class OpponentTargetingArrow : TargetingArrow
{
    public void SetTarget(SceneObject target)
    {
        UpdateLength(target.Position);
        CreateTarget(target.Position);
    }
}
