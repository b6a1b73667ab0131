using System.Data.Common;
using Dapper;

namespace Korvu.Server.Rooms;

// Stores pairs of strangers who were in the same room but never began to play. For a few minutes, searches do not bring
// them together again.
public sealed partial class RoomStore
{
    static readonly TimeSpan SeparationTime = TimeSpan.FromMinutes(5);

    string WasMissedRecentlySql => $"missed > {database.CurrentTimeSql} - {SeparationTime.TotalMilliseconds}";

    /// <summary>Called when one of two strangers leaves their room. Saves nothing if their match has begun.</summary>
    Task SaveMissedMatchAsync(DbConnection db, string roomName, string playerId, string otherId) =>
        db.ExecuteAsync($"""
            INSERT INTO missed_matches (player_id, other_id, missed)
            SELECT @playerId, @otherId, {database.CurrentTimeSql}
            WHERE NOT EXISTS (SELECT 1 FROM match_parts WHERE room_id = @roomName AND has_begun = 1)
            ON CONFLICT (player_id, other_id) DO UPDATE SET missed = excluded.missed
            """, new[]
        {
            new { roomName, playerId, otherId },
            new { roomName, playerId = otherId, otherId = playerId },
        });

    /// <summary>Returns, for each player id, the ids of the opponents to avoid.</summary>
    async Task<ILookup<string, string>> FindOpponentsToAvoidAsync(DbConnection db, string[] playerIds) =>
        (await db.QueryAsync<(string PlayerId, string OtherId)>($"""
            SELECT player_id, other_id FROM missed_matches
            WHERE player_id {database.IsInSql("playerIds")} AND {WasMissedRecentlySql}
            """, new { playerIds })).ToLookup(static pair => pair.PlayerId, static pair => pair.OtherId);
}
