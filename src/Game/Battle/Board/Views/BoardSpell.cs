using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

/// <summary>Marks a played spell or weapon for as long as it is shown.</summary>
public sealed class BoardSpell : Component
{
    public TargetingArrow? targetingArrow;

    protected override void OnDestroy()
    {
        targetingArrow.OrNone()?.Object.Destroy();
        Object.KillTweens();
    }
}
