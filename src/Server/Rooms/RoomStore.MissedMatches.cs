using System.Data.Common;
using Dapper;

namespace Korvu.Server.Rooms;

// If two players have met in a public room but never began to play, searches keep them apart for a few minutes.
public sealed partial class RoomStore
{
    static readonly TimeSpan SeparationTime = TimeSpan.FromMinutes(5);

    string MustStayApartSql => $"missed > {database.CurrentTimeSql} - {SeparationTime.TotalMilliseconds}";

    // match_parts contains one row for each player of a match.
    Task KeepApartIfMatchNeverBeganAsync(DbConnection db, string roomName, string playerId, string opponentId) =>
        db.ExecuteAsync($"""
            INSERT INTO missed_matches (player_id, other_id, missed)
            SELECT @playerId, @opponentId, {database.CurrentTimeSql}
            WHERE NOT EXISTS (SELECT 1 FROM match_parts WHERE room_id = @roomName AND has_begun = 1)
            ON CONFLICT (player_id, other_id) DO UPDATE SET missed = excluded.missed
            """, new[]
        {
            new { roomName, playerId, opponentId },
            new { roomName, playerId = opponentId, opponentId = playerId },
        });

    async Task<ILookup<string, string>> FindOpponentsToAvoidAsync(DbConnection db, string[] playerIds) =>
        (await db.QueryAsync<(string PlayerId, string OpponentId)>($"""
            SELECT player_id, other_id FROM missed_matches
            WHERE player_id {database.InArraySql("playerIds")} AND {MustStayApartSql}
            """, new { playerIds })).ToLookup(static pair => pair.PlayerId, static pair => pair.OpponentId);
}
