using Korvu.Gameplay;

namespace Korvu.Rules.Simulation;

/// <summary>A player, from the view of one copy.</summary>
public record Seat(int viewID, bool isMine) : INetworkedPlayer, IRoomMember
{
    public bool isHuman => true;
    public int ActorNumber => viewID;
    public bool IsMasterClient => false;
}
