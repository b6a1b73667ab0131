namespace Varnkit;

/// <summary>Ends the match when it is true of a player, who then wins or loses as <see cref="type"/> says.</summary>
public class EndGameCondition
{
    public EndGameType type;

    public virtual bool IsTrue(PlayerInfo player) => false;
}
