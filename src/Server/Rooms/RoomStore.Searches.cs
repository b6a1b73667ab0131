/*
 * FindOpponentAsync passes a search to a batch processor, which groups searches by lobby, app
 * version and filter and has AssignRoomsAsync handle them. That method works in one write
 * transaction: it reads the seats, room names and avoided opponents for the whole batch, then
 * walks through the searchers in order. Each gets an open room from the database, a place in a
 * room planned in memory, or null. Planned rooms are written after the walk by SaveNewRoomAsync.
 * Each result stands at the index of its searcher.
 */
using System.Data.Common;
using Dapper;
using Korvu.Realtime;

namespace Korvu.Server.Rooms;

// Handles simultaneous searches together. Players who find no open room share new ones.
public sealed partial class RoomStore
{
    readonly BatchProcessor<(string Lobby, string AppVersion, LobbyFilter Filter), Searcher, RoomUpdate?> searches;

    Task<RoomUpdate?> FindOpponentAsync(Searcher searcher) =>
        searches.ProcessAsync((searcher.Request.Lobby, searcher.Identity.AppVersion, searcher.Filter), searcher);

    Task<RoomUpdate?[]> AssignRoomsAsync(IReadOnlyList<Searcher> searchers) => database.WriteAsync(async db =>
    {
        // Lobby and filter are part of the batch key, so the first searcher's values hold for the
        // whole batch.
        var (lobby, filter) = (searchers[0].Request.Lobby, searchers[0].Filter);
        // Other servers may handle searches for the same lobby at the same time.
        await database.LockAsync(db, $"{lobby} {filter}");
        var connections = (await db.QueryAsync<(string Id, string? PlayerId, string? RoomName)>($"""
            SELECT id, player_id, room FROM connections
            WHERE id {database.InArraySql("connections")} OR player_id {database.InArraySql("players")}
            """, new
        {
            connections = searchers.Select(static searcher => searcher.ConnectionId).ToArray(),
            players = searchers.Select(static searcher => searcher.PlayerId).ToArray(),
        })).ToList();
        // Unknown connections are missing from this set as well, so their searches end with null.
        var unseatedConnectionIds = connections.Where(static connection => connection.RoomName == null)
            .Select(static connection => connection.Id).ToHashSet();
        var seatedPlayerIds = connections.Where(static connection => connection.RoomName != null)
            .Select(static connection => connection.PlayerId).ToHashSet();
        var usedRoomNames = (await db.QueryAsync<string>(
            $"SELECT name FROM rooms WHERE name {database.InArraySql("names")}",
            new { names = searchers.Select(static searcher => searcher.Request.Name).ToArray() })).ToHashSet();
        var opponentsToAvoidByPlayer =
            await FindOpponentsToAvoidAsync(db, [.. searchers.Select(static searcher => searcher.PlayerId)]);

        var updates = new RoomUpdate?[searchers.Count];
        var newRooms = new List<(Room Room, List<Searcher> Members)>();
        var mayFindOpenRoom = true;
        for (var i = 0; i < searchers.Count; i++)
        {
            var searcher = searchers[i];
            // Remove fails for a connection that is seated, unknown or already handled in this
            // batch. Add fails for a player who has a seat or came earlier in the batch. So two
            // searches by one player yield at most one seat.
            if (!unseatedConnectionIds.Remove(searcher.ConnectionId) || !seatedPlayerIds.Add(searcher.PlayerId))
                continue;
            if (mayFindOpenRoom
                && await EnterOldestRoomAsync(
                    db, searcher.ConnectionId, searcher.PlayerId, searcher.Identity, lobby, filter) is { } update)
            {
                updates[i] = update;
                continue;
            }
            // If a player with no opponents to avoid finds no open room, the other players cannot find one either.
            mayFindOpenRoom &= opponentsToAvoidByPlayer.Contains(searcher.PlayerId);
            // The lookup gives an empty sequence for a player without missed matches. Checking one
            // direction is enough, because each missed match is stored for both players.
            var roomIndex = newRooms.FindIndex(newRoom => CanBeFound(newRoom.Room)
                && filter.Matches(GetLobbyProperty(newRoom.Room, LobbyFilter.LevelKey),
                    GetLobbyProperty(newRoom.Room, LobbyFilter.RankKey))
                && !newRoom.Members.Exists(member =>
                    opponentsToAvoidByPlayer[searcher.PlayerId].Contains(member.PlayerId)));
            if (roomIndex < 0)
            {
                // The name belongs to a stored room or to one planned in this batch, so the result
                // stays null.
                if (!usedRoomNames.Add(searcher.Request.Name))
                    continue;
                roomIndex = newRooms.Count;
                newRooms.Add((Room.Create(searcher.Request, searcher.Identity.AppVersion), []));
            }
            var (room, members) = newRooms[roomIndex];
            members.Add(searcher);
            room = room.Enter(searcher.PlayerId, searcher.Identity.NickName) with { Version = room.Version + 1 };
            newRooms[roomIndex] = (room, members);
            // The connection IDs are copied here, so later members do not appear: with two
            // players, the first update lists one connection and the second lists both.
            updates[i] = new RoomUpdate(room, [.. members.Select(static member => member.ConnectionId)])
            {
                EnteredPlayerActorNumber = room.LastActor,
            };
        }
        foreach (var (room, members) in newRooms)
            await SaveNewRoomAsync(db, room, members);
        return updates;
    });

    /// <summary>
    /// The room's version already counts each entry, so this calls SaveAsync directly instead of
    /// SaveChangeAsync.
    /// </summary>
    Task SaveNewRoomAsync(DbConnection db, Room room, List<Searcher> members)
    {
        var parameters = new DynamicParameters();
        for (var i = 0; i < members.Count; i++)
        {
            parameters.Add($"connection{i}", members[i].ConnectionId);
            parameters.Add($"player{i}", members[i].PlayerId);
        }
        // Actor numbers follow the order of entry: the member at index 2 gets actor 3. They must
        // agree with the numbers that Room.Enter has given.
        var takeSeatsSql = string.Concat(members.Select(static (_, i) => $"""
            UPDATE connections SET player_id = @player{i}, room = @Name, actor = {i + 1} WHERE id = @connection{i};
            """));
        return SaveAsync(db, room, $"""
            INSERT INTO rooms (name, created, state) VALUES (@Name, {database.CurrentTimeSql}, @state);
            {takeSeatsSql}
            """, parameters);
    }

    sealed record Searcher(string ConnectionId, string PlayerId, PlayerIdentity Identity,
        EnterRoomParams Request, LobbyFilter Filter);
}
