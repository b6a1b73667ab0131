using System.Data.Common;
using System.Security.Cryptography;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Storage;

namespace Korvu.Server.Matches;

/// <summary>
/// Stores the events that the players in a room send to each other, so that any server can replay the match.
/// </summary>
public sealed class MatchRecord(Database database, GameRules rules)
{
    const string CurrentMatchNumberSql = "SELECT MAX(game) FROM match_parts WHERE room_id = @room AND ended IS NULL";

    public Task<int> GetNextEventNumberAsync(string roomName, int sender, int receiver) =>
        database.ReadAsync(connection => connection.ExecuteScalarAsync<int>("""
            SELECT COALESCE(MAX(place) + 1, 0) FROM told_events
            WHERE room_id = @room AND sender = @sender AND receiver = @receiver
            """, new { room = roomName, sender, receiver }));

    public Task<bool> ContainsAsync(string roomName, RecordedEvent entry) =>
        database.ReadAsync(async connection => await connection.ExecuteScalarAsync<long>("""
            SELECT COUNT(*) FROM told_events
            WHERE room_id = @room AND sender = @Sender AND receiver = @Receiver AND place = @EventNumber
            AND code = @code AND content = @Content
            """, CreateParameters(roomName, entry)) > 0);

    /// <summary>Must be called before the event is forwarded, so that the record is complete.</summary>
    public static Task<int> AddAsync(DbConnection connection, string roomName, RecordedEvent entry) =>
        connection.ExecuteAsync($"""
            INSERT INTO told_events (room_id, sender, receiver, place, game, code, content, due)
            VALUES (@room, @Sender, @Receiver, @EventNumber, ({CurrentMatchNumberSql}), @code, @Content,
                @NextActionDeadline)
            """, CreateParameters(roomName, entry));

    public static Task<int> DeleteEventsAsync(DbConnection connection, string roomName, int actorNumber) =>
        connection.ExecuteAsync(
            "DELETE FROM told_events WHERE room_id = @room AND (sender = @actorNumber OR receiver = @actorNumber)",
            new { room = roomName, actorNumber });

    /// <summary>
    /// Repeated calls return the same numbers. Only the first number is available before both players have chosen their
    /// starting hands.
    /// </summary>
    public Task<int[]?> DrawRandomNumbersAsync(Room room, int count) => database.WriteAsync(async connection =>
    {
        var numbers = Enumerable.Range(0, 3).Select(static _ => (object?)RandomNumberGenerator.GetInt32(int.MaxValue));
        // A server replays the match only if its own rules have this hash.
        var rulesHash = rules.MatchesVersion(room.AppVersion) ? rules.Hash : "";
        object?[] content = [.. numbers, rulesHash];
        // The numbers are stored as an event with the sender 0.
        await connection.ExecuteAsync("""
            INSERT INTO told_events (room_id, sender, receiver, place, game, code, content, due)
            SELECT @Name, 0, 0, game, game, 0, @content, 0 FROM match_parts
            WHERE room_id = @Name AND ended IS NULL GROUP BY game HAVING COUNT(*) = 2
            ON CONFLICT DO NOTHING
            """, new { room.Name, content = PackedData.Value(content).Bytes });
        var match = await ReplayAsync(connection, room.Name);
        return match.RandomNumbers != null && (count == 1 || match.AreStartingHandsChosen)
            ? match.RandomNumbers[..Math.Clamp(count, 1, 3)] : null;
    });

    public Task<long?> FindDeadlineSetByOpponentAsync(string roomName, int actorNumber) =>
        // If the player's own events counted too, he could postpone his deadline by sending more of them.
        database.ReadAsync(connection => connection.ExecuteScalarAsync<long?>($"""
            SELECT MAX(due) FROM told_events
            WHERE room_id = @room AND sender <> @actorNumber AND game = ({CurrentMatchNumberSql})
            """, new { room = roomName, actorNumber }));

    public Task<ReplayedMatch> ReplayAsync(string roomName) =>
        database.ReadAsync(connection => ReplayAsync(connection, roomName));

    public async Task<ReplayedMatch> ReplayAsync(DbConnection connection, string roomName)
    {
        var players = await connection.QueryAsync<(string Id, int NetworkId, int KorvuId)>(
            "SELECT player_id, figure, creature FROM match_parts WHERE room_id = @room AND ended IS NULL",
            new { room = roomName });
        var sql = $"""
            SELECT sender, receiver, place, code, content, due FROM told_events
            WHERE room_id = @room AND game = ({CurrentMatchNumberSql}) AND length(content) > 0 ORDER BY place
            """;
        var events = await connection.QueryAsync<
            (int Sender, int Receiver, int EventNumber, int Code, byte[] Content, long NextActionDeadline)>(
            sql, new { room = roomName });
        return new ReplayedMatch(rules,
            [.. players.Select(static row => new MatchPlayer(row.Id, row.NetworkId, row.KorvuId))],
            [.. events.Select(static row => new RecordedEvent(
                row.Sender, row.Receiver, row.EventNumber, (byte)row.Code, row.Content, row.NextActionDeadline))]);
    }

    static object CreateParameters(string roomName, RecordedEvent entry) => new
    {
        room = roomName,
        entry.Sender,
        entry.Receiver,
        entry.EventNumber,
        code = (int)entry.Code,
        entry.Content,
        entry.NextActionDeadline,
    };
}
