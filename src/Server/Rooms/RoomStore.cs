using System.Data.Common;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Matches;
using Korvu.Server.Storage;

namespace Korvu.Server.Rooms;

/// <summary>
/// Who is connected, and the rooms that they are in. Everything is in the database, so that the members of a room may
/// be connected to different nodes.
/// </summary>
public sealed partial class RoomStore
{
    readonly Database database;
    readonly MatchStore matches;

    public RoomStore(Database database, MatchStore matches)
    {
        (this.database, this.matches) = (database, matches);
        meetings = new(MeetAsync);
    }

    string NodeLives =>
        $"INSERT INTO nodes (id, seen) VALUES (@node, {database.CurrentTimeSql}) ON CONFLICT (id) DO UPDATE SET seen = excluded.seen";

    string TimeStoodStill =>
        $"UPDATE nodes SET seen = seen + {database.CurrentTimeSql} - (SELECT MAX(seen) FROM nodes)";

    // Many may come at the same moment, as after a restart. That the node lives is said elsewhere: here each would wait
    // for the one before.
    public Task ConnectAsync(string connection, string node) => database.WriteAsync(db => db.ExecuteAsync($"""
        INSERT INTO nodes (id, seen) VALUES (@node, {database.CurrentTimeSql}) ON CONFLICT DO NOTHING;
        INSERT INTO connections (id, node) VALUES (@connection, @node)
        """, new { connection, node }));

    /// <summary>Notes whose connection it is, as long as he is in no room.</summary>
    public Task IntroduceAsync(string connection, string playerId) => database.WriteAsync(db =>
        db.ExecuteAsync("UPDATE connections SET player_id = @playerId WHERE id = @connection AND room IS NULL",
            new { connection, playerId }));

    /// <summary>The connections by which a player can be reached who is in no room.</summary>
    public Task<IEnumerable<string>> FindIdleAsync(string playerId) => database.ReadAsync(db =>
        db.QueryAsync<string>("SELECT id FROM connections WHERE player_id = @playerId AND room IS NULL", new { playerId }));

    /// <summary>Forgets the connection, and answers with what has become of its room.</summary>
    public Task<RoomNews?> DisconnectAsync(string connection) => database.WriteAsync(async db =>
    {
        var news = await LeaveAsync(db, connection);
        await db.ExecuteAsync("DELETE FROM connections WHERE id = @connection", new { connection });
        return news;
    });

    /// <summary>
    /// Keeps the seat of a broken connection for a while: it becomes its own node, which dies like any that is not
    /// heard of.
    /// </summary>
    public Task AbandonAsync(string connection) => database.WriteAsync(db => db.ExecuteAsync($"""
        {NodeLives};
        UPDATE connections SET node = @node WHERE id = @node
        """, new { node = connection }));

    /// <summary>The connections that the player has a seat by, broken ones too.</summary>
    public Task<IEnumerable<string>> FindSeatsAsync(string playerId, string? butNotIn = null) =>
        database.ReadAsync(db =>
            db.QueryAsync<string>("SELECT id FROM connections WHERE player_id = @playerId AND room <> @butNotIn",
                new { playerId, butNotIn = butNotIn ?? "" }));

    /// <summary>
    /// Opens a room and seats the player in it. Nothing when the name is taken. A search that found no room is made
    /// again first: of those who look for each other at the same moment, nobody has opened one yet.
    /// </summary>
    public Task<RoomNews?> CreateAsync(
        string connection, string playerId, Visitor visitor, EnterRoomParams request, LobbyFilter? search = null) =>
            search != null
        ? MeetAsync(new Seeker(connection, playerId, visitor, request, search))
        : SeatAsync(connection, async db =>
    {
        var isNew =
            await db.ExecuteAsync(
                $"INSERT INTO rooms (name, created, state) VALUES (@Name, {database.CurrentTimeSql}, @state) ON CONFLICT DO NOTHING", new
                {
                    request.Name,
                    state = Array.Empty<byte>(),
                }) == 1;
        var room = Room.Create(request, visitor.AppVersion).Enter(playerId, visitor.NickName);
        return isNew ? await SitDownAsync(db, connection, playerId, room, room.MasterClient) : null;
    });

    /// <summary>Gives the player back the seat that he has. Nothing when he has none.</summary>
    public Task<RoomNews?> ReturnAsync(string connection, string playerId, Visitor visitor, string name) =>
        SeatAsync(connection, db => EnterAsync(db, connection, playerId, visitor, name, isNew: false));

    /// <summary>
    /// Seats the player, or gives him back the seat that he has. Returns null when there is none for him. Only a
    /// private room can be entered by its name; strangers meet through the search.
    /// </summary>
    public Task<RoomNews?> EnterAsync(string connection, string playerId, Visitor visitor, string name) =>
        SeatAsync(connection, db => EnterAsync(db, connection, playerId, visitor, name));

    /// <summary>
    /// Seats the player with a stranger, the one who has waited longest. Nothing when nobody waits whom the filter
    /// fits.
    /// </summary>
    public async Task<RoomNews?> FindAsync(string connection, string playerId, Visitor visitor,
        string lobby, LobbyFilter filter) =>
        // When many search at once, most of them do so in vain. They need not wait for their turn to change something.
        await database.ReadAsync(db =>
            db.QueryFirstOrDefaultAsync<string?>(Waiting(filter), Wishes(playerId, visitor, lobby, filter))) != null
            ? await SeatAsync(connection, db => FindAsync(db, connection, playerId, visitor, lobby, filter))
            : null;

    public Task<RoomNews?> LeaveAsync(string connection) => database.WriteAsync(db => LeaveAsync(db, connection));

    /// <summary>
    /// Changes the room that the connection is in, if this is the member's next change. It is told which actor asks for
    /// it. What would add too much does not happen and still counts as done, or nothing that he wants later would.
    /// </summary>
    public Task<RoomNews?> ChangeAsync(string connection, int place, Func<Room, int, Room> change) =>
        database.WriteAsync(async db =>
            await FindSeatAsync(db, connection) is { Room: { } name } seat && await LockAsync(db, name) is { } room
                ? await SaveAsync(db, room.Change(seat.Actor, place, next => change(next, seat.Actor) is var changed
                    && RoomLimits.Allow(changed) ? changed : next))
                : null);

    /// <summary>Notes whether the member's device is heard of.</summary>
    public Task<RoomNews?> NoteSilenceAsync(string connection, bool isSilent) => database.WriteAsync(async db =>
        await FindSeatAsync(db, connection) is { Room: { } name } seat && await LockAsync(db, name) is { } room
            && room.Find(seat.Actor) is { } player
            ? await SaveAsync(db, room.Replace(player with { IsSilent = isSilent }))
            : null);

    /// <summary>Notes whether a member keeps the one at this connection waiting.</summary>
    public Task<RoomNews?> NoteDelayAsync(string connection, int actor, bool isLate) => database.WriteAsync(async db =>
        await FindSeatAsync(db, connection) is { Room: { } name } && await LockAsync(db, name) is { } room
            && room.Find(actor) is { } player
            ? await SaveAsync(db, room.Replace(player with { KeepsWaiting = isLate }))
            : null);

    /// <summary>Everybody in the room of this connection.</summary>
    public async Task<IReadOnlyList<Member>> FindMembersAsync(string connection) =>
        [.. (await database.ReadAsync(db => db.QueryAsync<(string Connection, int Actor, int Master)>("""
            SELECT member.id, member.actor, rooms.master
            FROM connections me JOIN rooms ON rooms.name = me.room JOIN connections member ON member.room = me.room
            WHERE me.id = @connection
            """, new { connection }))).Select(row => new Member(row.Connection, row.Actor, row.Actor == row.Master))];

    /// <summary>The room that the connection is in.</summary>
    public async Task<Room?> FindRoomAsync(string connection) =>
        await database.ReadAsync(db => db.QueryFirstOrDefaultAsync<byte[]?>(
            "SELECT state FROM connections JOIN rooms ON name = room WHERE id = @connection", new { connection })) is { } state
            ? RealtimeFormat.Read<Room>(state)
            : null;

    /// <summary>
    /// Notes that a node starts. While there was none, nobody could come back to his seat, and that time does not
    /// count.
    /// </summary>
    public Task OpenAsync(string node) =>
        database.WriteAsync(db => db.ExecuteAsync($"{TimeStoodStill}; {NodeLives}", new { node }));

    /// <summary>
    /// Notes that a node lives, and answers with how many players on all nodes are in no room. When no node could say
    /// so for a while, the database was away, and the first one that is back takes no other for dead.
    /// </summary>
    public Task<int> ReportAsync(string node) => database.WriteAsync(db => db.QuerySingleAsync<int>($"""
        {TimeStoodStill} WHERE (SELECT MAX(seen) FROM nodes) < {database.CurrentTimeSql} - @lapse;
        {NodeLives};
        SELECT COUNT(*) FROM connections WHERE room IS NULL
        """, new { node, lapse = (long)RoomEndpoint.ReconnectTimeout.TotalMilliseconds / 2 }));

    /// <summary>The connections that the database knows of a node.</summary>
    public async Task<HashSet<string>> FindConnectionsAsync(string node) =>
        [.. await database.ReadAsync(db =>
            db.QueryAsync<string>("SELECT id FROM connections WHERE node = @node", new { node }))];

    /// <summary>The connections of nodes that ended without taking leave.</summary>
    public Task<IEnumerable<string>> FindOrphansAsync(TimeSpan patience) => database.WriteAsync(async db =>
    {
        await db.ExecuteAsync($"DELETE FROM nodes WHERE seen < {database.CurrentTimeSql} - @patience",
            new { patience = (long)patience.TotalMilliseconds });
        return await db.QueryAsync<string>("SELECT id FROM connections WHERE node NOT IN (SELECT id FROM nodes)");
    });

    // A connection has one seat at a time.
    Task<RoomNews?> SeatAsync(string connection, Func<DbConnection, Task<RoomNews?>> enter) =>
        database.WriteAsync(async db =>
            await FindSeatAsync(db, connection) is { Room: null } ? await enter(db) : null);

    static async Task<RoomNews?> EnterAsync(DbConnection db, string connection, string playerId, Visitor visitor,
        string name, bool isNew = true)
    {
        if (await LockAsync(db, name) is not { } room || room.AppVersion != visitor.AppVersion)
            return null;
        var seat = Array.Find(room.Players, player => player.UserId == playerId);
        if (seat == null)
            return isNew && room is { IsOpen: true, Lobby: Lobbies.Private } && room.PlayerCount < room.MaxPlayers
                ? await SitDownAsync(db, connection, playerId,
                    room.Enter(playerId, visitor.NickName), room.LastActor + 1)
                : null;

        var replaced = await db.QuerySingleOrDefaultAsync<string?>(
            "UPDATE connections SET room = NULL WHERE room = @name AND actor = @ActorNumber RETURNING id", new { name, seat.ActorNumber });
        room = room.Replace(seat with { HasRejoined = true, IsSilent = false });
        return await SitDownAsync(db, connection, playerId, room, seat.ActorNumber) with { Replaced = replaced };
    }

    static async Task<RoomNews> SitDownAsync(DbConnection db, string connection, string playerId,
        Room room, int actor) =>
        await SaveAsync(db, room, "UPDATE connections SET player_id = @playerId, room = @Name, actor = @actor WHERE id = @connection;",
            new { connection, playerId, actor }) with
        { Actor = actor };

    // A room that somebody else is just entering is passed over, not waited for.
    async Task<RoomNews?> FindAsync(DbConnection db, string connection, string playerId, Visitor visitor,
        string lobby, LobbyFilter filter) =>
        await db.QueryFirstOrDefaultAsync<byte[]?>($"""
            UPDATE rooms SET master = master WHERE name = ({Waiting(filter)} {database.SkipLocked}) RETURNING state
            """, Wishes(playerId, visitor, lobby, filter)) is { } state && RealtimeFormat.Read<Room>(state) is var room
            ? await SitDownAsync(db, connection, playerId, room.Enter(playerId, visitor.NickName), room.LastActor + 1)
            : null;

    string Waiting(LobbyFilter filter) => $"""
        SELECT name FROM rooms WHERE waiting_in = @lobby AND app_version = @AppVersion
        {(filter.Level == null ? "" : "AND level BETWEEN @lowestLevel AND @highestLevel")}
        {(filter.Rank == null ? "" : "AND rank BETWEEN @lowestRank AND @highestRank")}
        AND NOT EXISTS (SELECT 1 FROM connections WHERE room = name AND (player_id = @playerId
            OR player_id IN (SELECT other_id FROM missed_matches WHERE player_id = @playerId AND {IsStillMissed})))
        ORDER BY created LIMIT 1
        """;

    static object Wishes(string playerId, Visitor visitor, string lobby, LobbyFilter filter) => new
    {
        lobby,
        visitor.AppVersion,
        lowestLevel = filter.Level?.Low,
        highestLevel = filter.Level?.High,
        lowestRank = filter.Rank?.Low,
        highestRank = filter.Rank?.High,
        playerId,
    };

    async Task<RoomNews?> LeaveAsync(DbConnection db, string connection)
    {
        if (await FindSeatAsync(db, connection) is not { Room: { } name } seat
            || await LockAsync(db, name) is not { } room)
            return null;
        await db.ExecuteAsync("UPDATE connections SET room = NULL WHERE id = @connection", new { connection });
        if (room.Find(seat.Actor) is { } player)
        {
            await matches.ForfeitAsync(db, name, player.UserId);
            if (room.Lobby != Lobbies.Private && Array.Find(room.Players, other => other != player) is { } other)
                await NoteMissedAsync(db, name, player.UserId, other.UserId);
        }
        return await SaveAsync(db, room.Leave(seat.Actor));
    }

    static Task<(string? Room, int Actor)> FindSeatAsync(DbConnection db, string connection) =>
        db.QuerySingleOrDefaultAsync<(string?, int)>(
            "SELECT room, actor FROM connections WHERE id = @connection", new { connection });

    // An update that changes nothing makes whoever wants the same room wait until this change is done.
    static async Task<Room?> LockAsync(DbConnection db, string name) =>
        await db.QuerySingleOrDefaultAsync<byte[]?>(
            "UPDATE rooms SET master = master WHERE name = @name RETURNING state", new { name }) is { } state
            ? RealtimeFormat.Read<Room>(state)
            : null;

    // Many look for each other at the same moment, and each waits for those before: what can be said at once is.
    static async Task<RoomNews> SaveAsync(DbConnection db, Room room, string first = "", object? given = null)
    {
        room = room with { Version = room.Version + 1 };
        if (room.PlayerCount == 0)
        {
            await db.ExecuteAsync("DELETE FROM rooms WHERE name = @Name; DELETE FROM told_events WHERE room_id = @Name", new { room.Name });
            return new RoomNews(room, []);
        }
        var values = new DynamicParameters(given);
        values.AddDynamicParams(new
        {
            room.Name,
            room.MasterClient,
            room.AppVersion,
            level = Shown(room, LobbyFilter.LevelKey),
            rank = Shown(room, LobbyFilter.RankKey),
            state = RealtimeFormat.Write(room),
            waitingIn = IsWaiting(room) ? room.Lobby : null,
        });
        var connections = await db.QueryAsync<string>($"""
            {first}
            UPDATE rooms SET state = @state, master = @MasterClient, waiting_in = @waitingIn, app_version = @AppVersion, level = @level, rank = @rank
            WHERE name = @Name;
            SELECT id FROM connections WHERE room = @Name
            """, values);
        return new RoomNews(room, connections.AsList());
    }

    /// <summary>Whether a search may find it.</summary>
    static bool IsWaiting(Room room) => room.IsOpen && room.IsVisible && room.PlayerCount < room.MaxPlayers;

    static int? Shown(Room room, string key) =>
        room.LobbyProperties.Contains(key) ? room.Properties.GetValueOrDefault(key) as int? : null;
}
