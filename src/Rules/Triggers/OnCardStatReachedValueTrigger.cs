namespace Varnkit;

/// <summary>Fires when a stat of the card changes to a certain value.</summary>
public sealed class OnCardStatReachedValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue == value;
}
