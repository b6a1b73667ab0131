namespace Varnkit;

/// <summary>Fires when a certain stat of a card or of its owner changes.</summary>
public abstract class StatTrigger : Trigger
{
    public int statId;

    public abstract bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue);
}
