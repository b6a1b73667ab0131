namespace Varnkit;

/// <summary>A stat of the owner falls. Currently unused: no card has such an ability.</summary>
public sealed class OnPlayerStatDecreasedTrigger : StatTrigger
{
    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue < oldValue;
}
