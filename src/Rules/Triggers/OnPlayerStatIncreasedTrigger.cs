namespace Varnkit;

/// <summary>Fires when a stat of the card's owner rises. No card uses this trigger.</summary>
public sealed class OnPlayerStatIncreasedTrigger : StatTrigger
{
    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue > oldValue;
}
