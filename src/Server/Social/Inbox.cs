using System.Data.Common;
using Dapper;
using Korvu.Server.Storage;
using Newtonsoft.Json;

namespace Korvu.Server.Social;

/// <summary>Messages from the server to players, each delivered once.</summary>
public sealed class Inbox(Database database, TimeProvider time)
{
    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>
    /// Sends as part of the transaction that is the reason for the message. It takes the place of one that says the same or
    /// is the sender's last of its kind, so that nobody can bury the others.
    /// </summary>
    public Task SendAsync(DbConnection connection, string senderId, string playerId, NotificationType type, object content) =>
        connection.ExecuteAsync("""
            DELETE FROM notifications WHERE player_id = @playerId AND type = @type AND (content = @content OR sender_id = @senderId);
            INSERT INTO notifications (id, player_id, sender_id, type, content, created) VALUES (@id, @playerId, @senderId, @type, @content, @Now)
            """, new { id = Guid.NewGuid().ToString(), playerId, senderId, type = (int)type, content = JsonConvert.SerializeObject(content), Now });

    /// <summary>The oldest messages, which are gone from the inbox afterwards.</summary>
    public async Task<List<Notification>> TakeAsync(string playerId)
    {
        // Most of the time there is nothing, and looking does not keep anyone from writing.
        var any = await database.ReadAsync(connection => connection.ExecuteScalarAsync<int>(
            "SELECT COUNT(*) FROM notifications WHERE player_id = @playerId", new { playerId }));
        if (any == 0)
            return [];
        var rows = await database.WriteAsync(connection => connection.QueryAsync<(string Id, string Sender, int Type, string Content, long Created)>("""
            DELETE FROM notifications
            WHERE id IN (SELECT id FROM notifications WHERE player_id = @playerId ORDER BY created LIMIT @limit)
            RETURNING id, sender_id, type, content, created
            """, new { playerId, limit = ServerConstants.NOTIFICATIONS_MAX_TAKE }));
        return [.. rows.OrderBy(row => row.Created).Select(row => new Notification
        {
            playfabId = row.Sender,
            notificationId = row.Id,
            timestamp = DateTimeOffset.FromUnixTimeMilliseconds(row.Created),
            type = (NotificationType)row.Type,
            content = row.Content,
        })];
    }

    public Task PruneAsync(string playerId) => database.WriteAsync(connection => connection.ExecuteAsync(
        "DELETE FROM notifications WHERE player_id = @playerId AND created < @old",
        new { playerId, old = Now - (long)TimeSpan.FromHours(ServerConstants.NOTIFICATION_TIMEOUT_HOURS).TotalMilliseconds }));
}
