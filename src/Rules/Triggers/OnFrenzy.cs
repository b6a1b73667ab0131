namespace Varnkit;

/// <summary>Fires when the card is damaged and survives, but only once.</summary>
public sealed class OnFrenzy : Trigger
{
    public bool triggered;

    public bool IsTrue(RuntimeCard card, Stat lifeStat) =>
        !triggered && (triggered = lifeStat.baseValue < lifeStat.originalValue && lifeStat.effectiveValue >= 1);
}
