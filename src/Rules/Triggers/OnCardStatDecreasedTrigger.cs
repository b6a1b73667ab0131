/*
 * Matches when the watched stat falls; a change from 3 to 3 does not count.
 */
namespace Varnkit;

/// <summary>Currently unused.</summary>
public sealed class OnCardStatDecreasedTrigger : StatTrigger
{
    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue < oldValue;
}
