namespace Varnkit;

/// <summary>Currently unused, because <see cref="Trigger.GetTrigger"/> never creates it.</summary>
public sealed class OnCardStatDecreasedTrigger : StatTrigger
{
    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue < oldValue;
}
