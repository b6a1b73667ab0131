using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>Gives the rules of a match access to a player in the room.</summary>
public sealed class RoomMember(RealtimeClient client, RoomPlayer player) : IRoomMember
{
    public int ActorNumber => player.ActorNumber;

    /// <summary>The player's id on the server.</summary>
    public string UserId => player.UserId;

    public string NickName => player.NickName;

    public bool IsMasterClient => client.Room?.MasterClient == ActorNumber;
}
