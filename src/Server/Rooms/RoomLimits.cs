/*
 * Decides whether data from players is small and complete enough to be stored, measuring
 * properties and objects by their packed size.
 */
using Korvu.Realtime;

namespace Korvu.Server.Rooms;

public static class RoomLimits
{
    public const int MaxTextLength = 100;

    const int MaxPlayersPerRoom = 2;

    const int MaxDataBytes = 2 * 1024;

    public static bool IsAllowed(PlayerIdentity identity) =>
        identity.NickName.Length <= MaxTextLength && identity.AppVersion.Length <= MaxTextLength;

    /// <summary>
    /// Allows one or two players. Missing options or properties do not match the patterns and are
    /// refused before their size is measured.
    /// </summary>
    public static bool IsAllowed(EnterRoomParams request) =>
        request is { Name.Length: <= MaxTextLength, Lobby: Lobbies.Ranked or Lobbies.Unranked or Lobbies.Private }
        && request.Options is
        { MaxPlayers: > 0 and <= MaxPlayersPerRoom, Properties: not null, LobbyProperties: not null }
        && HasAllowedSize(request.Options);

    /// <summary>
    /// With two players who own objects, a room can reach three times 2048 bytes: the properties
    /// and one share for each player.
    /// </summary>
    public static bool IsAllowed(Room room) =>
        HasAllowedSize(room.Properties)
        // Each player's objects have a separate limit, so that one player cannot use up the space of the other.
        && room.Objects.GroupBy(item => item.Owner).All(playerObjects => HasAllowedSize(playerObjects.ToArray()));

    static bool HasAllowedSize(object data) => PackedData.FromRecord(data).Length <= MaxDataBytes;
}
