namespace Varnkit;

/// <summary>Currently, no card uses this trigger.</summary>
public sealed class OnPlayerStatReachedValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue == value;
}
