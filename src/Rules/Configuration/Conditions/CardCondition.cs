namespace Varnkit;

/// <summary>Idle: cards that ship ask for no condition.</summary>
public abstract class CardCondition : Condition
{
    public abstract bool IsTrue(RuntimeCard card);
}
