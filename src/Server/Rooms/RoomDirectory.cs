/*
 * Looks up the room of a player in the store and reduces it to its name, its game mode and the
 * opponent's id.
 */
using Korvu.Realtime;
using Korvu.Records.Backend;
using Korvu.Server.Matches;

namespace Korvu.Server.Rooms;

/// <summary>Answers from the rooms who plays whom.</summary>
public sealed class RoomDirectory(RoomStore rooms) : IRoomDirectory
{
    public async Task<RoomSeat?> FindAsync(string playerId)
    {
        if (await rooms.FindRoomAsync(playerId) is not { } room)
            return null;
        var mode = room.Lobby switch
        {
            Lobbies.Ranked => GameModeType.Ranked,
            Lobbies.Private => GameModeType.Private,
            _ => GameModeType.Unranked,
        };
        // The opponent is the first player with another id, or null while the player is alone in
        // the room.
        return new RoomSeat(room.Name, mode, Array.Find(room.Players, player => player.UserId != playerId)?.UserId);
    }
}
