using Korvu.Realtime;

namespace Korvu.Server.Rooms;

/// <summary>
/// Limits the data that players may put into a room. The properties of the room and the objects of each member are
/// limited separately, so that one player cannot use up the space of the other.
/// </summary>
public static class RoomLimits
{
    public const int MaxNameLength = 100;

    const int MaxPlayersPerRoom = 2;

    // Much more than a match needs.
    const int MaxDataBytes = 2 * 1024;

    public static bool IsAllowed(Visitor visitor) =>
        visitor.NickName.Length <= MaxNameLength && visitor.AppVersion.Length <= MaxNameLength;

    public static bool IsAllowed(EnterRoomParams request) =>
        request is { Name.Length: <= MaxNameLength, Lobby: Lobbies.Ranked or Lobbies.Unranked or Lobbies.Private }
        && request.Options is
        { MaxPlayers: > 0 and <= MaxPlayersPerRoom, Properties: not null, LobbyProperties: not null }
        && IsSmall(request.Options);

    public static bool IsAllowed(Room room) =>
        IsSmall(room.Properties) && room.Objects.GroupBy(item => item.Owner).All(objects => IsSmall(objects.ToArray()));

    static bool IsSmall(object data) => Packed.Record(data).Length <= MaxDataBytes;
}
