using Korvu.Gameplay;

namespace Korvu.Rules.Simulation;

public record StubPlayer(int viewID, bool belongsToThisDevice) : INetworkedPlayer, IRoomMember
{
    public bool isHuman => true;
    public int ActorNumber => viewID;
    public bool IsMasterClient => false;
}
