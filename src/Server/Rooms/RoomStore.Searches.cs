using System.Data.Common;
using Dapper;
using Korvu.Realtime;

namespace Korvu.Server.Rooms;

// Brings players together who search at the same moment. Alone, none of them would find a room, because nobody has
// opened one yet. So their searches are collected and handled together.
public sealed partial class RoomStore
{
    readonly BatchProcessor<(string Lobby, string Version, LobbyFilter Filter), Searcher, RoomUpdate?> searches;

    Task<RoomUpdate?> FindOpponentAsync(Searcher searcher) =>
        searches.RunAsync((searcher.Request.Lobby, searcher.Visitor.AppVersion, searcher.Filter), searcher);

    /// <summary>
    /// Puts players into open rooms if there are any by now. The other players get new rooms, two players in each.
    /// </summary>
    Task<RoomUpdate?[]> AssignRoomsAsync(IReadOnlyList<Searcher> searchers) => database.WriteAsync(async db =>
    {
        var (lobby, filter) = (searchers[0].Request.Lobby, searchers[0].Filter);
        // Other servers may handle searches for the same lobby at the same time.
        await database.LockAsync(db, $"{lobby} {filter}");
        var connections = (await db.QueryAsync<(string Id, string? PlayerId, string? Room)>($"""
            SELECT id, player_id, room FROM connections
            WHERE id {database.IsInSql("connections")} OR player_id {database.IsInSql("players")}
            """, new
        {
            connections = searchers.Select(static searcher => searcher.Connection).ToArray(),
            players = searchers.Select(static searcher => searcher.PlayerId).ToArray(),
        })).ToList();
        var storedIds = connections.Select(static connection => connection.Id).ToHashSet();
        var seatedIds = connections.Where(static connection => connection.Room != null)
            .SelectMany(static connection => new[] { connection.Id, connection.PlayerId! }).ToHashSet();
        var usedNames = (await db.QueryAsync<string>(
            $"SELECT name FROM rooms WHERE name {database.IsInSql("names")}",
            new { names = searchers.Select(static searcher => searcher.Request.Name).ToArray() })).ToHashSet();
        var opponentsToAvoid =
            await FindOpponentsToAvoidAsync(db, [.. searchers.Select(static searcher => searcher.PlayerId)]);

        var updates = new RoomUpdate?[searchers.Count];
        var newRooms = new List<(Room Room, List<Searcher> Members)>();
        var mayFindOpenRoom = true;
        for (var i = 0; i < searchers.Count; i++)
        {
            var searcher = searchers[i];
            // Neither a connection nor a player can have two seats.
            if (!storedIds.Contains(searcher.Connection)
                || !seatedIds.Add(searcher.Connection) || !seatedIds.Add(searcher.PlayerId))
                continue;
            if (mayFindOpenRoom
                && await EnterOldestRoomAsync(
                    db, searcher.Connection, searcher.PlayerId, searcher.Visitor, lobby, filter) is { } found)
            {
                updates[i] = found;
                continue;
            }
            // If a player with no opponents to avoid finds no open room, the other players cannot find one either.
            mayFindOpenRoom &= opponentsToAvoid.Contains(searcher.PlayerId);
            var index = newRooms.FindIndex(opened => CanBeFound(opened.Room)
                && filter.Matches(GetLobbyProperty(opened.Room, LobbyFilter.LevelKey),
                    GetLobbyProperty(opened.Room, LobbyFilter.RankKey))
                && !opened.Members.Exists(member => opponentsToAvoid[searcher.PlayerId].Contains(member.PlayerId)));
            if (index < 0)
            {
                if (!usedNames.Add(searcher.Request.Name))
                    continue;
                index = newRooms.Count;
                newRooms.Add((Room.Create(searcher.Request, searcher.Visitor.AppVersion), []));
            }
            var (room, members) = newRooms[index];
            members.Add(searcher);
            room = room.Enter(searcher.PlayerId, searcher.Visitor.NickName) with { Version = members.Count };
            newRooms[index] = (room, members);
            updates[i] = new RoomUpdate(room, [.. members.Select(static member => member.Connection)])
            {
                EnteredActor = members.Count,
            };
        }
        foreach (var (room, members) in newRooms)
            await SaveNewRoomAsync(db, room, members);
        return updates;
    });

    Task SaveNewRoomAsync(DbConnection db, Room room, List<Searcher> members)
    {
        var values = new DynamicParameters();
        for (var i = 0; i < members.Count; i++)
        {
            values.Add($"connection{i}", members[i].Connection);
            values.Add($"player{i}", members[i].PlayerId);
        }
        var seats = members.Select(static (_, i) =>
            $"UPDATE connections SET player_id = @player{i}, room = @Name, actor = {i + 1} WHERE id = @connection{i};");
        // The room already has its final version number, but SaveAsync adds 1.
        return SaveAsync(db, room with { Version = room.Version - 1 }, $"""
            INSERT INTO rooms (name, created, state) VALUES (@Name, {database.CurrentTimeSql}, @state);
            {string.Concat(seats)}
            """, values);
    }

    sealed record Searcher(string Connection, string PlayerId, Visitor Visitor,
        EnterRoomParams Request, LobbyFilter Filter);
}
