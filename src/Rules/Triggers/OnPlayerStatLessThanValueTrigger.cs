namespace Varnkit;

/// <summary>A stat of the owner is at a value or below.</summary>
public sealed class OnPlayerStatLessThanValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) => stat.statId == statId && newValue <= value;
}
