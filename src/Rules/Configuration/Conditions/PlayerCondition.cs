namespace Varnkit;

/// <summary>Currently unused, because no card has a condition.</summary>
public abstract class PlayerCondition : Condition
{
    public abstract bool IsTrue(PlayerInfo player);
}
