namespace Varnkit;

/// <summary>The card is damaged and survives. The trigger fires only once.</summary>
public sealed class OnFrenzy : Trigger
{
    public bool triggered;

    public bool IsTrue(RuntimeCard card, Stat lifeStat) =>
        !triggered && (triggered = lifeStat.baseValue < lifeStat.originalValue && lifeStat.effectiveValue >= 1);
}
