using System.Data.Common;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Storage;

namespace Korvu.Server.Matches;

/// <summary>Stores the matches between players and decides who has won.</summary>
public sealed class MatchStore(Database database, MatchRecord record, ServerOptions options, TimeProvider time)
{
    /// <summary>How long a player's next action may be overdue before the opponent may leave without losing.</summary>
    static readonly TimeSpan MaxDelay = TimeSpan.FromMinutes(1);

    // A win is early if the opponent gives up within this time. Only a few early wins a day raise the rank.
    readonly TimeSpan earlyWinTime = 6 * options.ShortestMatch;

    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>
    /// Adds a player to the room's next match. The column "game" numbers the matches of a room, and the column "figure"
    /// contains the player's network id.
    /// </summary>
    public Task<int> RegisterAsync(DbConnection connection, Room room, string playerId, NetworkObject playerObject) =>
        connection.ExecuteAsync("""
            INSERT INTO match_parts (room_id, game, player_id, mode, started, has_begun, figure, creature)
            SELECT @Name, COALESCE(MAX(CASE WHEN ended IS NULL THEN game END), MAX(game) + 1, 1),
                @playerId, @mode, @Now, 0, @ViewId, @korvuId
            FROM match_parts WHERE room_id = @Name
            ON CONFLICT DO NOTHING
            """, new
        {
            room.Name,
            playerId,
            mode = (int)GetMode(room),
            Now,
            playerObject.ViewId,
            korvuId = ((object?[])playerObject.Data[0]!)[0],
        });

    /// <summary>Must be called when both players know who begins. After that, a player who leaves loses.</summary>
    public Task<int> BeginAsync(DbConnection connection, string roomName) => connection.ExecuteAsync(
        "UPDATE match_parts SET started = @Now, has_begun = 1 WHERE room_id = @room AND ended IS NULL",
        new { room = roomName, Now });

    /// <summary>
    /// Returns the winner's network id, or null if the match is not over. If the match is over but the server knows no
    /// winner, returns the network id of the reported winner.
    /// </summary>
    public Task<int?> TryEndAsync(string roomName, int reportedWinnerId) =>
        database.WriteAsync<int?>(async connection =>
        {
            var participants = await FindLastMatchParticipantsAsync(connection, roomName);
            if (participants is [{ MatchEndTime: null } first, ..])
            {
                var match = await record.ReplayAsync(connection, roomName);
                if (match.LoserId is { } loserId)
                    await EndAsync(connection, roomName, loserId, MatchVerdict.Lost, MatchVerdict.Won);
                else if (match.CanBeReplayed || !first.HasMatchBegun)
                    return null;
                else
                    await EndAsync(connection, roomName, first.PlayerId,
                        verdict: null, opponentVerdict: null, canBeEarlyWin: true);
                participants = await FindLastMatchParticipantsAsync(connection, roomName);
            }
            return participants.Find(participant => participant.Verdict == MatchVerdict.Won)?.NetworkId
                ?? reportedWinnerId;
        });

    public async Task<int> ForfeitAsync(DbConnection connection, string roomName, string playerId)
    {
        if (await FindLastMatchParticipantsAsync(connection,
            roomName) is not [{ MatchEndTime: null } first, ..] participants)
            return 0;
        if (!first.HasMatchBegun)
            return await connection.ExecuteAsync(
                "DELETE FROM match_parts WHERE room_id = @room AND ended IS NULL", new { room = roomName });
        var match = await record.ReplayAsync(connection, roomName);
        if (match.LoserId is { } loserId)
            return await EndAsync(connection, roomName, loserId, MatchVerdict.Lost, MatchVerdict.Won);
        // Both players may have lost their connection because the server was unreachable. So nobody loses if the
        // opponent is disconnected, even if this player has resigned.
        if (participants.Find(participant => participant.PlayerId != playerId) is not { IsConnected: true } opponent)
            return await EndAsync(connection, roomName, playerId, MatchVerdict.Void, MatchVerdict.Void);
        return IsLongOverdue(match.FindActionDeadline(opponent.PlayerId))
            && !IsLongOverdue(match.FindActionDeadline(playerId))
            ? await EndAsync(connection, roomName, playerId, MatchVerdict.Void, MatchVerdict.Lost)
            : await EndAsync(connection, roomName, playerId, MatchVerdict.Lost, MatchVerdict.Won,
                canBeEarlyWin: true);
    }

    public bool IsLongOverdue(long? dueTime) => Now - dueTime > MaxDelay.TotalMilliseconds;

    /// <summary>
    /// Returns the oldest match first. The column "gift" is 1 for the player's first early win within 24 hours, 2 for
    /// the second and so on, and 0 for other wins.
    /// </summary>
    public async Task<List<StoredMatch>> FindMatchesAsync(string playerId, long earliestStart) =>
        (await database.ReadAsync(connection => connection.QueryAsync<StoredMatch>("""
            SELECT room_id AS "Room", mode, started, ended, verdict, gift AS "EarlyWinNumber" FROM match_parts
            WHERE player_id = @playerId AND has_begun = 1 AND started >= @earliestStart ORDER BY started
            """, new { playerId, earliestStart }))).AsList();

    /// <summary>
    /// If the server could not replay the match, the reports of both players decide. If both report a victory, or both
    /// report a defeat, the match is void.
    /// </summary>
    public Task<int> HandleReportAsync(string playerId, StoredMatch match, bool reportsVictory) =>
        database.WriteAsync(async connection =>
        {
            if (match.Ended == null)
                return (await record.ReplayAsync(connection, match.Room)).LoserId is { } loserId
                    ? await EndAsync(connection, match.Room, loserId, MatchVerdict.Lost, MatchVerdict.Won)
                    : 0;
            return await connection.ExecuteAsync("""
                UPDATE match_parts SET says_won = @saysWon
                WHERE player_id = @playerId AND started = @Started AND verdict IS NULL;
                UPDATE match_parts SET verdict = CASE says_won
                    WHEN (SELECT other.says_won FROM match_parts other WHERE other.room_id = @Room
                        AND other.game = match_parts.game AND other.player_id <> match_parts.player_id) THEN @Void
                    ELSE says_won END
                WHERE room_id = @Room AND ended IS NOT NULL AND verdict IS NULL AND 2 = (SELECT COUNT(part.says_won)
                    FROM match_parts part WHERE part.room_id = @Room AND part.game = match_parts.game)
                """, new { playerId, saysWon = reportsVictory ? 1 : 0, match.Started, match.Room, MatchVerdict.Void });
        });

    static async Task<List<Participant>> FindLastMatchParticipantsAsync(DbConnection connection, string roomName) =>
        (await connection.QueryAsync<Participant>("""
            SELECT player_id AS "PlayerId", figure AS "NetworkId", ended AS "MatchEndTime", verdict,
                has_begun AS "HasMatchBegun",
                (SELECT COUNT(*) FROM connections JOIN nodes ON nodes.id = node
                    WHERE room = @room AND connections.player_id = match_parts.player_id) AS "IsConnected"
            FROM match_parts
            WHERE room_id = @room AND game = (SELECT MAX(game) FROM match_parts WHERE room_id = @room)
            """, new { room = roomName })).AsList();

    /// <summary>The verdicts are null as long as the server does not know the result.</summary>
    Task<int> EndAsync(DbConnection connection, string roomName, string playerId, MatchVerdict? verdict,
        MatchVerdict? opponentVerdict, bool canBeEarlyWin = false) => connection.ExecuteAsync("""
            UPDATE match_parts SET ended = @Now,
                verdict = CASE WHEN player_id = @playerId THEN @verdict ELSE @opponentVerdict END,
                gift = CASE WHEN @Now - started < @maxEarlyWinLength THEN 1 + (
                    SELECT COUNT(*) FROM match_parts early_win
                    WHERE early_win.player_id = match_parts.player_id AND early_win.started > @dayAgo
                    AND early_win.gift > 0 AND early_win.verdict = @Won) ELSE 0 END
            WHERE room_id = @room AND ended IS NULL
            """, new
        {
            room = roomName,
            playerId,
            verdict = (int?)verdict,
            opponentVerdict = (int?)opponentVerdict,
            Now,
            MatchVerdict.Won,
            maxEarlyWinLength = canBeEarlyWin ? (long)earlyWinTime.TotalMilliseconds : 0,
            dayAgo = Now - (long)TimeSpan.FromDays(1).TotalMilliseconds,
        });

    static GameModeType GetMode(Room room) => room.Lobby switch
    {
        Lobbies.Ranked => GameModeType.Ranked,
        Lobbies.Private => GameModeType.Private,
        _ => GameModeType.Unranked,
    };

    sealed class Participant
    {
        public string PlayerId { get; init; } = "";
        public int NetworkId { get; init; }
        public long? MatchEndTime { get; init; }
        public MatchVerdict? Verdict { get; init; }
        public bool HasMatchBegun { get; init; }
        public bool IsConnected { get; init; }
    }
}
