namespace Varnkit;

/// <summary>Currently unused, because no card has a condition.</summary>
public abstract class CardCondition : Condition
{
    public abstract bool IsTrue(RuntimeCard card);
}
