namespace Varnkit;

/// <summary>Fires when the card dies, but only once.</summary>
public sealed class OnDeathTrigger : Trigger
{
    public bool triggered;

    public bool IsTrue(RuntimeCard card) => !triggered && (triggered = card.life.effectiveValue <= 0);
}
