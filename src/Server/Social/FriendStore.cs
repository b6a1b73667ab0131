/*
 * Keeps a friendship or request as two mirrored rows in friends, one from each player's point of
 * view, so both must change together. Public methods open the read or write through Database, and
 * the private helpers take that connection, so that checks, changes and Inbox messages share one
 * transaction. An early return of an error code still commits, while an exception undoes the work.
 * A challenge between two players adds a row to private_rooms and a message with the room's id,
 * with which FindPrivateRoomAsync later finds the room.
 */
using System.Data.Common;
using System.Globalization;
using System.Security.Cryptography;
using Dapper;
using Korvu.Records.Calls;
using Korvu.Server.Storage;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Social;

/// <summary>Stores friends, friend requests, blocked players and challenges.</summary>
public sealed class FriendStore(Database database, Inbox inbox, TimeProvider time)
{
    // For this long after a challenge, the challenged player cannot challenge back, because the server may not know
    // yet that the challenger is busy.
    static readonly TimeSpan RecentChallengePeriod = TimeSpan.FromSeconds(5);

    /// <summary>
    /// Unix milliseconds, the unit of the columns since, created and seen that the queries here
    /// compare with it.
    /// </summary>
    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>
    /// The order of the checks decides the answer: a block in either direction is reported before a
    /// missing player, and an existing relation before a full list.
    /// </summary>
    public Task<FriendSystemResponse> RequestFriendshipAsync(string playerId, string otherId) =>
        database.WriteAsync(async connection =>
        {
            if (playerId == otherId)
                return FriendSystemResponse.Failure;
            if (await HasEitherBlockedOtherAsync(connection, playerId, otherId))
                return FriendSystemResponse.UserAlreadyBlocked;
            if (!await PlayerExistsAsync(connection, otherId))
                return FriendSystemResponse.UserNotFound;
            // When no row exists, none of these cases should match, and the code below creates a
            // new request.
            switch (await GetFriendStatusAsync(connection, playerId, otherId))
            {
                case FriendStatus.ConfirmedFriend:
                    return FriendSystemResponse.UsersAlreadyFriends;
                // Repeating a request succeeds without touching the rows or sending another
                // message.
                case FriendStatus.RequestPending:
                    return FriendSystemResponse.Success;
                // Both players want the friendship now. If B has asked A and A then asks B, A's
                // row says RequestReceived, so both rows become ConfirmedFriend at once.
                case FriendStatus.RequestReceived:
                    return await BefriendAsync(connection, playerId, otherId);
            }
            if (await CountFriendsAndSentRequestsAsync(connection, playerId) >= ServerConstants.MAX_FRIENDS)
                return FriendSystemResponse.FriendsListFull;
            // The other player's list is checked too, because a later acceptance adds an entry
            // there. The received request itself does not count towards that limit.
            if (await CountFriendsAndSentRequestsAsync(connection, otherId) >= ServerConstants.MAX_FRIENDS)
                return FriendSystemResponse.OtherFriendsListFull;
            await SetBothStatusesAsync(connection, playerId, otherId, FriendStatus.RequestPending,
                FriendStatus.RequestReceived);
            return FriendSystemResponse.Success;
        });

    /// <summary>
    /// Needs a request from the other player. Someone who tries to accept a request of their own
    /// has the status RequestPending and gets UserNotFound.
    /// </summary>
    public Task<FriendSystemResponse> AcceptRequestAsync(string playerId, string otherId) =>
        database.WriteAsync(async connection =>
            await GetFriendStatusAsync(connection, playerId, otherId) switch
            {
                FriendStatus.RequestReceived => await BefriendAsync(connection, playerId, otherId),
                FriendStatus.ConfirmedFriend => FriendSystemResponse.UsersAlreadyFriends,
                _ => FriendSystemResponse.UserNotFound,
            });

    /// <summary>
    /// Serves for ending a friendship, declining a received request and withdrawing a sent one,
    /// because both rows are deleted whatever their status.
    /// </summary>
    public Task<FriendSystemResponse> RemoveFriendOrRequestAsync(string playerId, string otherId) =>
        database.WriteAsync(async connection =>
            await DeleteFriendOrRequestAsync(connection, playerId, otherId) > 0 ? FriendSystemResponse.Success
            : FriendSystemResponse.UserNotFound);

    public Task<FriendSystemResponse> BlockAsync(string playerId, string otherId) =>
        database.WriteAsync(async connection =>
        {
            if (playerId == otherId)
                return FriendSystemResponse.Failure;
            if (!await PlayerExistsAsync(connection, otherId))
                return FriendSystemResponse.UserNotFound;
            // A pair that is already stored adds no row instead of raising an error, so a count of
            // 0 means that the block existed before.
            var addedRowCount = await connection.ExecuteAsync(
                "INSERT INTO blocks (player_id, blocked_id) VALUES (@playerId, @otherId) ON CONFLICT DO NOTHING",
                new { playerId, otherId });
            if (addedRowCount == 0)
                return FriendSystemResponse.UserAlreadyBlocked;
            // Same transaction as the block, so the friendship cannot survive it. The count is
            // ignored, because the two may have had no relation.
            await DeleteFriendOrRequestAsync(connection, playerId, otherId);
            return FriendSystemResponse.Success;
        });

    /// <summary>
    /// Lifts just this player's own block and does not bring back the friendship that BlockAsync
    /// deleted.
    /// </summary>
    public Task<FriendSystemResponse> UnblockAsync(string playerId, string otherId) =>
        database.WriteAsync(async connection =>
            await connection.ExecuteAsync("DELETE FROM blocks WHERE player_id = @playerId AND blocked_id = @otherId",
                new { playerId, otherId }) > 0
                ? FriendSystemResponse.Success
                : FriendSystemResponse.UserNotFound);

    public Task<IEnumerable<Account>> ListBlockedPlayersAsync(string playerId) =>
        database.ReadAsync(connection => connection.QueryAsync<Account>("""
            SELECT id AS PlayerId, display_name AS DisplayName FROM blocks JOIN players ON id = blocked_id
            WHERE player_id = @playerId
            """, new { playerId }));

    public async Task<List<FriendDetails>> ListFriendsAndRequestsAsync(string playerId)
    {
        // The left joins keep friends who have never reported a state or have no slots record;
        // those columns are then null. Friends and sent requests are all returned, but of the
        // received requests only the newest MAX_FRIENDS, because their number is not limited when
        // they are sent.
        var rows = await database.ReadAsync(connection =>
            connection.QueryAsync<(string Id, string? Name, FriendStatus Status,
                FriendGameState? State, long? LastReportTime, string? KorvuSlotsJson)>("""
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
        // The state and the Korvu are shown for confirmed friends alone. A player with an open
        // request, without a report or with an outdated one appears as Offline.
        return [.. rows.Select(row => new FriendDetails(row.Id, row.Name ?? "", row.Status,
            row is { Status: FriendStatus.ConfirmedFriend, State: { } state, LastReportTime: { } lastReportTime }
                && Presence.IsOnline(lastReportTime, Now)
                ? state
                : FriendGameState.Offline,
            row.Status == FriendStatus.ConfirmedFriend ? CreateShownKorvuData(row.KorvuSlotsJson) : []))];
    }

    /// <summary>
    /// Takes the first slot whose korvuID is not 0: the ids 0, 7, 3 give the text "7". Without a
    /// record or a filled slot, the dictionary is empty.
    /// </summary>
    static Dictionary<string, string> CreateShownKorvuData(string? korvuSlotsJson) =>
        korvuSlotsJson != null
            && RecordJson.Read<KorvuSlotsPlayfabData>(korvuSlotsJson)
                .allActiveSlots.Find(slot => slot.korvuID != 0) is { } firstSlot
            ? new() { [ServerConstants.FRIEND_KORVU_KEY] = firstSlot.korvuID.ToString(CultureInfo.InvariantCulture) }
            : [];

    public async Task<string> CreateFriendLinkTokenAsync(string playerId)
    {
        // 16 random bytes become 32 hexadecimal characters.
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        await database.WriteAsync(connection => connection.ExecuteAsync(
            "INSERT INTO friend_links (token, player_id, created) VALUES (@token, @playerId, @Now)",
            new { token, playerId, Now }));
        return token;
    }

    public async Task<FriendSystemResponse> UseFriendLinkAsync(string playerId, string token)
    {
        // The age is checked here because expired rows stay in the table until Housekeeping
        // deletes them. Using a link does not delete it, so several players can use the same one
        // until then.
        var earliestTime = Now - (long)TimeSpan.FromHours(ServerConstants.DEEPLINK_EXPIRY_HOURS).TotalMilliseconds;
        var ownerId = await database.ReadAsync(connection => connection.QuerySingleOrDefaultAsync<string?>(
            "SELECT player_id FROM friend_links WHERE token = @token AND created > @earliestTime",
            new { token, earliestTime }));
        // The request runs in its own write transaction after the read has ended. Owners who open
        // their own link get Failure from its first check.
        return ownerId == null
            ? FriendSystemResponse.DeeplinkNotFound
            : await RequestFriendshipAsync(playerId, ownerId);
    }

    public Task<FriendSystemResponse> ChallengeAsync(Account challenger, string roomId, string otherId) =>
        database.WriteAsync(async connection =>
        {
            var challengerId = challenger.PlayerId;
            // Confirmed friends may challenge each other without further checks, as BlockAsync
            // deletes the friendship. Others must have played together in the last 24 hours, with
            // no block in either direction.
            if (await GetFriendStatusAsync(connection, challengerId, otherId) != FriendStatus.ConfirmedFriend
                && (!await HavePlayedInLastDayAsync(connection, challengerId, otherId)
                    || await HasEitherBlockedOtherAsync(connection, challengerId, otherId)))
                return FriendSystemResponse.UserNotFound;
            // If two players challenge each other at the same time, this lock lets only the first challenge succeed.
            var sharedLockKey = string.CompareOrdinal(challengerId, otherId) < 0
                ? $"{challengerId} {otherId}" : $"{otherId} {challengerId}";
            // Ordering the ids gives both players the same key: A against B and B against A both
            // lock "A B". The checks below must come after the lock, so that the second challenger
            // sees the row that the first has committed.
            await database.LockAsync(connection, sharedLockKey);
            // The ids are swapped on purpose: this asks whether the other player has challenged
            // the challenger. If A challenges B, B's challenge 3 seconds later fails, while after
            // 6 seconds only A's reported state decides.
            if (await HasJustChallengedAsync(connection, otherId, challengerId)
                || await IsBusyOrInMatchAsync(connection, otherId))
                return FriendSystemResponse.Failure;
            await connection.ExecuteAsync("""
                INSERT INTO private_rooms (id, creator_id, creator_name, invited_id, created)
                VALUES (@roomId, @challengerId, @name, @invitedId, @Now)
                ON CONFLICT DO NOTHING
                """, new { roomId, challengerId, name = challenger.DisplayName ?? "", invitedId = otherId, Now });
            // Uses the same connection, so the message appears together with the room. The inbox
            // drops an earlier challenge from the same sender, which leaves the newest room id.
            await inbox.SendAsync(connection, senderId: challengerId, otherId, NotificationType.Challenge, roomId);
            return FriendSystemResponse.Success;
        });

    /// <summary>
    /// Returns null unless the player is the room's creator or the invited player, even if the room
    /// exists.
    /// </summary>
    public Task<MatchmakingRoom?> FindPrivateRoomAsync(string playerId, string roomId) =>
        database.ReadAsync(connection => connection.QueryFirstOrDefaultAsync<MatchmakingRoom>("""
            SELECT id AS "roomID", creator_id AS "creatorID", creator_name AS "creatorDisplayName" FROM private_rooms
            WHERE id = @roomId AND (invited_id = @playerId OR creator_id = @playerId)
            """, new { playerId, roomId }));

    async Task<FriendSystemResponse> BefriendAsync(DbConnection connection, string playerId, string otherId)
    {
        // Only the accepting player's list is checked, because the sender's pending request
        // already counts. A sender with MAX_FRIENDS - 1 entries reached the limit by asking, and
        // the confirmation leaves that count unchanged.
        if (await CountFriendsAndSentRequestsAsync(connection, playerId) >= ServerConstants.MAX_FRIENDS)
            return FriendSystemResponse.FriendsListFull;
        await SetBothStatusesAsync(connection, playerId, otherId, FriendStatus.ConfirmedFriend,
            FriendStatus.ConfirmedFriend);
        return FriendSystemResponse.Success;
    }

    /// <summary>
    /// Writes both rows in one statement and tells both players. The statuses are swapped along
    /// with the ids: if B asks A, the values become A with RequestReceived and B with
    /// RequestPending, so each player keeps the right status.
    /// </summary>
    async Task SetBothStatusesAsync(DbConnection connection, string playerId, string otherId,
        FriendStatus playerStatus, FriendStatus otherStatus)
    {
        // Simultaneous requests of both players must lock the rows in the same order, or they would deadlock.
        if (string.CompareOrdinal(playerId, otherId) > 0)
            (playerId, otherId, playerStatus, otherStatus) = (otherId, playerId, otherStatus, playerStatus);
        // An update leaves since alone, so a confirmed friendship keeps the time of its request.
        await connection.ExecuteAsync("""
            INSERT INTO friends (player_id, friend_id, status, since)
            VALUES (@playerId, @otherId, @playerStatus, @Now), (@otherId, @playerId, @otherStatus, @Now)
            ON CONFLICT (player_id, friend_id) DO UPDATE SET status = excluded.status
            """, new { playerId, otherId, playerStatus, otherStatus, Now });
        await NotifyBothAsync(connection, playerId, otherId);
    }

    async Task<int> DeleteFriendOrRequestAsync(DbConnection connection, string playerId, string otherId)
    {
        var deletedRowCount = await connection.ExecuteAsync("""
            DELETE FROM friends
            WHERE (player_id = @playerId AND friend_id = @otherId) OR (player_id = @otherId AND friend_id = @playerId)
            """, new { playerId, otherId });
        // Without a deleted row nothing has changed, so no game needs to reload its list.
        if (deletedRowCount > 0)
            await NotifyBothAsync(connection, playerId, otherId);
        return deletedRowCount;
    }

    /// <summary>
    /// The content is the same each time, so a new FriendSync message replaces one that still waits
    /// in the inbox, whoever sent it.
    /// </summary>
    async Task NotifyBothAsync(DbConnection connection, string playerId, string otherId)
    {
        await inbox.SendAsync(connection, senderId: playerId, otherId, NotificationType.FriendSync, content: "");
        await inbox.SendAsync(connection, senderId: otherId, playerId, NotificationType.FriendSync, content: "");
    }

    async Task<bool> HasJustChallengedAsync(DbConnection connection, string playerId, string otherId) =>
        await connection.ExecuteScalarAsync<int>("""
            SELECT COUNT(*) FROM private_rooms
            WHERE creator_id = @playerId AND invited_id = @otherId AND created > @earliestTime
            """, new { playerId, otherId, earliestTime = Now - (long)RecentChallengePeriod.TotalMilliseconds }) > 0;

    /// <summary>
    /// A player without a presence row is not busy. An outdated report does not count either:
    /// InGame reported 60 seconds ago blocks a challenge, but 100 seconds ago does not, so a
    /// crashed game cannot keep its player busy.
    /// </summary>
    async Task<bool> IsBusyOrInMatchAsync(DbConnection connection, string playerId) =>
        await connection.QuerySingleOrDefaultAsync<(FriendGameState State, long LastReportTime)?>(
            "SELECT state, seen FROM presence WHERE player_id = @playerId", new { playerId })
            is { State: FriendGameState.Busy or FriendGameState.InGame, LastReportTime: var lastReportTime }
            && Presence.IsOnline(lastReportTime, Now);

    static async Task<bool> PlayerExistsAsync(DbConnection connection, string playerId) =>
        await connection.ExecuteScalarAsync<int>(
            "SELECT COUNT(*) FROM players WHERE id = @playerId", new { playerId }) > 0;

    /// <summary>
    /// Gives the status from playerId's point of view; swapped ids read the mirrored row. Without a
    /// row, the result is the enum's zero value.
    /// </summary>
    static Task<FriendStatus> GetFriendStatusAsync(DbConnection connection, string playerId, string otherId) =>
        connection.QuerySingleOrDefaultAsync<FriendStatus>(
            "SELECT status FROM friends WHERE player_id = @playerId AND friend_id = @otherId",
            new { playerId, otherId });

    // Received requests must not count, because strangers could fill the player's list with them.
    static Task<int> CountFriendsAndSentRequestsAsync(DbConnection connection, string playerId) =>
        connection.ExecuteScalarAsync<int>(
            "SELECT COUNT(*) FROM friends WHERE player_id = @playerId AND status <> @RequestReceived",
            new { playerId, FriendStatus.RequestReceived });

    // The table match_parts has one row for each player of a match.
    async Task<bool> HavePlayedInLastDayAsync(DbConnection connection, string playerId, string otherId) =>
        await connection.ExecuteScalarAsync<int>("""
            SELECT COUNT(*) FROM match_parts mine JOIN match_parts theirs USING (room_id, game)
            WHERE mine.player_id = @playerId AND theirs.player_id = @otherId AND mine.started > @dayAgo
            """, new { playerId, otherId, dayAgo = Now - (long)TimeSpan.FromDays(1).TotalMilliseconds }) > 0;

    /// <summary>
    /// One query covers both directions, so the order of the two ids does not matter.
    /// </summary>
    static async Task<bool> HasEitherBlockedOtherAsync(DbConnection connection, string playerId, string otherId) =>
        await connection.ExecuteScalarAsync<int>("""
            SELECT COUNT(*) FROM blocks
            WHERE (player_id = @playerId AND blocked_id = @otherId) OR (player_id = @otherId AND blocked_id = @playerId)
            """, new { playerId, otherId }) > 0;
}
