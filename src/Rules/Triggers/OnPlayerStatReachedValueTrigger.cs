namespace Varnkit;

/// <summary>A stat of the owner reaches a value. Currently unused: no card has such an ability.</summary>
public sealed class OnPlayerStatReachedValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue == value;
}
