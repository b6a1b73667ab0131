/*
 * Matches when the watched stat rises; an equal value does not count.
 */
namespace Varnkit;

public sealed class OnCardStatIncreasedTrigger : StatTrigger
{
    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue > oldValue;
}
