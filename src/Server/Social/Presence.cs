/*
 * Keeps one row for each player, which a new report overwrites, and judges from the age of that
 * report whether the player is online.
 */
using Dapper;
using Korvu.Server.Storage;

namespace Korvu.Server.Social;

/// <summary>Stores what each player is doing, which the player's game reports every thirty seconds.</summary>
public sealed class Presence(Database database, TimeProvider time)
{
    /// <summary>
    /// Three reporting intervals, so one late or lost report does not make a player appear offline.
    /// A report aged exactly 90,000 ms still counts.
    /// </summary>
    static readonly TimeSpan OnlineTimeout = TimeSpan.FromSeconds(90);

    public Task SetAsync(string playerId, FriendGameState state) => database.WriteAsync(connection =>
        connection.ExecuteAsync("""
            INSERT INTO presence (player_id, state, seen) VALUES (@playerId, @state, @now)
            ON CONFLICT (player_id) DO UPDATE SET state = excluded.state, seen = excluded.seen
            """, new { playerId, state, now = time.GetUtcNow().ToUnixTimeMilliseconds() }));

    public static bool IsOnline(long lastReportTime, long now) =>
        now - lastReportTime <= OnlineTimeout.TotalMilliseconds;
}
