using System.Data.Common;
using Dapper;

namespace Korvu.Server.Rooms;

// Strangers who met but never began to play. The search keeps them apart for a while. Otherwise a player who never sits
// down could catch the same opponent again and again.
public sealed partial class RoomStore
{
    static readonly TimeSpan TimeApart = TimeSpan.FromMinutes(5);

    string IsStillMissed => $"missed > {database.CurrentTimeSql} - {TimeApart.TotalMilliseconds}";

    /// <summary>Call it when one of two strangers leaves a room. It notes nothing if they have played.</summary>
    Task NoteMissedAsync(DbConnection db, string room, string playerId, string otherId) => db.ExecuteAsync($"""
        INSERT INTO missed_matches (player_id, other_id, missed) SELECT @playerId, @otherId, {database.CurrentTimeSql}
        WHERE NOT EXISTS (SELECT 1 FROM match_parts WHERE room_id = @room AND has_begun = 1)
        ON CONFLICT (player_id, other_id) DO UPDATE SET missed = excluded.missed
        """, new[] { new { room, playerId, otherId }, new { room, playerId = otherId, otherId = playerId } });

    /// <summary>Finds for each of these players the strangers whom the search keeps from him.</summary>
    async Task<ILookup<string, string>> FindMissedAsync(DbConnection db, string[] players) =>
        (await db.QueryAsync<(string PlayerId, string OtherId)>($"""
            SELECT player_id, other_id FROM missed_matches
            WHERE player_id {database.IsIn("players")} AND {IsStillMissed}
            """, new { players })).ToLookup(static pair => pair.PlayerId, static pair => pair.OtherId);
}
