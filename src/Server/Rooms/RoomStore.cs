using System.Data.Common;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Matches;
using Korvu.Server.Storage;

namespace Korvu.Server.Rooms;

/// <summary>
/// Stores the players' connections and rooms in the database. Several servers can share it, and each of them is a node.
/// A player in a room has a seat there, which he keeps for a while if his connection breaks.
/// </summary>
public sealed partial class RoomStore
{
    readonly Database database;
    readonly MatchStore matches;

    public RoomStore(Database database, MatchStore matches)
    {
        (this.database, this.matches) = (database, matches);
        searches = new(AssignRoomsAsync);
    }

    string KeepNodeAliveSql => $"""
        INSERT INTO nodes (id, seen) VALUES (@node, {database.CurrentTimeSql})
        ON CONFLICT (id) DO UPDATE SET seen = excluded.seen
        """;

    // The column "seen" contains when a node last reported that it is alive. After an outage, all these times are moved
    // forward, so that the outage does not count.
    string SkipOutageSql =>
        $"UPDATE nodes SET seen = seen + {database.CurrentTimeSql} - (SELECT MAX(seen) FROM nodes)";

    // Does not change the row of an existing node. A change would lock the row, and players who connect at the same
    // time would have to wait for each other.
    public Task AddConnectionAsync(string connection, string node) => database.WriteAsync(db => db.ExecuteAsync($"""
        INSERT INTO nodes (id, seen) VALUES (@node, {database.CurrentTimeSql}) ON CONFLICT DO NOTHING;
        INSERT INTO connections (id, node) VALUES (@connection, @node)
        """, new { connection, node }));

    /// <summary>Saves which player uses the connection. Does nothing if he is in a room.</summary>
    public Task SetPlayerAsync(string connection, string playerId) => database.WriteAsync(db =>
        db.ExecuteAsync("UPDATE connections SET player_id = @playerId WHERE id = @connection AND room IS NULL",
            new { connection, playerId }));

    public Task<IEnumerable<string>> FindUnseatedConnectionsAsync(string playerId) => database.ReadAsync(db =>
        db.QueryAsync<string>("SELECT id FROM connections WHERE player_id = @playerId AND room IS NULL",
            new { playerId }));

    /// <summary>Deletes the connection. The player also leaves his room, if he is in one.</summary>
    public Task<RoomUpdate?> LeaveRoomAndDeleteConnectionAsync(string connection) => database.WriteAsync(async db =>
    {
        var update = await LeaveAsync(db, connection);
        await db.ExecuteAsync("DELETE FROM connections WHERE id = @connection", new { connection });
        return update;
    });

    /// <summary>
    /// Keeps the seat of a broken connection for a while. The connection is moved to a new node with the same id, which
    /// no server keeps alive. When this node counts as dead, the seat is lost.
    /// </summary>
    public Task KeepSeatAsync(string connection) => database.WriteAsync(db => db.ExecuteAsync($"""
        {KeepNodeAliveSql};
        UPDATE connections SET node = @node WHERE id = @node
        """, new { node = connection }));

    /// <summary>Returns the player's connections that belong to a room, including broken ones.</summary>
    public Task<IEnumerable<string>> FindSeatedConnectionsAsync(string playerId, string exceptRoom = "") =>
        database.ReadAsync(db =>
            db.QueryAsync<string>("SELECT id FROM connections WHERE player_id = @playerId AND room <> @exceptRoom",
                new { playerId, exceptRoom }));

    /// <summary>
    /// Creates a room and puts the player into it. Returns null if the name is taken. If there is a filter, the player
    /// may instead meet somebody who is searching at the same moment.
    /// </summary>
    public Task<RoomUpdate?> CreateRoomOrFindOpponentAsync(string connection, string playerId, Visitor visitor,
        EnterRoomParams request, LobbyFilter? filter = null)
    {
        if (filter != null)
            return FindOpponentAsync(new Searcher(connection, playerId, visitor, request, filter));
        return EnterIfUnseatedAsync(connection, async db =>
        {
            var addedRows = await db.ExecuteAsync($"""
                INSERT INTO rooms (name, created, state) VALUES (@Name, {database.CurrentTimeSql}, @state)
                ON CONFLICT DO NOTHING
                """, new { request.Name, state = Array.Empty<byte>() });
            var room = Room.Create(request, visitor.AppVersion).Enter(playerId, visitor.NickName);
            return addedRows == 1 ? await TakeSeatAsync(db, connection, playerId, room, room.MasterClient) : null;
        });
    }

    /// <summary>Puts the player back in his seat in the room. Returns null if he has none.</summary>
    public Task<RoomUpdate?> RejoinAsync(string connection, string playerId, Visitor visitor, string name) =>
        EnterIfUnseatedAsync(connection, db => EnterAsync(db, connection, playerId, visitor, name, mayJoin: false));

    /// <summary>
    /// Puts the player into a private room, or back in his seat in any room. Returns null if he may not enter.
    /// </summary>
    public Task<RoomUpdate?> EnterAsync(string connection, string playerId, Visitor visitor, string name) =>
        EnterIfUnseatedAsync(connection, db => EnterAsync(db, connection, playerId, visitor, name, mayJoin: true));

    /// <summary>
    /// Puts the player into the oldest room that matches the filter and has a free seat. Returns null if there is none.
    /// </summary>
    public async Task<RoomUpdate?> EnterMatchingRoomAsync(string connection, string playerId, Visitor visitor,
        string lobby, LobbyFilter filter)
    {
        // Most searches find nothing. This quick check does not have to wait for other transactions.
        var matchingRoom = await database.ReadAsync(db => db.QueryFirstOrDefaultAsync<string?>(
            CreateSearchSql(filter), CreateSearchParameters(playerId, visitor, lobby, filter)));
        return matchingRoom == null ? null
            : await EnterIfUnseatedAsync(connection, db =>
                EnterOldestRoomAsync(db, connection, playerId, visitor, lobby, filter));
    }

    public Task<RoomUpdate?> LeaveAsync(string connection) => database.WriteAsync(db => LeaveAsync(db, connection));

    /// <summary>
    /// Applies a change by a member to his room. Each member numbers his changes, and only the next number is accepted.
    /// A change that makes the room too large has no effect, but its number counts as used.
    /// </summary>
    /// <param name="change">Receives the room and the member's actor number.</param>
    public Task<RoomUpdate?> ChangeAsync(string connection, int changeNumber, Func<Room, int, Room> change) =>
        database.WriteAsync(async db =>
        {
            if (await FindSeatAsync(db, connection) is not { Room: { } name } seat
                || await LockAndReadRoomAsync(db, name) is not { } room)
                return null;
            return await SaveAsync(db, room.ChangeInOrder(seat.Actor, changeNumber, current =>
                change(current, seat.Actor) is var changed && RoomLimits.IsAllowed(changed) ? changed : current));
        });

    /// <summary>Saves whether the member's device has stopped sending messages.</summary>
    public Task<RoomUpdate?> SetSilentAsync(string connection, bool isSilent) => database.WriteAsync(async db =>
        await FindSeatAsync(db, connection) is { Room: { } name } seat
            && await LockAndReadRoomAsync(db, name) is { } room
            && room.Find(seat.Actor) is { } player
            ? await SaveAsync(db, room.Replace(player with { IsSilent = isSilent }))
            : null);

    /// <summary>
    /// Saves whether the match has been waiting too long for the player with this actor number. He is in the same room
    /// as the connection.
    /// </summary>
    public Task<RoomUpdate?> SetKeepsWaitingAsync(string connection, int actor, bool keepsWaiting) =>
        database.WriteAsync(async db =>
            await FindSeatAsync(db, connection) is { Room: { } name }
                && await LockAndReadRoomAsync(db, name) is { } room
                && room.Find(actor) is { } player
                ? await SaveAsync(db, room.Replace(player with { KeepsWaiting = keepsWaiting }))
                : null);

    /// <summary>Returns all members of the room that the connection is in.</summary>
    public async Task<IReadOnlyList<Member>> FindMembersAsync(string connection) =>
        [.. (await database.ReadAsync(db => db.QueryAsync<(string Connection, int Actor, int Referee)>("""
            SELECT member.id, member.actor, rooms.master
            FROM connections me JOIN rooms ON rooms.name = me.room JOIN connections member ON member.room = me.room
            WHERE me.id = @connection
            """, new { connection }))).Select(row => new Member(row.Connection, row.Actor, row.Actor == row.Referee))];

    /// <summary>Returns the room that the connection is in.</summary>
    public async Task<Room?> FindRoomAsync(string connection)
    {
        var state = await database.ReadAsync(db => db.QueryFirstOrDefaultAsync<byte[]?>(
            "SELECT state FROM connections JOIN rooms ON name = room WHERE id = @connection", new { connection }));
        return state == null ? null : RealtimeFormat.Read<Room>(state);
    }

    /// <summary>
    /// Adds a node that starts. If no other node was running, players could not return to their seats, so this outage
    /// does not count.
    /// </summary>
    public Task AddNodeAsync(string node) =>
        database.WriteAsync(db => db.ExecuteAsync($"{SkipOutageSql}; {KeepNodeAliveSql}", new { node }));

    /// <summary>
    /// Saves that the node is alive, and returns how many players on all nodes are not in a room. If no node has called
    /// this for a while, the database was unavailable. This outage does not count, so that no node looks dead after it.
    /// </summary>
    public Task<int> KeepNodeAliveAndCountUnseatedPlayersAsync(string node) => database.WriteAsync(db =>
        db.QuerySingleAsync<int>($"""
            {SkipOutageSql} WHERE (SELECT MAX(seen) FROM nodes) < {database.CurrentTimeSql} - @outage;
            {KeepNodeAliveSql};
            SELECT COUNT(*) FROM connections WHERE room IS NULL
            """, new { node, outage = (long)RoomEndpoint.ReconnectTimeout.TotalMilliseconds / 2 }));

    /// <summary>Returns the connections that are stored for a node.</summary>
    public async Task<HashSet<string>> FindConnectionsAsync(string node) =>
        [.. await database.ReadAsync(db =>
            db.QueryAsync<string>("SELECT id FROM connections WHERE node = @node", new { node }))];

    /// <summary>
    /// Deletes the nodes that have not reported for the given time. Returns all connections without a node.
    /// </summary>
    public Task<IEnumerable<string>> DeleteDeadNodesAsync(TimeSpan timeout) => database.WriteAsync(async db =>
    {
        await db.ExecuteAsync($"DELETE FROM nodes WHERE seen < {database.CurrentTimeSql} - @timeout",
            new { timeout = (long)timeout.TotalMilliseconds });
        return await db.QueryAsync<string>("SELECT id FROM connections WHERE node NOT IN (SELECT id FROM nodes)");
    });

    // A connection can have only one seat at a time. If another server has considered this one dead and deleted its
    // connections, they get no seat, because nobody would free it.
    Task<RoomUpdate?> EnterIfUnseatedAsync(string connection, Func<DbConnection, Task<RoomUpdate?>> enter) =>
        database.WriteAsync(async db =>
            await db.ExecuteScalarAsync<bool>(
                "SELECT EXISTS (SELECT 1 FROM connections WHERE id = @connection AND room IS NULL)", new { connection })
                ? await enter(db) : null);

    /// <param name="mayJoin">Whether a player without a seat may enter the room.</param>
    static async Task<RoomUpdate?> EnterAsync(DbConnection db, string connection, string playerId, Visitor visitor,
        string name, bool mayJoin)
    {
        if (await LockAndReadRoomAsync(db, name) is not { } room || room.AppVersion != visitor.AppVersion)
            return null;
        var seat = Array.Find(room.Players, player => player.UserId == playerId);
        if (seat == null)
            return mayJoin && room is { IsOpen: true, Lobby: Lobbies.Private } && room.PlayerCount < room.MaxPlayers
                ? await TakeSeatAsync(db, connection, playerId,
                    room.Enter(playerId, visitor.NickName), room.LastActor + 1)
                : null;

        var replaced = await db.QuerySingleOrDefaultAsync<string?>(
            "UPDATE connections SET room = NULL WHERE room = @name AND actor = @ActorNumber RETURNING id",
            new { name, seat.ActorNumber });
        room = room.Replace(seat with { HasRejoined = true, IsSilent = false });
        var update = await TakeSeatAsync(db, connection, playerId, room, seat.ActorNumber);
        return update with { ReplacedConnection = replaced };
    }

    static async Task<RoomUpdate> TakeSeatAsync(DbConnection db, string connection, string playerId, Room room,
        int actor)
    {
        const string sql =
            "UPDATE connections SET player_id = @playerId, room = @Name, actor = @actor WHERE id = @connection;";
        var update = await SaveAsync(db, room, sql, new { connection, playerId, actor });
        return update with { EnteredActor = actor };
    }

    // The update changes nothing, but it locks the room. Rooms that another player is entering at this moment are
    // skipped, so that nobody has to wait.
    async Task<RoomUpdate?> EnterOldestRoomAsync(DbConnection db, string connection, string playerId, Visitor visitor,
        string lobby, LobbyFilter filter)
    {
        var state = await db.QueryFirstOrDefaultAsync<byte[]?>($"""
            UPDATE rooms SET master = master
            WHERE name = ({CreateSearchSql(filter)} {database.SkipLockedSql}) RETURNING state
            """, CreateSearchParameters(playerId, visitor, lobby, filter));
        if (state == null)
            return null;
        var room = RealtimeFormat.Read<Room>(state);
        return await TakeSeatAsync(db, connection, playerId,
            room.Enter(playerId, visitor.NickName), room.LastActor + 1);
    }

    string CreateSearchSql(LobbyFilter filter) => $"""
        SELECT name FROM rooms WHERE waiting_in = @lobby AND app_version = @AppVersion
        {(filter.Level == null ? "" : "AND level BETWEEN @lowestLevel AND @highestLevel")}
        {(filter.Rank == null ? "" : "AND rank BETWEEN @lowestRank AND @highestRank")}
        AND NOT EXISTS (SELECT 1 FROM connections WHERE room = name AND (player_id = @playerId OR player_id IN
            (SELECT other_id FROM missed_matches WHERE player_id = @playerId AND {WasMissedRecentlySql})))
        ORDER BY created LIMIT 1
        """;

    static object CreateSearchParameters(string playerId, Visitor visitor, string lobby, LobbyFilter filter) => new
    {
        lobby,
        visitor.AppVersion,
        lowestLevel = filter.Level?.Min,
        highestLevel = filter.Level?.Max,
        lowestRank = filter.Rank?.Min,
        highestRank = filter.Rank?.Max,
        playerId,
    };

    async Task<RoomUpdate?> LeaveAsync(DbConnection db, string connection)
    {
        if (await FindSeatAsync(db, connection) is not { Room: { } name } seat
            || await LockAndReadRoomAsync(db, name) is not { } room)
            return null;
        await db.ExecuteAsync("UPDATE connections SET room = NULL WHERE id = @connection", new { connection });
        if (room.Find(seat.Actor) is { } player)
        {
            await matches.ForfeitAsync(db, name, player.UserId);
            if (room.Lobby != Lobbies.Private && Array.Find(room.Players, other => other != player) is { } other)
                await SaveMissedMatchAsync(db, name, player.UserId, other.UserId);
        }
        return await SaveAsync(db, room.Leave(seat.Actor));
    }

    static Task<(string? Room, int Actor)> FindSeatAsync(DbConnection db, string connection) =>
        db.QuerySingleOrDefaultAsync<(string?, int)>(
            "SELECT room, actor FROM connections WHERE id = @connection", new { connection });

    // The update changes nothing, but it locks the row until the end of the transaction.
    static async Task<Room?> LockAndReadRoomAsync(DbConnection db, string name)
    {
        var state = await db.QuerySingleOrDefaultAsync<byte[]?>(
            "UPDATE rooms SET master = master WHERE name = @name RETURNING state", new { name });
        return state == null ? null : RealtimeFormat.Read<Room>(state);
    }

    /// <summary>Saves a changed room, or deletes it if all players have left.</summary>
    /// <param name="firstSql">Other statements to run first, in the same round trip to the database.</param>
    static async Task<RoomUpdate> SaveAsync(DbConnection db, Room room, string firstSql = "",
        object? firstParameters = null)
    {
        room = room with { Version = room.Version + 1 };
        if (room.PlayerCount == 0)
        {
            await db.ExecuteAsync(
                "DELETE FROM rooms WHERE name = @Name; DELETE FROM told_events WHERE room_id = @Name",
                new { room.Name });
            return new RoomUpdate(room, []);
        }
        var parameters = new DynamicParameters(firstParameters);
        parameters.AddDynamicParams(new
        {
            room.Name,
            room.MasterClient,
            room.AppVersion,
            level = GetLobbyProperty(room, LobbyFilter.LevelKey),
            rank = GetLobbyProperty(room, LobbyFilter.RankKey),
            state = RealtimeFormat.Write(room),
            waitingIn = CanBeFound(room) ? room.Lobby : null,
        });
        var connections = await db.QueryAsync<string>($"""
            {firstSql}
            UPDATE rooms SET state = @state, master = @MasterClient, waiting_in = @waitingIn,
                app_version = @AppVersion, level = @level, rank = @rank
            WHERE name = @Name;
            SELECT id FROM connections WHERE room = @Name
            """, parameters);
        return new RoomUpdate(room, connections.AsList());
    }

    static bool CanBeFound(Room room) => room.IsOpen && room.IsVisible && room.PlayerCount < room.MaxPlayers;

    static int? GetLobbyProperty(Room room, string key) =>
        room.LobbyProperties.Contains(key) ? room.Properties.GetValueOrDefault(key) as int? : null;
}
