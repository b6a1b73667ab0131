using System.Data.Common;
using System.Globalization;
using System.Security.Cryptography;
using Dapper;
using Korvu.Records.Calls;
using Korvu.Server.Storage;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Social;

/// <summary>
/// Stores friendships, friend requests and blocked players. A friendship has one row for each of the two players.
/// </summary>
public sealed class FriendStore(Database database, Inbox inbox, TimeProvider time)
{
    /// <summary>After sending a challenge, a game may take this long to report that its player is busy.</summary>
    static readonly TimeSpan BusyReportDelay = TimeSpan.FromSeconds(5);

    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    public Task<FriendSystemResponse> RequestFriendshipAsync(string playerId, string otherId) =>
        database.WriteAsync(async connection =>
        {
            if (playerId == otherId)
                return FriendSystemResponse.Failure;
            if (await IsBlockedAsync(connection, playerId, otherId))
                return FriendSystemResponse.UserAlreadyBlocked;
            if (!await ExistsAsync(connection, otherId))
                return FriendSystemResponse.UserNotFound;
            switch (await GetStatusAsync(connection, playerId, otherId))
            {
                case FriendStatus.ConfirmedFriend:
                    return FriendSystemResponse.UsersAlreadyFriends;
                case FriendStatus.RequestPending:
                    return FriendSystemResponse.Success;
                case FriendStatus.RequestReceived:
                    return await BefriendAsync(connection, playerId, otherId);
            }
            if (await CountFriendsAsync(connection, playerId) >= ServerConstants.MAX_FRIENDS)
                return FriendSystemResponse.FriendsListFull;
            if (await CountFriendsAsync(connection, otherId) >= ServerConstants.MAX_FRIENDS)
                return FriendSystemResponse.OtherFriendsListFull;
            await SetStatusAsync(connection, playerId, otherId, FriendStatus.RequestPending,
                FriendStatus.RequestReceived);
            return FriendSystemResponse.Success;
        });

    public Task<FriendSystemResponse> AcceptAsync(string playerId, string otherId) =>
        database.WriteAsync(async connection =>
            await GetStatusAsync(connection, playerId, otherId) switch
            {
                FriendStatus.RequestReceived => await BefriendAsync(connection, playerId, otherId),
                FriendStatus.ConfirmedFriend => FriendSystemResponse.UsersAlreadyFriends,
                _ => FriendSystemResponse.UserNotFound,
            });

    /// <summary>Ends a friendship, or a request from either player.</summary>
    public Task<FriendSystemResponse> RemoveAsync(string playerId, string otherId) =>
        database.WriteAsync(async connection =>
            await DeleteFriendshipAsync(connection, playerId, otherId) > 0 ? FriendSystemResponse.Success
            : FriendSystemResponse.UserNotFound);

    public Task<FriendSystemResponse> BlockAsync(string playerId, string otherId) =>
        database.WriteAsync(async connection =>
        {
            if (playerId == otherId)
                return FriendSystemResponse.Failure;
            if (!await ExistsAsync(connection, otherId))
                return FriendSystemResponse.UserNotFound;
            var addedRows = await connection.ExecuteAsync(
                "INSERT INTO blocks (player_id, blocked_id) VALUES (@playerId, @otherId) ON CONFLICT DO NOTHING",
                new { playerId, otherId });
            if (addedRows == 0)
                return FriendSystemResponse.UserAlreadyBlocked;
            await DeleteFriendshipAsync(connection, playerId, otherId);
            return FriendSystemResponse.Success;
        });

    public Task<FriendSystemResponse> UnblockAsync(string playerId, string otherId) =>
        database.WriteAsync(async connection =>
            await connection.ExecuteAsync("DELETE FROM blocks WHERE player_id = @playerId AND blocked_id = @otherId",
                new { playerId, otherId }) > 0
                ? FriendSystemResponse.Success
                : FriendSystemResponse.UserNotFound);

    public Task<IEnumerable<Account>> ListBlockedAsync(string playerId) =>
        database.ReadAsync(connection => connection.QueryAsync<Account>("""
            SELECT id AS PlayerId, display_name AS DisplayName FROM blocks JOIN players ON id = blocked_id
            WHERE player_id = @playerId
            """, new { playerId }));

    /// <summary>
    /// Returns the player's friends and what they are doing. Also returns the latest friend requests.
    /// </summary>
    public async Task<List<FriendDetails>> ListAsync(string playerId)
    {
        var rows = await database.ReadAsync(connection =>
            connection.QueryAsync<(string Id, string? Name, FriendStatus Status,
                FriendGameState? State, long? LastReport, string? Slots)>("""
                SELECT id, display_name, status, state, seen, value FROM friends
                JOIN players ON id = friend_id LEFT JOIN presence ON presence.player_id = friend_id
                LEFT JOIN player_records ON player_records.player_id = friend_id AND key = @slotsKey
                WHERE friends.player_id = @playerId AND (status <> @RequestReceived OR friend_id IN
                    (SELECT friend_id FROM friends WHERE player_id = @playerId AND status = @RequestReceived
                    ORDER BY since DESC LIMIT @MAX_FRIENDS))
                ORDER BY display_name
                """, new
                {
                    playerId,
                    slotsKey = UserDataKeys.KorvuActiveSlots,
                    FriendStatus.RequestReceived,
                    ServerConstants.MAX_FRIENDS,
                }));
        return [.. rows.Select(row => new FriendDetails(row.Id, row.Name ?? "", row.Status,
            row is { Status: FriendStatus.ConfirmedFriend, State: { } state, LastReport: { } lastReport }
                && Presence.IsOnline(lastReport, Now)
                ? state
                : FriendGameState.Offline,
            row.Status == FriendStatus.ConfirmedFriend ? DescribeFirstCreature(row.Slots) : []))];
    }

    static Dictionary<string, string> DescribeFirstCreature(string? slots) =>
        slots != null
            && RecordJson.Read<KorvuSlotsPlayfabData>(slots).allActiveSlots.Find(slot => slot.korvuID != 0) is { } first
            ? new() { [ServerConstants.FRIEND_KORVU_KEY] = first.korvuID.ToString(CultureInfo.InvariantCulture) }
            : [];

    /// <summary>Creates a link with which others can send this player a friend request. Returns its token.</summary>
    public async Task<string> CreateLinkAsync(string playerId)
    {
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        await database.WriteAsync(connection => connection.ExecuteAsync(
            "INSERT INTO friend_links (token, player_id, created) VALUES (@token, @playerId, @Now)",
            new { token, playerId, Now }));
        return token;
    }

    public async Task<FriendSystemResponse> FollowLinkAsync(string playerId, string token)
    {
        var oldest = Now - (long)TimeSpan.FromHours(ServerConstants.DEEPLINK_EXPIRY_HOURS).TotalMilliseconds;
        var ownerId = await database.ReadAsync(connection => connection.QuerySingleOrDefaultAsync<string?>(
            "SELECT player_id FROM friend_links WHERE token = @token AND created > @oldest", new { token, oldest }));
        return ownerId == null
            ? FriendSystemResponse.DeeplinkNotFound
            : await RequestFriendshipAsync(playerId, ownerId);
    }

    /// <summary>Invites a friend, or an opponent of the last 24 hours, to a private room.</summary>
    public Task<FriendSystemResponse> ChallengeAsync(Account challenger, string roomId, string otherId) =>
        database.WriteAsync(async connection =>
        {
            var me = challenger.PlayerId;
            if (await GetStatusAsync(connection, me, otherId) != FriendStatus.ConfirmedFriend
                && (!await HavePlayedRecentlyAsync(connection, me, otherId)
                    || await IsBlockedAsync(connection, me, otherId)))
                return FriendSystemResponse.UserNotFound;
            // If two players challenge each other at the same time, only the first challenge counts. The second player
            // receives it and can accept.
            await database.LockAsync(connection,
                string.CompareOrdinal(me, otherId) < 0 ? $"{me} {otherId}" : $"{otherId} {me}");
            // A busy player does not see the challenge, so the challenger would wait in vain.
            if (await HasJustChallengedAsync(connection, otherId, me) || await IsBusyAsync(connection, otherId))
                return FriendSystemResponse.Failure;
            await connection.ExecuteAsync("""
                INSERT INTO private_rooms (id, creator_id, creator_name, invited_id, created)
                VALUES (@roomId, @me, @name, @invitedId, @Now)
                ON CONFLICT DO NOTHING
                """, new { roomId, me, name = challenger.DisplayName ?? "", invitedId = otherId, Now });
            await inbox.SendAsync(connection, me, otherId, NotificationType.Challenge, roomId);
            return FriendSystemResponse.Success;
        });

    /// <summary>Finds a private room that the player has opened or is invited to.</summary>
    public Task<MatchmakingRoom?> FindRoomAsync(string playerId, string roomId) => database.ReadAsync(connection =>
        connection.QueryFirstOrDefaultAsync<MatchmakingRoom>("""
            SELECT id AS "roomID", creator_id AS "creatorID", creator_name AS "creatorDisplayName" FROM private_rooms
            WHERE id = @roomId AND (invited_id = @playerId OR creator_id = @playerId)
            """, new { playerId, roomId }));

    async Task<FriendSystemResponse> BefriendAsync(DbConnection connection, string playerId, string otherId)
    {
        if (await CountFriendsAsync(connection, playerId) >= ServerConstants.MAX_FRIENDS)
            return FriendSystemResponse.FriendsListFull;
        await SetStatusAsync(connection, playerId, otherId, FriendStatus.ConfirmedFriend, FriendStatus.ConfirmedFriend);
        return FriendSystemResponse.Success;
    }

    async Task SetStatusAsync(DbConnection connection, string playerId, string otherId,
        FriendStatus playerStatus, FriendStatus otherStatus)
    {
        // Two players may send each other a request at the same time. Both transactions must lock the rows in the same
        // order, or they would wait for each other forever.
        if (string.CompareOrdinal(playerId, otherId) > 0)
            (playerId, otherId, playerStatus, otherStatus) = (otherId, playerId, otherStatus, playerStatus);
        await connection.ExecuteAsync("""
            INSERT INTO friends (player_id, friend_id, status, since)
            VALUES (@playerId, @otherId, @playerStatus, @Now), (@otherId, @playerId, @otherStatus, @Now)
            ON CONFLICT (player_id, friend_id) DO UPDATE SET status = excluded.status
            """, new { playerId, otherId, playerStatus, otherStatus, Now });
        await NotifyBothAsync(connection, playerId, otherId);
    }

    async Task<int> DeleteFriendshipAsync(DbConnection connection, string playerId, string otherId)
    {
        var deletedRows = await connection.ExecuteAsync("""
            DELETE FROM friends
            WHERE (player_id = @playerId AND friend_id = @otherId) OR (player_id = @otherId AND friend_id = @playerId)
            """, new { playerId, otherId });
        if (deletedRows > 0)
            await NotifyBothAsync(connection, playerId, otherId);
        return deletedRows;
    }

    async Task NotifyBothAsync(DbConnection connection, string playerId, string otherId)
    {
        await inbox.SendAsync(connection, playerId, otherId, NotificationType.FriendSync, "");
        await inbox.SendAsync(connection, otherId, playerId, NotificationType.FriendSync, "");
    }

    async Task<bool> HasJustChallengedAsync(DbConnection connection, string playerId, string otherId) =>
        await connection.ExecuteScalarAsync<int>("""
            SELECT COUNT(*) FROM private_rooms
            WHERE creator_id = @playerId AND invited_id = @otherId AND created > @oldest
            """, new { playerId, otherId, oldest = Now - (long)BusyReportDelay.TotalMilliseconds }) > 0;

    async Task<bool> IsBusyAsync(DbConnection connection, string playerId) =>
        await connection.QuerySingleOrDefaultAsync<(FriendGameState State, long LastReport)?>(
            "SELECT state, seen FROM presence WHERE player_id = @playerId", new { playerId })
            is { State: FriendGameState.Busy or FriendGameState.InGame, LastReport: var lastReport }
            && Presence.IsOnline(lastReport, Now);

    static async Task<bool> ExistsAsync(DbConnection connection, string playerId) =>
        await connection.ExecuteScalarAsync<int>(
            "SELECT COUNT(*) FROM players WHERE id = @playerId", new { playerId }) > 0;

    static Task<FriendStatus> GetStatusAsync(DbConnection connection, string playerId, string otherId) =>
        connection.QuerySingleOrDefaultAsync<FriendStatus>(
            "SELECT status FROM friends WHERE player_id = @playerId AND friend_id = @otherId",
            new { playerId, otherId });

    // Sent requests count as well. Received ones do not, or strangers could fill up the player's list.
    static Task<int> CountFriendsAsync(DbConnection connection, string playerId) => connection.ExecuteScalarAsync<int>(
        "SELECT COUNT(*) FROM friends WHERE player_id = @playerId AND status <> @RequestReceived",
        new { playerId, FriendStatus.RequestReceived });

    async Task<bool> HavePlayedRecentlyAsync(DbConnection connection, string playerId, string otherId) =>
        await connection.ExecuteScalarAsync<int>("""
            SELECT COUNT(*) FROM match_parts mine JOIN match_parts theirs USING (room_id, game)
            WHERE mine.player_id = @playerId AND theirs.player_id = @otherId AND mine.started > @dayAgo
            """, new { playerId, otherId, dayAgo = Now - (long)TimeSpan.FromDays(1).TotalMilliseconds }) > 0;

    static async Task<bool> IsBlockedAsync(DbConnection connection, string playerId, string otherId) =>
        await connection.ExecuteScalarAsync<int>("""
            SELECT COUNT(*) FROM blocks
            WHERE (player_id = @playerId AND blocked_id = @otherId) OR (player_id = @otherId AND blocked_id = @playerId)
            """, new { playerId, otherId }) > 0;
}
