namespace Varnkit;

/// <summary>Currently unused.</summary>
public abstract class CardCondition : Condition
{
    public abstract bool IsTrue(RuntimeCard card);
}
