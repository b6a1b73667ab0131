using System.Data.Common;
using Dapper;
using Korvu.Server.Storage;
using Newtonsoft.Json;

namespace Korvu.Server.Social;

/// <summary>Stores messages for players until their games fetch them.</summary>
public sealed class Inbox(Database database, TimeProvider time)
{
    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>
    /// Replaces messages of the same type that have the same content or the same sender, so that nobody can flood the
    /// inbox.
    /// </summary>
    public Task SendAsync(DbConnection connection, string senderId, string playerId,
        NotificationType type, object content) =>
        connection.ExecuteAsync("""
            DELETE FROM notifications
            WHERE player_id = @playerId AND type = @type AND (content = @content OR sender_id = @senderId);
            INSERT INTO notifications (id, player_id, sender_id, type, content, created)
            VALUES (@id, @playerId, @senderId, @type, @content, @Now)
            """, new
        {
            id = Guid.NewGuid().ToString(),
            playerId,
            senderId,
            type = (int)type,
            content = JsonConvert.SerializeObject(content),
            Now,
        });

    /// <summary>Returns the oldest messages and deletes them.</summary>
    public async Task<List<Notification>> TakeAsync(string playerId)
    {
        // The inbox is usually empty. Counting first avoids a write transaction, which would block other players.
        var messageCount = await database.ReadAsync(connection => connection.ExecuteScalarAsync<int>(
            "SELECT COUNT(*) FROM notifications WHERE player_id = @playerId", new { playerId }));
        if (messageCount == 0)
            return [];
        var rows = await database.WriteAsync(connection =>
            connection.QueryAsync<(string Id, string SenderId, int Type, string Content, long CreatedMilliseconds)>("""
                DELETE FROM notifications
                WHERE id IN (SELECT id FROM notifications WHERE player_id = @playerId ORDER BY created LIMIT @limit)
                RETURNING id, sender_id, type, content, created
                """, new { playerId, limit = ServerConstants.NOTIFICATIONS_MAX_TAKE }));
        return [.. rows.OrderBy(row => row.CreatedMilliseconds).Select(row => new Notification
        {
            playfabId = row.SenderId,
            notificationId = row.Id,
            timestamp = DateTimeOffset.FromUnixTimeMilliseconds(row.CreatedMilliseconds),
            type = (NotificationType)row.Type,
            content = row.Content,
        })];
    }

    public Task DeleteExpiredAsync(string playerId) => database.WriteAsync(connection => connection.ExecuteAsync(
        "DELETE FROM notifications WHERE player_id = @playerId AND created < @oldestKeptTime",
        new
        {
            playerId,
            oldestKeptTime =
                Now - (long)TimeSpan.FromHours(ServerConstants.NOTIFICATION_TIMEOUT_HOURS).TotalMilliseconds,
        }));
}
