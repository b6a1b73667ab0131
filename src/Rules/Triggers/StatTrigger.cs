namespace Varnkit;

/// <summary>Fires when a stat of the card, or of its owner, changes in a certain way.</summary>
public abstract class StatTrigger : Trigger
{
    public int statId;

    public abstract bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue);
}
