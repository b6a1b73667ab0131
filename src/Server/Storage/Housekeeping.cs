using System.Data.Common;
using Dapper;

namespace Korvu.Server.Storage;

/// <summary>Deletes expired data at the start and then every hour.</summary>
public sealed class Housekeeping(Database database, TimeProvider time, ILogger<Housekeeping> log) : BackgroundService
{
    public Task DeleteExpiredAsync()
    {
        long GetPastTime(TimeSpan age) => (time.GetUtcNow() - age).ToUnixTimeMilliseconds();
        return database.WriteAsync(connection => connection.ExecuteAsync("""
            DELETE FROM sessions WHERE expires < @now;
            DELETE FROM recoveries WHERE expires < @now;
            DELETE FROM friend_links WHERE created < @oldestLink;
            DELETE FROM notifications WHERE created < @oldestNotification;
            DELETE FROM presence WHERE seen < @oldestPresence;
            DELETE FROM private_rooms WHERE created < @dayAgo;
            DELETE FROM missed_matches WHERE missed < @dayAgo;
            DELETE FROM match_parts WHERE started < @monthAgo;
            DELETE FROM told_events WHERE room_id NOT IN (SELECT name FROM rooms);
            """, new
        {
            now = GetPastTime(TimeSpan.Zero),
            dayAgo = GetPastTime(TimeSpan.FromDays(1)),
            // Players who were away for some weeks still get the results of their matches.
            monthAgo = GetPastTime(TimeSpan.FromDays(30)),
            oldestLink = GetPastTime(TimeSpan.FromDays(ServerConstants.DEEPLINK_TIMEOUT_DAYS)),
            oldestNotification = GetPastTime(TimeSpan.FromHours(ServerConstants.NOTIFICATION_TIMEOUT_HOURS)),
            oldestPresence = GetPastTime(TimeSpan.FromDays(ServerConstants.GAMESTATUS_TIMEOUT_DAYS)),
        }));
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var timer = new PeriodicTimer(TimeSpan.FromHours(1));
        do
        {
            try
            {
                await DeleteExpiredAsync();
            }
            catch (DbException error)
            {
                // The server must not stop when the database is unavailable for a moment.
                log.LogError(error, "Old data could not be thrown away. It is tried again in an hour.");
            }
        }
        while (await timer.WaitForNextTickAsync(stoppingToken));
    }
}
