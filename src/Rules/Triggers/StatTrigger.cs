namespace Varnkit;

/// <summary>A condition on a change of one stat, of the card itself or of its owner.</summary>
public abstract class StatTrigger : Trigger
{
    public int statId;

    public abstract bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue);
}
