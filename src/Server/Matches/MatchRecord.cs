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
    // The database column "game" contains the number of a match in its room, and "place" the number of an event.
    const string CurrentMatchSql = "SELECT MAX(game) FROM match_parts WHERE room_id = @room AND ended IS NULL";

    /// <summary>The number of the next event that the receiver accepts from the sender.</summary>
    public Task<int> GetNextEventNumberAsync(string room, RecordedEvent recordedEvent) =>
        database.ReadAsync(connection => connection.ExecuteScalarAsync<int>("""
            SELECT COALESCE(MAX(place) + 1, 0) FROM told_events
            WHERE room_id = @room AND sender = @Sender AND receiver = @Receiver
            """, CreateParameters(room, recordedEvent)));

    /// <summary>Whether exactly this event is already in the record.</summary>
    public Task<bool> ContainsAsync(string room, RecordedEvent recordedEvent) => database.ReadAsync(async connection =>
        await connection.ExecuteScalarAsync<long>("""
            SELECT COUNT(*) FROM told_events
            WHERE room_id = @room AND sender = @Sender AND receiver = @Receiver AND place = @EventNumber
            AND code = @code AND content = @Content
            """, CreateParameters(room, recordedEvent)) > 0);

    /// <summary>Adds an event. This must happen before the event is forwarded.</summary>
    public static Task<int> AddAsync(DbConnection connection, string room, RecordedEvent recordedEvent) =>
        connection.ExecuteAsync($"""
            INSERT INTO told_events (room_id, sender, receiver, place, game, code, content, due)
            VALUES (@room, @Sender, @Receiver, @EventNumber, ({CurrentMatchSql}), @code, @Content, @NextStepDue)
            """, CreateParameters(room, recordedEvent));

    /// <summary>Deletes a player's events after a restart of his device, which numbers events from 0 again.</summary>
    public static Task<int> DeleteEventsAsync(DbConnection connection, string room, int actorNumber) =>
        connection.ExecuteAsync(
            "DELETE FROM told_events WHERE room_id = @room AND (sender = @actorNumber OR receiver = @actorNumber)",
            new { room, actorNumber });

    /// <summary>
    /// Returns the random numbers of the match for the referee, or null if it is too early. The first number decides
    /// who begins, and is available when both players have registered. The others are available when both have chosen
    /// their starting hands. Repeated calls return the same numbers.
    /// </summary>
    public Task<int[]?> DrawRandomNumbersAsync(Room room, int count) => database.WriteAsync(async connection =>
    {
        var numbers = Enumerable.Range(0, 3).Select(static _ => (object?)RandomNumberGenerator.GetInt32(int.MaxValue));
        // A server replays the match only if its own rules have this hash.
        var rulesHash = rules.AreUsedBy(room.AppVersion) ? rules.Hash : "";
        object?[] content = [.. numbers, rulesHash];
        // The numbers are stored as an event with the sender 0.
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
    /// Returns the latest <see cref="RecordedEvent.NextStepDue"/> of all events except those from this sender.
    /// </summary>
    public Task<long?> FindLatestDueTimeAsync(string room, int exceptSender) => database.ReadAsync(connection =>
        connection.ExecuteScalarAsync<long?>($"""
            SELECT MAX(due) FROM told_events
            WHERE room_id = @room AND sender <> @exceptSender AND sender <> 0 AND game = ({CurrentMatchSql})
            """, new { room, exceptSender }));

    public Task<ReplayedMatch> ReplayAsync(string room) =>
        database.ReadAsync(connection => ReplayAsync(connection, room));

    /// <summary>Replays the room's match up to now.</summary>
    public async Task<ReplayedMatch> ReplayAsync(DbConnection connection, string room)
    {
        var players = await connection.QueryAsync<(string Id, int ViewId, int CreatureId)>(
            "SELECT player_id, figure, creature FROM match_parts WHERE room_id = @room AND ended IS NULL",
            new { room });
        var sql = $"""
            SELECT sender, receiver, place, code, content, due FROM told_events
            WHERE room_id = @room AND game = ({CurrentMatchSql}) AND length(content) > 0 ORDER BY place
            """;
        var events = await connection.QueryAsync<
            (int Sender, int Receiver, int EventNumber, int Code, byte[] Content, long NextStepDue)>(
            sql, new { room });
        return new ReplayedMatch(rules,
            [.. players.Select(static row => new MatchPlayer(row.Id, row.ViewId, row.CreatureId))],
            [.. events.Select(static row => new RecordedEvent(
                row.Sender, row.Receiver, row.EventNumber, (byte)row.Code, row.Content, row.NextStepDue))]);
    }

    static object CreateParameters(string room, RecordedEvent recordedEvent) => new
    {
        room,
        recordedEvent.Sender,
        recordedEvent.Receiver,
        recordedEvent.EventNumber,
        code = (int)recordedEvent.Code,
        recordedEvent.Content,
        recordedEvent.NextStepDue,
    };
}
