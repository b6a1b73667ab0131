using Korvu.Realtime;

namespace Korvu.Server.Rooms;

/// <summary>
/// What players may put into a room. The room's own properties and the objects of each member have a limit apiece, so
/// that nobody can fill it up and keep the others out.
/// </summary>
public static class RoomLimits
{
    public const int LongestName = 100;

    const int Seats = 2;

    // Bytes, many times what a match needs.
    const int LargestPart = 2 * 1024;

    public static bool Allow(Visitor visitor) =>
        visitor.NickName.Length <= LongestName && visitor.AppVersion.Length <= LongestName;

    public static bool Allow(EnterRoomParams request) =>
        request is { Name.Length: <= LongestName, Lobby: Lobbies.Ranked or Lobbies.Unranked or Lobbies.Private }
        && request.Options is { MaxPlayers: > 0 and <= Seats, Properties: not null, LobbyProperties: not null }
        && IsSmall(request.Options);

    public static bool Allow(Room room) =>
        IsSmall(room.Properties) && room.Objects.GroupBy(item => item.Owner).All(own => IsSmall(own.ToArray()));

    static bool IsSmall(object part) => Packed.Record(part).Length <= LargestPart;
}
