using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>Adapts a <see cref="RoomPlayer"/> to the rules of a match, which do not know the network.</summary>
public sealed class RoomMember(RealtimeClient client, RoomPlayer player) : IRoomMember
{
    public int ActorNumber => player.ActorNumber;

    public string UserId => player.UserId;

    public string NickName => player.NickName;

    public bool IsMasterClient => client.Room?.MasterClient == ActorNumber;
}
