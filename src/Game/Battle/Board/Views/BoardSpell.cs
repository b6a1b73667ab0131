using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

/// <summary>Marks a played spell or weapon while it is visible.</summary>
public sealed class BoardSpell : Component
{
    public TargetingArrow? targetingArrow;

    protected override void OnDestroy()
    {
        targetingArrow.OrNull()?.Object.Destroy();
        Object.KillTweens();
    }
}
