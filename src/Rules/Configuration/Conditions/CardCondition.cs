namespace Varnkit;

/// <summary>Currently unused: cards that ship ask for no condition.</summary>
public abstract class CardCondition : Condition
{
    public abstract bool IsTrue(RuntimeCard card);
}
