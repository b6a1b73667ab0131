namespace Varnkit;

/// <summary>Currently, no card uses this trigger.</summary>
public sealed class OnPlayerStatIncreasedTrigger : StatTrigger
{
    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue > oldValue;
}
