using System.Data.Common;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Storage;

namespace Korvu.Server.Matches;

/// <summary>
/// Stores the matches between players and their results. The server replays each match to find out whose hero has died.
/// A player who gives up or leaves earlier loses the match, unless his opponent has kept him waiting.
/// </summary>
public sealed class MatchStore(Database database, MatchRecord record, ServerOptions options, TimeProvider time)
{
    /// <summary>How late a player may be before his opponent may leave without losing.</summary>
    static readonly TimeSpan MaxDelay = TimeSpan.FromMinutes(1);

    // A win counts as early if the opponent gave up within this time after the start. See StoredMatch.EarlyWinNumber.
    readonly TimeSpan earlyWinTime = 6 * options.ShortestMatch;

    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>
    /// Adds the player to the room's next match. The column "game" contains the number of the match in this room, and
    /// "figure" the player's view id.
    /// </summary>
    public Task<int> RegisterAsync(DbConnection connection, Room room, string playerId, NetworkObject playerObject) =>
        connection.ExecuteAsync("""
            INSERT INTO match_parts (room_id, game, player_id, mode, started, has_begun, figure, creature)
            SELECT @Name, COALESCE(MAX(CASE WHEN ended IS NULL THEN game END), MAX(game) + 1, 1),
                @playerId, @mode, @Now, 0, @ViewId, @creature
            FROM match_parts WHERE room_id = @Name
            ON CONFLICT DO NOTHING
            """, new
        {
            room.Name,
            playerId,
            mode = (int)GetMode(room),
            Now,
            playerObject.ViewId,
            creature = ((object?[])playerObject.Data[0]!)[0],
        });

    /// <summary>Starts the match when both players know who begins. From now on, a player who leaves loses.</summary>
    public Task<int> BeginAsync(DbConnection connection, string room) => connection.ExecuteAsync(
        "UPDATE match_parts SET started = @Now, has_begun = 1 WHERE room_id = @room AND ended IS NULL",
        new { room, Now });

    /// <summary>
    /// Called when the referee reports the end of the match. Returns the view id of the winner, or null if the match is
    /// not over. If the server cannot replay the match, it returns the reported winner. Later, the reports of both
    /// players decide the result.
    /// </summary>
    public Task<int?> TryEndAsync(string room, int reportedWinner) => database.WriteAsync<int?>(async connection =>
    {
        var parts = await FindPartsAsync(connection, room);
        if (parts is [{ Ended: null } first, ..])
        {
            var match = await record.ReplayAsync(connection, room);
            if (match.LoserId is { } loser)
                await EndAsync(connection, room, loser, MatchVerdict.Lost, MatchVerdict.Won);
            else if (match.CanBeReplayed || !first.HasBegun)
                return null;
            else
                await EndAsync(connection, room, first.PlayerId, null, null, canBeEarlyWin: true);
            parts = await FindPartsAsync(connection, room);
        }
        return parts.Find(part => part.Verdict == MatchVerdict.Won)?.ViewId ?? reportedWinner;
    });

    /// <summary>
    /// Ends the room's match because a player has given up or left. Does nothing if it is already over.
    /// </summary>
    public async Task<int> ForfeitAsync(DbConnection connection, string room, string playerId)
    {
        if (await FindPartsAsync(connection, room) is not [{ Ended: null } first, ..] parts)
            return 0;
        // Before both players know who begins, nobody can lose.
        if (!first.HasBegun)
            return await connection.ExecuteAsync(
                "DELETE FROM match_parts WHERE room_id = @room AND ended IS NULL", new { room });
        var match = await record.ReplayAsync(connection, room);
        if (match.LoserId is { } loser)
            return await EndAsync(connection, room, loser, MatchVerdict.Lost, MatchVerdict.Won);
        // If both players are disconnected, the server was probably unreachable, and nobody loses.
        if (parts.Find(part => part.PlayerId != playerId) is not { IsConnected: true } opponent)
            return await EndAsync(connection, room, playerId, MatchVerdict.Void, MatchVerdict.Void);
        return IsLate(match.FindDueTime(opponent.PlayerId)) && !IsLate(match.FindDueTime(playerId))
            ? await EndAsync(connection, room, playerId, MatchVerdict.Void, MatchVerdict.Lost)
            : await EndAsync(connection, room, playerId, MatchVerdict.Lost, MatchVerdict.Won, canBeEarlyWin: true);
    }

    /// <summary>Whether a player is so late that his opponent may leave without losing.</summary>
    public bool IsLate(long? dueTime) => Now - dueTime > MaxDelay.TotalMilliseconds;

    /// <summary>Returns the player's matches that began at this time or later, the oldest first.</summary>
    public async Task<List<StoredMatch>> FindMatchesAsync(string playerId, long from) =>
        (await database.ReadAsync(connection => connection.QueryAsync<StoredMatch>("""
            SELECT room_id AS "Room", mode, started, ended, verdict, gift AS "EarlyWinNumber" FROM match_parts
            WHERE player_id = @playerId AND has_begun = 1 AND started >= @from ORDER BY started
            """, new { playerId, from }))).AsList();

    /// <summary>
    /// Called when the player's game shows the result of his last match. The server uses the player's report only if it
    /// could not replay the match.
    /// </summary>
    public Task<int> ReportAsync(string playerId, StoredMatch match, bool won) =>
        database.WriteAsync(async connection =>
        {
            if (match.Ended == null)
                return (await record.ReplayAsync(connection, match.Room)).LoserId is { } loser
                    ? await EndAsync(connection, match.Room, loser, MatchVerdict.Lost, MatchVerdict.Won)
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
                """, new { playerId, saysWon = won ? 1 : 0, match.Started, match.Room, MatchVerdict.Void });
        });

    /// <summary>Returns both players' parts in the room's last match.</summary>
    static async Task<List<PlayerPart>> FindPartsAsync(DbConnection connection, string room) =>
        (await connection.QueryAsync<PlayerPart>("""
            SELECT player_id AS "PlayerId", figure AS "ViewId", ended, verdict, has_begun AS "HasBegun",
                (SELECT COUNT(*) FROM connections JOIN nodes ON nodes.id = node
                    WHERE room = @room AND connections.player_id = match_parts.player_id) AS "IsConnected"
            FROM match_parts
            WHERE room_id = @room AND game = (SELECT MAX(game) FROM match_parts WHERE room_id = @room)
            """, new { room })).AsList();

    /// <summary>
    /// Ends the room's match. Does nothing if it is already over. The column "gift" contains the EarlyWinNumber.
    /// </summary>
    /// <param name="verdict">The result for <paramref name="playerId"/>, or null if it is not known yet.</param>
    /// <param name="opponentVerdict">The result for the other player.</param>
    /// <param name="canBeEarlyWin">Whether a win counts as early if the match was short.</param>
    Task<int> EndAsync(DbConnection connection, string room, string playerId, MatchVerdict? verdict,
        MatchVerdict? opponentVerdict, bool canBeEarlyWin = false) => connection.ExecuteAsync("""
            UPDATE match_parts SET ended = @Now,
                verdict = CASE WHEN player_id = @playerId THEN @verdict ELSE @opponentVerdict END,
                gift = CASE WHEN started > @earliestStart THEN 1 + (SELECT COUNT(*) FROM match_parts won
                    WHERE won.player_id = match_parts.player_id AND won.started > @dayAgo
                    AND won.gift > 0 AND won.verdict = @Won) ELSE 0 END
            WHERE room_id = @room AND ended IS NULL
            """, new
        {
            room,
            playerId,
            verdict = (int?)verdict,
            opponentVerdict = (int?)opponentVerdict,
            Now,
            MatchVerdict.Won,
            earliestStart = canBeEarlyWin ? Now - (long)earlyWinTime.TotalMilliseconds : Now,
            dayAgo = Now - (long)TimeSpan.FromDays(1).TotalMilliseconds,
        });

    static GameModeType GetMode(Room room) => room.Lobby switch
    {
        Lobbies.Ranked => GameModeType.Ranked,
        Lobbies.Private => GameModeType.Private,
        _ => GameModeType.Unranked,
    };

    sealed class PlayerPart
    {
        public string PlayerId { get; init; } = "";
        public int ViewId { get; init; }
        public long? Ended { get; init; }
        public MatchVerdict? Verdict { get; init; }
        public bool HasBegun { get; init; }
        public bool IsConnected { get; init; }
    }
}
