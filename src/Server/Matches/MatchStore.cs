using System.Data.Common;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Storage;

namespace Korvu.Server.Matches;

/// <summary>
/// The matches between players, and how they ended. Whose hero has fallen the server knows, since it has followed the match. Whoever gives up or
/// leaves before that has lost, unless the other one kept him waiting. They are kept for some weeks; what must last longer needs a table of its
/// own.
/// </summary>
public sealed class MatchStore(Database database, MatchRecord record, ServerOptions options, TimeProvider time)
{
    /// <summary>How long after something was due from a player the other one may go.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    // What is given up long before most matches end says little about how strong the winner is.
    readonly TimeSpan quickMatch = 6 * options.ShortestMatch;

    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>The player will take part in the room's next match.</summary>
    public Task<int> RegisterAsync(DbConnection connection, Room room, string playerId, NetworkObject figure) => connection.ExecuteAsync("""
        INSERT INTO match_parts (room_id, game, player_id, mode, started, has_begun, figure, creature)
        SELECT @Name, COALESCE(MAX(CASE WHEN ended IS NULL THEN game END), MAX(game) + 1, 1), @playerId, @mode, @Now, 0, @ViewId, @creature
        FROM match_parts WHERE room_id = @Name
        ON CONFLICT DO NOTHING
        """, new { room.Name, playerId, mode = (int)ModeOf(room), Now, figure.ViewId, creature = ((object?[])figure.Data[0]!)[0] });

    /// <summary>Both players know who begins. From now on whoever leaves has lost.</summary>
    public Task<int> BeginAsync(DbConnection connection, string room) => connection.ExecuteAsync(
        "UPDATE match_parts SET started = @Now, has_begun = 1 WHERE room_id = @room AND ended IS NULL", new { room, Now });

    /// <summary>
    /// Hears that the room's match is over, and answers with the figure of who has won. Nothing if it is not over. Where the server could not
    /// follow, it counts as both players say.
    /// </summary>
    public Task<int?> FinishAsync(string room, int winner) => database.WriteAsync<int?>(async connection =>
    {
        var parts = await FindAsync(connection, room);
        if (parts is [{ Ended: null } first, ..])
        {
            var match = await record.FollowAsync(connection, room);
            if (match.Fallen is { } loser)
                await EndAsync(connection, room, loser, MatchVerdict.Lost, MatchVerdict.Won);
            else if (match.CanBeFollowed || !first.HasBegun)
                return null;
            else
                await EndAsync(connection, room, first.PlayerId, null, null, isGift: true);
            parts = await FindAsync(connection, room);
        }
        return parts.Find(part => part.Verdict == MatchVerdict.Won)?.Figure ?? winner;
    });

    /// <summary>Ends the room's match against a player who gives up or has left, unless it was over.</summary>
    public async Task<int> ForfeitAsync(DbConnection connection, string room, string playerId)
    {
        if (await FindAsync(connection, room) is not [{ Ended: null } first, ..] parts)
            return 0;
        // Nobody has lost anything before both know who begins.
        if (!first.HasBegun)
            return await connection.ExecuteAsync("DELETE FROM match_parts WHERE room_id = @room AND ended IS NULL", new { room });
        var match = await record.FollowAsync(connection, room);
        if (match.Fallen is { } loser)
            return await EndAsync(connection, room, loser, MatchVerdict.Lost, MatchVerdict.Won);
        return parts.Find(part => part.PlayerId != playerId) switch
        {
            // Where both are away, the server was, and nobody is to blame.
            not { IsThere: true } => await EndAsync(connection, room, playerId, MatchVerdict.Void, MatchVerdict.Void),
            var other when IsLate(match.SinceWhenWaitsFor(other.PlayerId)) && !IsLate(match.SinceWhenWaitsFor(playerId)) =>
                await EndAsync(connection, room, playerId, MatchVerdict.Void, MatchVerdict.Lost),
            _ => await EndAsync(connection, room, playerId, MatchVerdict.Lost, MatchVerdict.Won, isGift: true),
        };
    }

    /// <summary>Whether something was due so long ago that nobody has to wait for it any longer.</summary>
    public bool IsLate(long? due) => Now - due > Patience.TotalMilliseconds;

    /// <summary>The player's matches from this one on, the oldest first.</summary>
    public async Task<List<MatchPart>> FindAsync(string playerId, long from) => (await database.ReadAsync(connection => connection.QueryAsync<MatchPart>("""
        SELECT room_id AS "Room", mode, started, ended, verdict, gift FROM match_parts
        WHERE player_id = @playerId AND has_begun = 1 AND started >= @from ORDER BY started
        """, new { playerId, from }))).AsList();

    /// <summary>The player's device shows how his last match ended. That is a sign to look, and his word where the server could not follow.</summary>
    public Task<int> HearAsync(string playerId, MatchPart match, bool hasWon) => database.WriteAsync(async connection =>
    {
        if (match.Ended == null)
            return (await record.FollowAsync(connection, match.Room)).Fallen is { } loser
                ? await EndAsync(connection, match.Room, loser, MatchVerdict.Lost, MatchVerdict.Won)
                : 0;
        return await connection.ExecuteAsync("""
            UPDATE match_parts SET says_won = @saysWon WHERE player_id = @playerId AND started = @Started AND verdict IS NULL;
            UPDATE match_parts SET verdict = CASE
                WHEN says_won = (SELECT other.says_won FROM match_parts other WHERE other.room_id = @Room AND other.game = match_parts.game AND other.player_id <> match_parts.player_id) THEN @Void
                ELSE says_won END
            WHERE room_id = @Room AND ended IS NOT NULL AND verdict IS NULL
            AND (SELECT COUNT(said.says_won) FROM match_parts said WHERE said.room_id = @Room AND said.game = match_parts.game) = 2
            """, new { playerId, saysWon = hasWon ? 1 : 0, match.Started, match.Room, MatchVerdict.Void });
    });

    /// <summary>Both parts of the room's last match.</summary>
    static async Task<List<OpenPart>> FindAsync(DbConnection connection, string room) => (await connection.QueryAsync<OpenPart>("""
        SELECT player_id AS "PlayerId", figure, started, ended, verdict, has_begun AS "HasBegun",
            (SELECT COUNT(*) FROM connections JOIN nodes ON nodes.id = node WHERE room = @room AND connections.player_id = match_parts.player_id) AS "IsThere"
        FROM match_parts WHERE room_id = @room AND game = (SELECT MAX(game) FROM match_parts WHERE room_id = @room)
        """, new { room })).AsList();

    /// <summary>Every match that has begun ends here, and once. What is to be known of it for longer is counted here.</summary>
    Task<int> EndAsync(DbConnection connection, string room, string playerId, MatchVerdict? his, MatchVerdict? others, bool isGift = false) =>
        connection.ExecuteAsync("""
            UPDATE match_parts SET ended = @Now, verdict = CASE WHEN player_id = @playerId THEN @his ELSE @others END,
                gift = CASE WHEN started > @latest THEN 1 + (SELECT COUNT(*) FROM match_parts won WHERE won.player_id = match_parts.player_id
                    AND won.started > @dayAgo AND won.gift > 0 AND won.verdict = @Won) ELSE 0 END
            WHERE room_id = @room AND ended IS NULL
            """, new
        {
            room,
            playerId,
            his = (int?)his,
            others = (int?)others,
            Now,
            MatchVerdict.Won,
            latest = isGift ? Now - (long)quickMatch.TotalMilliseconds : Now,
            dayAgo = Now - (long)TimeSpan.FromDays(1).TotalMilliseconds,
        });

    static GameModeType ModeOf(Room room) => room.Lobby switch
    {
        Lobbies.Ranked => GameModeType.Ranked,
        Lobbies.Private => GameModeType.Private,
        _ => GameModeType.Unranked,
    };

    sealed class OpenPart
    {
        public string PlayerId { get; init; } = "";
        public int Figure { get; init; }
        public long Started { get; init; }
        public long? Ended { get; init; }
        public MatchVerdict? Verdict { get; init; }
        public bool HasBegun { get; init; }
        public bool IsThere { get; init; }
    }
}
