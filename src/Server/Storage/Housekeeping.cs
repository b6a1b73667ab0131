using Dapper;
using Korvu.Records.Backend;

namespace Korvu.Server.Storage;

/// <summary>Throws away every hour what has had its time.</summary>
public sealed class Housekeeping(Database database, TimeProvider time) : BackgroundService
{
    public Task SweepAsync()
    {
        long Ago(TimeSpan age) => (time.GetUtcNow() - age).ToUnixTimeMilliseconds();
        return database.WriteAsync(connection => connection.ExecuteAsync("""
            DELETE FROM sessions WHERE expires < @now;
            DELETE FROM recoveries WHERE expires < @now;
            DELETE FROM friend_links WHERE created < @oldLink;
            DELETE FROM notifications WHERE created < @oldNotification;
            DELETE FROM presence WHERE seen < @oldPresence;
            DELETE FROM private_rooms WHERE created < @dayAgo;
            DELETE FROM match_parts WHERE created < @dayAgo;
            """, new
        {
            now = Ago(default),
            dayAgo = Ago(TimeSpan.FromDays(1)),
            oldLink = Ago(TimeSpan.FromDays(ServerConstants.DEEPLINK_TIMEOUT_DAYS)),
            oldNotification = Ago(TimeSpan.FromHours(ServerConstants.NOTIFICATION_TIMEOUT_HOURS)),
            oldPresence = Ago(TimeSpan.FromDays(ServerConstants.GAMESTATUS_TIMEOUT_DAYS)),
        }));
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var timer = new PeriodicTimer(TimeSpan.FromHours(1));
        while (await timer.WaitForNextTickAsync(stoppingToken))
            await SweepAsync();
    }
}
