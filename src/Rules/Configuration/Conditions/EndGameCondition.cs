namespace Varnkit;

/// <summary>When a match ends, and how for the player that the test is true of.</summary>
public class EndGameCondition
{
    public EndGameType type;

    public virtual bool IsTrue(PlayerInfo player) => false;
}
