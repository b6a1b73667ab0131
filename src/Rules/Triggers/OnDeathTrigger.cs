namespace Varnkit;

/// <summary>The card dies. The trigger fires only once.</summary>
public sealed class OnDeathTrigger : Trigger
{
    public bool triggered;

    public bool IsTrue(RuntimeCard card) => !triggered && (triggered = card.life.effectiveValue <= 0);
}
