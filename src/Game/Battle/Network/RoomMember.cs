using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>A member of the room, as the rules need him.</summary>
public sealed class RoomMember(RealtimeClient client, RoomPlayer player) : IRoomMember
{
    public int ActorNumber => player.ActorNumber;

    /// <summary>As the server knows him.</summary>
    public string UserId => player.UserId;

    public string NickName => player.NickName;

    public bool IsMasterClient => client.Room?.MasterClient == ActorNumber;
}
