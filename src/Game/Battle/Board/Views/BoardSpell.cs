using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

/// <summary>Removes the arrow of a played spell together with the spell.</summary>
public sealed class BoardSpell : Component
{
    public TargetingArrow? targetingArrow;

    protected override void OnDestroy()
    {
        targetingArrow.NullIfDestroyed()?.Object.Destroy();
        Object.KillTweens();
    }
}
