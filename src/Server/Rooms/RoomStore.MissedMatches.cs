using System.Data.Common;
using Dapper;

namespace Korvu.Server.Rooms;

// Remembers strangers who were in one room but never began to play. For a few minutes, the search does not bring them
// together again. Otherwise a player who never starts a match could get the same opponent again and again.
public sealed partial class RoomStore
{
    static readonly TimeSpan SeparationTime = TimeSpan.FromMinutes(5);

    string IsRecentSql => $"missed > {database.CurrentTimeSql} - {SeparationTime.TotalMilliseconds}";

    /// <summary>
    /// Must be called when one of two strangers leaves a room. If they have played there, nothing is saved.
    /// </summary>
    Task SaveMissedMatchAsync(DbConnection db, string room, string playerId, string otherId) => db.ExecuteAsync($"""
        INSERT INTO missed_matches (player_id, other_id, missed) SELECT @playerId, @otherId, {database.CurrentTimeSql}
        WHERE NOT EXISTS (SELECT 1 FROM match_parts WHERE room_id = @room AND has_begun = 1)
        ON CONFLICT (player_id, other_id) DO UPDATE SET missed = excluded.missed
        """, new[] { new { room, playerId, otherId }, new { room, playerId = otherId, otherId = playerId } });

    /// <summary>Returns the ids of the opponents that the search must currently not choose, by player id.</summary>
    async Task<ILookup<string, string>> FindMissedOpponentsAsync(DbConnection db, string[] players) =>
        (await db.QueryAsync<(string PlayerId, string OtherId)>($"""
            SELECT player_id, other_id FROM missed_matches
            WHERE player_id {database.IsIn("players")} AND {IsRecentSql}
            """, new { players })).ToLookup(static pair => pair.PlayerId, static pair => pair.OtherId);
}
