using System.Data.Common;
using System.Security.Cryptography;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Storage;

namespace Korvu.Server.Matches;

/// <summary>
/// Records the events that the players in a room send to each other. Each device accepts an event only once and in the
/// right order, so the record is exactly what the devices have received. Any server can replay the match from it.
/// </summary>
public sealed class MatchRecord(Database database, MatchRules rules)
{
    const string OpenGameSql = "SELECT MAX(game) FROM match_parts WHERE room_id = @room AND ended IS NULL";

    /// <summary>The number of the next event that the receiver accepts from the sender.</summary>
    public Task<int> GetNextPlaceAsync(string room, RecordedEvent item) => database.ReadAsync(connection =>
        connection.ExecuteScalarAsync<int>("""
            SELECT COALESCE(MAX(place) + 1, 0) FROM told_events
            WHERE room_id = @room AND sender = @Sender AND receiver = @Receiver
            """, CreateParameters(room, item)));

    /// <summary>Whether exactly this event is already in the record.</summary>
    public Task<bool> ContainsAsync(string room, RecordedEvent item) => database.ReadAsync(async connection =>
        await connection.ExecuteScalarAsync<long>("""
            SELECT COUNT(*) FROM told_events
            WHERE room_id = @room AND sender = @Sender AND receiver = @Receiver AND place = @Place
            AND code = @code AND content = @Content
            """, CreateParameters(room, item)) > 0);

    /// <summary>Adds an event. This must happen before the event is forwarded.</summary>
    public static Task<int> AddAsync(DbConnection connection, string room, RecordedEvent item) =>
        connection.ExecuteAsync($"""
            INSERT INTO told_events (room_id, sender, receiver, place, game, code, content, due)
            VALUES (@room, @Sender, @Receiver, @Place, ({OpenGameSql}), @code, @Content, @Due)
            """, CreateParameters(room, item));

    /// <summary>Deletes the events of a device that has restarted and counts from 0 again.</summary>
    public static Task<int> DeleteEventsAsync(DbConnection connection, string room, int member) =>
        connection.ExecuteAsync(
            "DELETE FROM told_events WHERE room_id = @room AND (sender = @member OR receiver = @member)",
            new { room, member });

    /// <summary>
    /// Draws the random numbers of the match, once. Until both players have chosen their starting hands, the referee
    /// gets only the first number, which decides who begins. Returns null if it is too early.
    /// </summary>
    public Task<int[]?> DrawRandomNumbersAsync(Room room, int count) => database.WriteAsync(async connection =>
    {
        var numbers = Enumerable.Range(0, 3).Select(static _ => (object?)RandomNumberGenerator.GetInt32(int.MaxValue));
        // Only a server with the same rules can replay the match.
        object?[] content = [.. numbers, rules.AreUsedBy(room.AppVersion) ? rules.Edition : ""];
        await connection.ExecuteAsync("""
            INSERT INTO told_events (room_id, sender, receiver, place, game, code, content, due)
            SELECT @Name, 0, 0, game, game, 0, @content, 0 FROM match_parts
            WHERE room_id = @Name AND ended IS NULL GROUP BY game HAVING COUNT(*) = 2
            ON CONFLICT DO NOTHING
            """, new { room.Name, content = Packed.Value(content).Bytes });
        var match = await ReplayAsync(connection, room.Name);
        return match.RandomNumbers != null && (count == 1 || match.HasStartingHands)
            ? match.RandomNumbers[..Math.Clamp(count, 1, 3)] : null;
    });

    /// <summary>
    /// Returns the latest due time of the events that other members than this one have sent. See
    /// <see cref="RecordedEvent.Due"/>.
    /// </summary>
    public Task<long?> FindLastDueAsync(string room, int exceptMember) => database.ReadAsync(connection =>
        connection.ExecuteScalarAsync<long?>($"""
            SELECT MAX(due) FROM told_events
            WHERE room_id = @room AND sender <> @exceptMember AND sender <> 0 AND game = ({OpenGameSql})
            """, new { room, exceptMember }));

    public Task<ReplayedMatch> ReplayAsync(string room) =>
        database.ReadAsync(connection => ReplayAsync(connection, room));

    /// <summary>Replays the room's match up to now.</summary>
    public async Task<ReplayedMatch> ReplayAsync(DbConnection connection, string room)
    {
        var players = await connection.QueryAsync<(string Id, int Figure, int Creature)>(
            "SELECT player_id, figure, creature FROM match_parts WHERE room_id = @room AND ended IS NULL",
            new { room });
        var sql = $"""
            SELECT sender, receiver, place, code, content, due FROM told_events
            WHERE room_id = @room AND game = ({OpenGameSql}) AND length(content) > 0 ORDER BY place
            """;
        var events = await connection.QueryAsync<
            (int Sender, int Receiver, int Place, int Code, byte[] Content, long Due)>(sql, new { room });
        return new ReplayedMatch(rules,
            [.. players.Select(static row => new MatchPlayer(row.Id, row.Figure, row.Creature))],
            [.. events.Select(static row =>
                new RecordedEvent(row.Sender, row.Receiver, row.Place, (byte)row.Code, row.Content, row.Due))]);
    }

    static object CreateParameters(string room, RecordedEvent item) =>
        new { room, item.Sender, item.Receiver, item.Place, code = (int)item.Code, item.Content, item.Due };
}
