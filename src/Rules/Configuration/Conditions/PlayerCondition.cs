namespace Varnkit;

public abstract class PlayerCondition : Condition
{
    public abstract bool IsTrue(PlayerInfo player);
}
