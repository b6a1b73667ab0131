namespace Varnkit;

/// <summary>A stat of the owner comes to a value.</summary>
public sealed class OnPlayerStatReachedValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) => stat.statId == statId && newValue == value;
}
