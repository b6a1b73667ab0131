using System.Data.Common;
using System.Security.Cryptography;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Storage;

namespace Korvu.Server.Matches;

/// <summary>
/// Keeps what the members of a room tell each other. A device hears each event once and in its place, whatever else is sent to it, so this is
/// what it has heard. Every server can follow a match from it, at any time.
/// </summary>
public sealed class MatchRecord(Database database, MatchRules rules)
{
    const string OpenGame = "SELECT MAX(game) FROM match_parts WHERE room_id = @room AND ended IS NULL";

    /// <summary>How many events a member has told another. The next one that is heard has this place.</summary>
    public Task<int> CountAsync(string room, ToldEvent item) => database.ReadAsync(connection => connection.ExecuteScalarAsync<int>(
        "SELECT COALESCE(MAX(place) + 1, 0) FROM told_events WHERE room_id = @room AND sender = @Sender AND receiver = @Receiver", Values(room, item)));

    /// <summary>Whether exactly this was told before, in that place.</summary>
    public Task<bool> HoldsAsync(string room, ToldEvent item) => database.ReadAsync(async connection => await connection.ExecuteScalarAsync<long>("""
        SELECT COUNT(*) FROM told_events
        WHERE room_id = @room AND sender = @Sender AND receiver = @Receiver AND place = @Place AND code = @code AND content = @Content
        """, Values(room, item)) > 0);

    /// <summary>Notes an event before it is passed on.</summary>
    public static Task<int> AddAsync(DbConnection connection, string room, ToldEvent item) => connection.ExecuteAsync($"""
        INSERT INTO told_events (room_id, sender, receiver, place, game, code, content, due)
        VALUES (@room, @Sender, @Receiver, @Place, ({OpenGame}), @code, @Content, @Due)
        """, Values(room, item));

    /// <summary>A member's device has lost its memory, and counts from the start again.</summary>
    public static Task<int> ForgetAsync(DbConnection connection, string room, int member) => connection.ExecuteAsync(
        "DELETE FROM told_events WHERE room_id = @room AND (sender = @member OR receiver = @member)", new { room, member });

    /// <summary>
    /// Draws the lots of the room's match, once. The referee gets the first alone, which says who begins, until both players have chosen their
    /// first cards.
    /// </summary>
    public Task<int[]?> DrawLotsAsync(Room room, int count) => database.WriteAsync(async connection =>
    {
        // Only a server can follow the match that plays by the same rules.
        object?[] lots = [.. Enumerable.Range(0, 3).Select(static _ => (object?)RandomNumberGenerator.GetInt32(int.MaxValue)),
            rules.AreThoseOf(room.AppVersion) ? rules.Edition : ""];
        await connection.ExecuteAsync("""
            INSERT INTO told_events (room_id, sender, receiver, place, game, code, content, due)
            SELECT @Name, 0, 0, game, game, 0, @content, 0 FROM match_parts WHERE room_id = @Name AND ended IS NULL GROUP BY game HAVING COUNT(*) = 2
            ON CONFLICT DO NOTHING
            """, new { room.Name, content = Packed.Value(lots).Bytes });
        var match = await FollowAsync(connection, room.Name);
        return match.Lots != null && (count == 1 || match.HasFirstCards) ? match.Lots[..Math.Clamp(count, 1, 3)] : null;
    });

    /// <summary>When that was due which the other members have said last in the room's match.</summary>
    public Task<long?> FindLastDueAsync(string room, int butNotOf) => database.ReadAsync(connection => connection.ExecuteScalarAsync<long?>(
        $"SELECT MAX(due) FROM told_events WHERE room_id = @room AND sender <> @butNotOf AND sender <> 0 AND game = ({OpenGame})", new { room, butNotOf }));

    public Task<FollowedMatch> FollowAsync(string room) => database.ReadAsync(connection => FollowAsync(connection, room));

    /// <summary>Plays the room's match as far as it has come.</summary>
    public async Task<FollowedMatch> FollowAsync(DbConnection connection, string room)
    {
        var players = await connection.QueryAsync<(string Id, int Figure, int Creature)>(
            "SELECT player_id, figure, creature FROM match_parts WHERE room_id = @room AND ended IS NULL", new { room });
        var told = await connection.QueryAsync<(int Sender, int Receiver, int Place, int Code, byte[] Content, long Due)>(
            $"SELECT sender, receiver, place, code, content, due FROM told_events WHERE room_id = @room AND game = ({OpenGame}) AND length(content) > 0 ORDER BY place", new { room });
        return new FollowedMatch(rules, [.. players.Select(static row => new MatchPlayer(row.Id, row.Figure, row.Creature))],
            [.. told.Select(static row => new ToldEvent(row.Sender, row.Receiver, row.Place, (byte)row.Code, row.Content, row.Due))]);
    }

    static object Values(string room, ToldEvent item) => new { room, item.Sender, item.Receiver, item.Place, code = (int)item.Code, item.Content, item.Due };
}
