namespace Varnkit;

/// <summary>Fires the first time that the card is damaged and survives.</summary>
public sealed class OnFrenzy : Trigger
{
    public bool triggered;

    public bool IsTrue(RuntimeCard card, Stat lifeStat) =>
        !triggered && (triggered = lifeStat.baseValue < lifeStat.originalValue && lifeStat.effectiveValue >= 1);
}
