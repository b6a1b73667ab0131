/*
 * Keeps connections, rooms and nodes in database tables. A whole room is serialized in
 * rooms.state, and the values that searches need are copied into columns beside it. Methods that
 * change a stored room lock its row in a write transaction, build a changed Room and end in
 * SaveAsync, which returns the connections to notify. Entering goes through EnterIfUnseatedAsync,
 * except for batched searches, which check the seats themselves. Servers renew their node's time
 * with KeepNodeAliveAsync. Once DeleteDeadNodesAsync has removed a node,
 * FindConnectionsWithoutNodeAsync returns its connections.
 */
using System.Data.Common;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Matches;
using Korvu.Server.Storage;

namespace Korvu.Server.Rooms;

/// <summary>
/// Stores the players' connections and their seats in rooms. Each server that uses the same database is a node.
/// </summary>
public sealed partial class RoomStore
{
    readonly Database database;
    readonly MatchStore matches;

    public RoomStore(Database database, MatchStore matches)
    {
        (this.database, this.matches) = (database, matches);
        // This cannot be a field initializer, because it refers to an instance method.
        searches = new(AssignRoomsAsync);
    }

    string MarkNodeAsSeenSql => $"""
        INSERT INTO nodes (id, seen) VALUES (@node, {database.CurrentTimeSql})
        ON CONFLICT (id) DO UPDATE SET seen = excluded.seen
        """;

    // Moves the times of all nodes forward by the length of an outage, so that no node looks dead after the outage.
    string SkipOutageSql =>
        $"UPDATE nodes SET seen = seen + {database.CurrentTimeSql} - (SELECT MAX(seen) FROM nodes)";

    // DO NOTHING avoids a lock on the node's row, for which other connecting players would have to wait.
    public Task AddConnectionAsync(string connection, string node) => database.WriteAsync(db => db.ExecuteAsync($"""
        INSERT INTO nodes (id, seen) VALUES (@node, {database.CurrentTimeSql}) ON CONFLICT DO NOTHING;
        INSERT INTO connections (id, node) VALUES (@connection, @node)
        """, new { connection, node }));

    /// <summary>
    /// Changes nothing for a seated connection, so a seat cannot pass to another player this way.
    /// </summary>
    public Task SetPlayerAsync(string connection, string playerId) => database.WriteAsync(db =>
        db.ExecuteAsync("UPDATE connections SET player_id = @playerId WHERE id = @connection AND room IS NULL",
            new { connection, playerId }));

    public Task<IEnumerable<string>> FindConnectionsOutsideRoomsAsync(string playerId) => database.ReadAsync(db =>
        db.QueryAsync<string>("SELECT id FROM connections WHERE player_id = @playerId AND room IS NULL",
            new { playerId }));

    /// <summary>
    /// Leaving must come first, because it reads the room and actor number from the row that is
    /// then deleted. The row is deleted even if the connection had no seat.
    /// </summary>
    public Task<RoomUpdate?> LeaveRoomAndDeleteConnectionAsync(string connection) => database.WriteAsync(async db =>
    {
        var update = await LeaveAsync(db, connection);
        await db.ExecuteAsync("DELETE FROM connections WHERE id = @connection", new { connection });
        return update;
    });

    // The connection gets a node of its own, which no server keeps alive. So the player loses the seat if he does not
    // return within ReconnectTimeout.
    public Task KeepSeatAsync(string connection) => database.WriteAsync(db => db.ExecuteAsync($"""
        {MarkNodeAsSeenSql};
        UPDATE connections SET node = @node WHERE id = @connection
        """, new { connection, node = connection }));

    /// <summary>Includes broken connections that have kept their seats.</summary>
    public Task<IEnumerable<string>> FindSeatedConnectionsAsync(string playerId, string exceptRoom = "") =>
        database.ReadAsync(db =>
            db.QueryAsync<string>("SELECT id FROM connections WHERE player_id = @playerId AND room <> @exceptRoom",
                new { playerId, exceptRoom }));

    /// <summary>
    /// Without a filter, creates a room under the requested name and returns null if that name is
    /// taken. With a filter, the request serves only to create a room when the search finds none.
    /// In both cases a connection that already has a seat gets null.
    /// </summary>
    public Task<RoomUpdate?> CreateRoomOrFindOpponentAsync(string connection, string playerId,
        PlayerIdentity identity, EnterRoomParams request, LobbyFilter? filter = null)
    {
        if (filter != null)
            return FindOpponentAsync(new Searcher(connection, playerId, identity, request, filter));
        return EnterIfUnseatedAsync(connection, async db =>
        {
            // The row count is 0 if the name exists. The empty state lasts only until
            // TakeSeatAsync overwrites it in the same transaction.
            var addedRowCount = await db.ExecuteAsync($"""
                INSERT INTO rooms (name, created, state) VALUES (@Name, {database.CurrentTimeSql}, @state)
                ON CONFLICT DO NOTHING
                """, new { request.Name, state = Array.Empty<byte>() });
            var room = Room.Create(request, identity.AppVersion).Enter(playerId, identity.NickName);
            // The creator is the only player and therefore the master client, whose number is his
            // actor number.
            return addedRowCount == 1 ? await TakeSeatAsync(db, connection, playerId, room, room.MasterClient) : null;
        });
    }

    /// <summary>
    /// Lets in only a player whom the room's state still contains. Anyone else gets null, even if a
    /// seat is free.
    /// </summary>
    public Task<RoomUpdate?> RejoinAsync(string connection, string playerId, PlayerIdentity identity, string name) =>
        EnterIfUnseatedAsync(connection, db =>
            EnterAsync(db, connection, playerId, identity, name, mayTakeNewSeat: false));

    /// <summary>
    /// Puts the player into a private room, or back in his seat in any room. Returns null if he may not enter.
    /// </summary>
    public Task<RoomUpdate?> EnterAsync(string connection, string playerId, PlayerIdentity identity, string name) =>
        EnterIfUnseatedAsync(connection, db =>
            EnterAsync(db, connection, playerId, identity, name, mayTakeNewSeat: true));

    /// <summary>
    /// Looks for an existing room only and creates none.
    /// </summary>
    public async Task<RoomUpdate?> EnterMatchingRoomAsync(string connection, string playerId,
        PlayerIdentity identity, string lobby, LobbyFilter filter)
    {
        // Most searches end with this check, which does not wait for other transactions.
        var matchingRoomName = await database.ReadAsync(db => db.QueryFirstOrDefaultAsync<string?>(
            CreateSearchSql(filter), CreateSearchParameters(playerId, identity, lobby, filter)));
        // The room may have been filled or closed since the first check, so the search is repeated
        // inside the write transaction. The result can therefore be null although a room was found
        // before.
        return matchingRoomName == null ? null
            : await EnterIfUnseatedAsync(connection, db =>
                EnterOldestRoomAsync(db, connection, playerId, identity, lobby, filter));
    }

    public Task<RoomUpdate?> LeaveAsync(string connection) => database.WriteAsync(db => LeaveAsync(db, connection));

    /// <summary>Does not apply a change that would make the room's data too large.</summary>
    /// <param name="changeNumber">0 for the player's first change of the room.</param>
    /// <param name="change">Receives the room and the member's actor number.</param>
    public Task<RoomUpdate?> ChangeAsync(string connection, int changeNumber, Func<Room, int, Room> change) =>
        database.WriteAsync(async db =>
        {
            // An unknown connection yields a null room name, just like one without a seat, so both
            // end here.
            if (await FindSeatAsync(db, connection) is not { RoomName: { } roomName } seat
                || await LockAndReadRoomAsync(db, roomName) is not { } room)
                return null;
            // "is var" always matches. It names the result, so that it can be tested and returned
            // without calling change twice. If the result exceeds the limits, the current room is
            // kept, but saving still raises the version.
            return await SaveChangeAsync(db, room.ChangeInOrder(seat.ActorNumber, changeNumber, current =>
                change(current, seat.ActorNumber) is var changed && RoomLimits.IsAllowed(changed)
                    ? changed : current));
        });

    /// <param name="isSilent">Whether the player's device has stopped responding.</param>
    public Task<RoomUpdate?> SetSilentAsync(string connection, bool isSilent) => database.WriteAsync(async db =>
        await FindSeatAsync(db, connection) is { RoomName: { } roomName } seat
            && await LockAndReadRoomAsync(db, roomName) is { } room
            && room.Find(seat.ActorNumber) is { } player
            ? await SaveChangeAsync(db, room.Replace(player with { IsSilent = isSilent }))
            : null);

    /// <param name="isLate">Whether the player has kept the opponent waiting for too long.</param>
    public Task<RoomUpdate?> SetLateAsync(string roomName, int actorNumber, bool isLate) =>
        database.WriteAsync(async db =>
            await LockAndReadRoomAsync(db, roomName) is { } room && room.Find(actorNumber) is { } latePlayer
                ? await SaveChangeAsync(db, room.Replace(latePlayer with { KeepsWaiting = isLate }))
                : null);

    /// <summary>
    /// Includes the caller's own connection. The list is empty if the caller has no seat, because a
    /// null room joins with nothing.
    /// </summary>
    public async Task<IReadOnlyList<Member>> FindRoomMembersAsync(string connection) =>
        [.. (await database.ReadAsync(db => db.QueryAsync<(string Connection, int ActorNumber, int RefereeNumber)>("""
            SELECT member.id, member.actor, rooms.master
            FROM connections me JOIN rooms ON rooms.name = me.room JOIN connections member ON member.room = me.room
            WHERE me.id = @connection
            """, new { connection })))
            .Select(row => new Member(row.Connection, row.ActorNumber, row.ActorNumber == row.RefereeNumber))];

    /// <summary>
    /// Returns null if the connection is unknown or has no seat.
    /// </summary>
    public async Task<Room?> FindRoomAsync(string connection)
    {
        var state = await database.ReadAsync(db => db.QueryFirstOrDefaultAsync<byte[]?>(
            "SELECT state FROM connections JOIN rooms ON name = room WHERE id = @connection", new { connection }));
        return state == null ? null : RealtimeFormat.Read<Room>(state);
    }

    // The time in which no node was running does not count towards ReconnectTimeout, because no player could return.
    public Task AddNodeAsync(string node) =>
        database.WriteAsync(db => db.ExecuteAsync($"{SkipOutageSql}; {MarkNodeAsSeenSql}", new { node }));

    /// <summary>
    /// The outage check must run before this node is marked, since marking makes MAX(seen) current
    /// and would hide the outage. While any node has been seen recently, the first statement
    /// changes nothing. Otherwise all times move by the same amount: if two nodes were seen at 100
    /// and 160 and it is now 500, both move by 340, to 440 and 500, and keep their distance.
    /// </summary>
    public Task KeepNodeAliveAsync(string node) => database.WriteAsync(db => db.ExecuteAsync($"""
        {SkipOutageSql} WHERE (SELECT MAX(seen) FROM nodes) < {database.CurrentTimeSql} - @shortestOutage;
        {MarkNodeAsSeenSql}
        """, new { node, shortestOutage = (long)RoomEndpoint.ReconnectTimeout.TotalMilliseconds / 2 }));

    public Task<int> CountConnectionsOutsideRoomsAsync() => database.ReadAsync(db =>
        db.QuerySingleAsync<int>("SELECT COUNT(*) FROM connections WHERE room IS NULL"));

    public async Task<HashSet<string>> FindConnectionsAsync(string node) =>
        [.. await database.ReadAsync(db =>
            db.QueryAsync<string>("SELECT id FROM connections WHERE node = @node", new { node }))];

    /// <summary>
    /// Also removes the nodes that KeepSeatAsync made for single connections, since nothing renews
    /// their time. This is how a kept seat expires.
    /// </summary>
    public Task DeleteDeadNodesAsync() => database.WriteAsync(db =>
        db.ExecuteAsync($"DELETE FROM nodes WHERE seen < {database.CurrentTimeSql} - @timeout",
            new { timeout = (long)RoomEndpoint.ReconnectTimeout.TotalMilliseconds }));

    /// <summary>
    /// Callers get the connections of dead servers as well as broken ones whose time to return has
    /// run out.
    /// </summary>
    public Task<IEnumerable<string>> FindConnectionsWithoutNodeAsync() => database.ReadAsync(db =>
        db.QueryAsync<string>("SELECT id FROM connections WHERE node NOT IN (SELECT id FROM nodes)"));

    /// <summary>
    /// The check and the entry share one transaction. Without the check, a connection could take a
    /// second seat and its row would forget the first, leaving a player in that room's state
    /// without a connection. Unknown connections get null too.
    /// </summary>
    Task<RoomUpdate?> EnterIfUnseatedAsync(string connection, Func<DbConnection, Task<RoomUpdate?>> enter) =>
        database.WriteAsync(async db =>
            await db.ExecuteScalarAsync<bool>(
                "SELECT EXISTS (SELECT 1 FROM connections WHERE id = @connection AND room IS NULL)",
                new { connection })
                ? await enter(db) : null);

    /// <summary>
    /// A player whom the room's state still contains gets his old seat back, even if the room is
    /// closed, full or public. A new player needs an open private room with a free seat and
    /// mayTakeNewSeat. The app version must match in both cases.
    /// </summary>
    static async Task<RoomUpdate?> EnterAsync(DbConnection db, string connection, string playerId,
        PlayerIdentity identity, string roomName, bool mayTakeNewSeat)
    {
        if (await LockAndReadRoomAsync(db, roomName) is not { } room || room.AppVersion != identity.AppVersion)
            return null;
        var returningPlayer = Array.Find(room.Players, player => player.UserId == playerId);
        // LastActor is read from the room before the entry, so the new player has the next number:
        // after actor 2 comes actor 3.
        if (returningPlayer == null)
            return mayTakeNewSeat && room is { IsOpen: true, Lobby: Lobbies.Private }
                && room.PlayerCount < room.MaxPlayers
                ? await TakeSeatAsync(db, connection, playerId,
                    room.Enter(playerId, identity.NickName), room.LastActor + 1)
                : null;

        // Frees the seat's old connection before the new one takes over. In the opposite order,
        // this statement would match both connections, since they would share room and actor
        // number. The result is null if no connection held the seat.
        var replacedConnection = await db.QuerySingleOrDefaultAsync<string?>(
            "UPDATE connections SET room = NULL WHERE room = @roomName AND actor = @ActorNumber RETURNING id",
            new { roomName, returningPlayer.ActorNumber });
        room = room.Replace(returningPlayer with { HasRejoined = true, IsSilent = false });
        var update = await TakeSeatAsync(db, connection, playerId, room, returningPlayer.ActorNumber);
        return update with { ReplacedConnectionId = replacedConnection };
    }

    /// <summary>
    /// Expects a room that already contains the player under this actor number. The connection's
    /// row and the room's state are written in one command, so the returned connections include the
    /// new one.
    /// </summary>
    static async Task<RoomUpdate> TakeSeatAsync(DbConnection db, string connection, string playerId, Room room,
        int actorNumber)
    {
        const string sql =
            "UPDATE connections SET player_id = @playerId, room = @Name, actor = @actorNumber WHERE id = @connection;";
        var update = await SaveAsync(db, room with { Version = room.Version + 1 }, sql,
            new { connection, playerId, actorNumber });
        return update with { EnteredPlayerActorNumber = actorNumber };
    }

    // "SET master = master" changes nothing, but locks the room.
    async Task<RoomUpdate?> EnterOldestRoomAsync(DbConnection db, string connection, string playerId,
        PlayerIdentity identity, string lobby, LobbyFilter filter)
    {
        // Searching, locking and reading form one statement, so the state returned belongs to the
        // room that was chosen. No row comes back if no room matches.
        var state = await db.QueryFirstOrDefaultAsync<byte[]?>($"""
            UPDATE rooms SET master = master
            WHERE name = ({CreateSearchSql(filter)} {database.ForUpdateSkipLockedSql}) RETURNING state
            """, CreateSearchParameters(playerId, identity, lobby, filter));
        if (state == null)
            return null;
        var room = RealtimeFormat.Read<Room>(state);
        return await TakeSeatAsync(db, connection, playerId,
            room.Enter(playerId, identity.NickName), room.LastActor + 1);
    }

    // The table missed_matches contains pairs of players who met in a room but never began to play. The search keeps
    // such players apart for a few minutes.
    string CreateSearchSql(LobbyFilter filter) => $"""
        SELECT name FROM rooms WHERE waiting_in = @lobby AND app_version = @AppVersion
        {(filter.Level == null ? "" : "AND level BETWEEN @lowestLevel AND @highestLevel")}
        {(filter.Rank == null ? "" : "AND rank BETWEEN @lowestRank AND @highestRank")}
        AND NOT EXISTS (SELECT 1 FROM connections WHERE room = name AND (player_id = @playerId OR player_id IN
            (SELECT other_id FROM missed_matches WHERE player_id = @playerId AND {MustStayApartSql})))
        ORDER BY created LIMIT 1
        """;

    /// <summary>
    /// The names must match those in CreateSearchSql. Bounds are inclusive: a level range from 3 to
    /// 5 finds rooms of level 3, 4 and 5, but none whose level is null. Without a range the bounds
    /// are null, and the SQL omits the condition that would use them.
    /// </summary>
    static object CreateSearchParameters(string playerId, PlayerIdentity identity, string lobby, LobbyFilter filter) =>
        new
        {
            lobby,
            identity.AppVersion,
            lowestLevel = filter.Level?.Min,
            highestLevel = filter.Level?.Max,
            lowestRank = filter.Rank?.Min,
            highestRank = filter.Rank?.Max,
            playerId,
        };

    /// <summary>
    /// Returns null if the connection had no seat, and also if the last player left and the room
    /// was deleted, since nobody remains to be told.
    /// </summary>
    async Task<RoomUpdate?> LeaveAsync(DbConnection db, string connection)
    {
        if (await FindSeatAsync(db, connection) is not { RoomName: { } roomName } seat
            || await LockAndReadRoomAsync(db, roomName) is not { } room)
            return null;
        // Must happen before the room is saved, because SaveAsync returns all connections that
        // still point to the room. The actor number stays in the row but means nothing without a
        // room.
        await db.ExecuteAsync("UPDATE connections SET room = NULL WHERE id = @connection", new { connection });
        if (room.Find(seat.ActorNumber) is { } player)
        {
            await matches.ForfeitAsync(db, roomName, player.UserId);
            // Only the player who leaves while an opponent is still there causes an entry. It
            // covers both directions, so nothing is lost when the opponent leaves later and finds
            // nobody.
            if (room.Lobby != Lobbies.Private && Array.Find(room.Players, other => other != player) is { } opponent)
                await KeepApartIfMatchNeverBeganAsync(db, roomName, player.UserId, opponent.UserId);
        }
        if (room.Leave(seat.ActorNumber) is { PlayerCount: > 0 } remainingRoom)
            return await SaveChangeAsync(db, remainingRoom);
        await db.ExecuteAsync(
            "DELETE FROM rooms WHERE name = @roomName; DELETE FROM told_events WHERE room_id = @roomName",
            new { roomName });
        return null;
    }

    /// <summary>
    /// Gives a null room name and actor number 0 for an unknown connection. The actor number counts
    /// only if the room name is not null.
    /// </summary>
    static Task<(string? RoomName, int ActorNumber)> FindSeatAsync(DbConnection db, string connection) =>
        db.QuerySingleOrDefaultAsync<(string?, int)>(
            "SELECT room, actor FROM connections WHERE id = @connection", new { connection });

    // "SET master = master" changes nothing, but locks the room until the end of the transaction.
    static async Task<Room?> LockAndReadRoomAsync(DbConnection db, string roomName)
    {
        // Call this inside a write transaction and save before it ends. The lock keeps two changes
        // from starting with the same state, where the later save would erase the earlier one.
        var state = await db.QuerySingleOrDefaultAsync<byte[]?>(
            "UPDATE rooms SET master = master WHERE name = @roomName RETURNING state", new { roomName });
        return state == null ? null : RealtimeFormat.Read<Room>(state);
    }

    /// <summary>
    /// Raises the version by one for each saved change, so callers must not raise it themselves.
    /// </summary>
    static Task<RoomUpdate> SaveChangeAsync(DbConnection db, Room room) =>
        SaveAsync(db, room with { Version = room.Version + 1 });

    /// <summary>
    /// Runs firstSql in the same command, before the room is updated and its connections are read.
    /// So it can insert the room's row or seat a connection, and the result already reflects that.
    /// The room's row must exist by the time of the UPDATE, which would otherwise change nothing.
    /// </summary>
    static async Task<RoomUpdate> SaveAsync(DbConnection db, Room room, string firstSql = "",
        object? firstParameters = null)
    {
        var parameters = new DynamicParameters(firstParameters);
        // These values repeat parts of the state so that SQL can search them. A null waiting_in
        // hides the room from searches: with two seats, an open and visible room has its lobby
        // there while one player waits, null once the second enters, and the lobby again if one
        // leaves.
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

    /// <summary>
    /// Decides both which stored rooms searches can find and which planned rooms AssignRoomsAsync
    /// may fill, so the two stay in step.
    /// </summary>
    static bool CanBeFound(Room room) => room.IsOpen && room.IsVisible && room.PlayerCount < room.MaxPlayers;

    /// <summary>
    /// Gives null unless the room lists the key among its lobby properties and the value is an int.
    /// A long or a string counts as missing.
    /// </summary>
    static int? GetLobbyProperty(Room room, string key) =>
        room.LobbyProperties.Contains(key) ? room.Properties.GetValueOrDefault(key) as int? : null;
}
