using System.Data.Common;
using Dapper;

namespace Korvu.Server.Storage;

/// <summary>Deletes expired data at the start and then every hour.</summary>
public sealed class Housekeeping(Database database, TimeProvider time, ILogger<Housekeeping> log) : BackgroundService
{
    public Task DeleteExpiredDataAsync()
    {
        long GetTimestamp(TimeSpan age) => (time.GetUtcNow() - age).ToUnixTimeMilliseconds();
        // missed_matches contains pairs of players who met in a room but never began to play. match_parts contains one
        // row for each player of a match, with the player's result. told_events contains the events that the players in
        // a room have sent to each other.
        return database.WriteAsync(connection => connection.ExecuteAsync("""
            DELETE FROM sessions WHERE expires < @now;
            DELETE FROM recoveries WHERE expires < @now;
            DELETE FROM friend_links WHERE created < @oldestLinkTime;
            DELETE FROM notifications WHERE created < @oldestNotificationTime;
            DELETE FROM presence WHERE seen < @oldestPresenceTime;
            DELETE FROM private_rooms WHERE created < @dayAgo;
            DELETE FROM missed_matches WHERE missed < @dayAgo;
            DELETE FROM match_parts WHERE started < @monthAgo;
            DELETE FROM told_events WHERE room_id NOT IN (SELECT name FROM rooms);
            """, new
        {
            now = GetTimestamp(age: TimeSpan.Zero),
            dayAgo = GetTimestamp(TimeSpan.FromDays(1)),
            // Players who return after some weeks still get the results of their last matches.
            monthAgo = GetTimestamp(TimeSpan.FromDays(30)),
            oldestLinkTime = GetTimestamp(TimeSpan.FromDays(ServerConstants.DEEPLINK_TIMEOUT_DAYS)),
            oldestNotificationTime = GetTimestamp(TimeSpan.FromHours(ServerConstants.NOTIFICATION_TIMEOUT_HOURS)),
            oldestPresenceTime = GetTimestamp(TimeSpan.FromDays(ServerConstants.GAMESTATUS_TIMEOUT_DAYS)),
        }));
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var timer = new PeriodicTimer(TimeSpan.FromHours(1));
        do
        {
            try
            {
                await DeleteExpiredDataAsync();
            }
            catch (DbException error)
            {
                // Otherwise a short outage of the database would stop the server.
                log.LogError(error, "Old data could not be thrown away. It is tried again in an hour.");
            }
        }
        while (await timer.WaitForNextTickAsync(stoppingToken));
    }
}
