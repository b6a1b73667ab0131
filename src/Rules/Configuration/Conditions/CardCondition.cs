namespace Varnkit;

public abstract class CardCondition : Condition
{
    public abstract bool IsTrue(RuntimeCard card);
}
