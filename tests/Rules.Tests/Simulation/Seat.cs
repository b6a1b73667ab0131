using Korvu.Gameplay;

namespace Korvu.Rules.Simulation;

/// <summary>What one copy of a match knows about a player in the room.</summary>
/// <param name="viewID">His network id.</param>
/// <param name="belongsToThisDevice">Whether he plays on the device that has this copy.</param>
public record Seat(int viewID, bool belongsToThisDevice) : INetworkedPlayer, IRoomMember
{
    public bool isHuman => true;
    public int ActorNumber => viewID;
    public bool IsMasterClient => false;
}
