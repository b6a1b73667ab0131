namespace Varnkit;

/// <summary>The match ends when the condition is true for a player, who then wins or loses.</summary>
public class EndGameCondition
{
    public EndGameType type;

    public virtual bool IsTrue(PlayerInfo player) => false;
}
