/*
 * Matches when the watched stat's new value equals value exactly, whatever it was before.
 */
namespace Varnkit;

public sealed class OnCardStatReachedValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue == value;
}
