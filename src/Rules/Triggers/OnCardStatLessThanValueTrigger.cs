namespace Varnkit;

/// <summary>
/// A stat of the card changes and is at or below a value. Currently unused: no card has such an ability.
/// </summary>
public sealed class OnCardStatLessThanValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue <= value;
}
