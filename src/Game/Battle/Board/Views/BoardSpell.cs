using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

/// <summary>Currently unused.</summary>
public sealed class BoardSpell : Component
{
    public TargetingArrow? targetingArrow;

    protected override void OnDestroy()
    {
        targetingArrow.NullIfDestroyed()?.Object.Destroy();
        Object.KillTweens();
    }
}
