namespace Varnkit;

/// <summary>
/// Ends the match when it becomes true for a player. <see cref="type"/> says whether this player wins or loses.
/// </summary>
public class EndGameCondition
{
    public EndGameType type;

    public virtual bool IsTrue(PlayerInfo player) => false;
}
