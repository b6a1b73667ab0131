/*
 * Matches at or below the limit: with value 3, both 3 and 2 match, whatever oldValue is.
 */
namespace Varnkit;

/// <summary>Currently unused.</summary>
public sealed class OnCardStatLessThanValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue <= value;
}
