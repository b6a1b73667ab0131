namespace Varnkit;

/// <summary>A stat of the card is at a value or below.</summary>
public sealed class OnCardStatLessThanValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) => stat.statId == statId && newValue <= value;
}
