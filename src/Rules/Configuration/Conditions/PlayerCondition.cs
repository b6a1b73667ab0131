namespace Varnkit;

/// <summary>Currently unused: cards that ship ask for no condition.</summary>
public abstract class PlayerCondition : Condition
{
    public abstract bool IsTrue(PlayerInfo player);
}
