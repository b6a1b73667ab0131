namespace Varnkit;

/// <summary>Currently unused.</summary>
public abstract class PlayerCondition : Condition
{
    public abstract bool IsTrue(PlayerInfo player);
}
