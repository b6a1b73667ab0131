using System.Data.Common;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Storage;

namespace Korvu.Server.Matches;

/// <summary>
/// The matches between players, as the rooms have seen them. Whoever gives up, leaves or says that he was beaten has lost. Nobody
/// wins by his own word alone: what the referee says for himself waits for the other one, and where the two differ, both have lost.
/// They are kept for some weeks; what must last longer needs a table of its own.
/// </summary>
public sealed class MatchStore(Database database, ServerOptions options, TimeProvider time)
{
    // Both sides report when the match ends on their screens, which is moments apart, or some seconds where a line is slow.
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5), PatienceInDoubt = TimeSpan.FromSeconds(12);
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    // More than any turn takes, with all that is to be seen in it.
    static readonly TimeSpan LongestTurn = TimeSpan.FromMinutes(3);

    // What was said so shortly before a server ended may have been lost with it. Nobody can wait for that to take back a defeat.
    static readonly TimeSpan OnItsWay = TimeSpan.FromMinutes(1);

    // Whoever gives in to the same opponent again and again, long before most matches end, is helping him.
    const int QuickWinsPerDay = 3;
    readonly TimeSpan quickMatch = 6 * options.ShortestMatch;

    const string SameMatch = "(room_id, game) = (SELECT room_id, game FROM match_parts WHERE player_id = @playerId AND started = @Started)";

    /// <summary>When this server was started.</summary>
    readonly long opened = time.GetUtcNow().ToUnixTimeMilliseconds();

    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>The player will take part in the room's next match.</summary>
    public Task RegisterAsync(Room room, string playerId) => database.WriteAsync(connection => connection.ExecuteAsync("""
        INSERT INTO match_parts (room_id, game, player_id, mode, started, has_begun)
        SELECT @Name, COALESCE(MAX(CASE WHEN verdict IS NULL THEN game END), MAX(game) + 1, 1), @playerId, @mode, @Now, 0
        FROM match_parts WHERE room_id = @Name
        ON CONFLICT DO NOTHING
        """, new { room.Name, playerId, mode = (int)ModeOf(room), Now }));

    /// <summary>A turn is dealt, the first one or another: the match waits for this player. False where only one takes part.</summary>
    public Task<bool> DealTurnAsync(string room, string playerId) => database.WriteAsync(async connection =>
    {
        var parts = await FindOpenAsync(connection, room);
        if (parts.Count == 2)
            await connection.ExecuteAsync("""
                UPDATE match_parts SET started = CASE WHEN has_begun = 1 THEN started ELSE @Now END, has_begun = 1,
                    awaited_since = CASE WHEN player_id = @playerId THEN @Now END
                WHERE room_id = @room AND verdict IS NULL
                """, new { room, playerId, Now });
        return parts.Count != 1;
    });

    /// <summary>Whoever had the turn has ended it, and the match waits for the other one.</summary>
    public Task EndTurnAsync(string room, string playerId) => database.WriteAsync(connection => connection.ExecuteAsync("""
        UPDATE match_parts SET awaited_since = CASE WHEN player_id <> @playerId THEN @Now END
        WHERE room_id = @room AND verdict IS NULL AND EXISTS (SELECT 1 FROM match_parts his
            WHERE his.room_id = @room AND his.verdict IS NULL AND his.player_id = @playerId AND his.awaited_since IS NOT NULL)
        """, new { room, playerId, Now }));

    /// <summary>The referee says that he has beaten this player, who was told so.</summary>
    public Task ClaimAsync(string room, string loserId) => database.WriteAsync(async connection =>
        await FindOpenAsync(connection, room) is [{ HasBegun: true }, _] parts && Now - parts[0].Started >= options.ShortestMatch.TotalMilliseconds
            ? await EndAsync(connection, room, loserId, MatchVerdict.Lost, await RewardAsync(connection, parts, loserId), inDoubt: true)
            : 0);

    public Task ForfeitAsync(string room, string playerId) => database.WriteAsync(connection => ForfeitAsync(connection, room, playerId));

    /// <summary>Ends the room's match against a player who gives up or has left, however early it is.</summary>
    public async Task<int> ForfeitAsync(DbConnection connection, string room, string playerId)
    {
        // Whoever leaves without a word does not contradict.
        await connection.ExecuteAsync("""
            UPDATE match_parts SET in_doubt = 0 WHERE room_id = @room AND in_doubt = 1 AND game IN
                (SELECT game FROM match_parts WHERE room_id = @room AND player_id = @playerId AND verdict = @Lost)
            """, new { room, playerId, MatchVerdict.Lost });
        var parts = await FindOpenAsync(connection, room);
        if (parts.Count == 0)
            return 0;
        // Nobody has lost anything before the first turn.
        if (!parts[0].HasBegun)
            return await connection.ExecuteAsync("DELETE FROM match_parts WHERE room_id = @room AND verdict IS NULL", new { room });
        var (his, others) = parts.Find(part => part.PlayerId != playerId) switch
        {
            // Where both are away, the server was, and nobody is to blame.
            not { IsThere: true } => (MatchVerdict.Void, MatchVerdict.Void),
            // Nobody has to wait for ever.
            { AwaitedSince: { } since } when Now - since > LongestTurn.TotalMilliseconds => (MatchVerdict.Void, MatchVerdict.Lost),
            _ => (MatchVerdict.Lost, await RewardAsync(connection, parts, playerId)),
        };
        return await EndAsync(connection, room, playerId, his, others, inDoubt: false);
    }

    /// <summary>The player's last matches, the oldest first.</summary>
    public async Task<List<MatchPart>> FindAsync(string playerId) =>
        [.. (await database.ReadAsync(connection => connection.QueryAsync<MatchPart>("""
            SELECT mode, started, ended, verdict, in_doubt AS "InDoubt" FROM match_parts
            WHERE player_id = @playerId AND has_begun = 1 ORDER BY started DESC LIMIT 20
            """, new { playerId }))).Reverse()];

    /// <summary>
    /// Hears how the player's last match went on his own device, and answers with his matches once the last one is settled.
    /// Whoever says that he lost has; a win that nobody confirms stays open.
    /// </summary>
    public async Task<List<MatchPart>> HearAsync(string playerId, bool victory)
    {
        var matches = await FindAsync(playerId);
        if (matches is not [.., { IsSettled: false } last])
            return matches;
        await database.WriteAsync(connection => TestifyAsync(connection, playerId, last, victory));
        for (var waited = TimeSpan.Zero; waited < (last.InDoubt ? PatienceInDoubt : Patience); waited += Pause)
        {
            matches = await FindAsync(playerId);
            if (matches[^1].IsSettled)
                break;
            await Task.Delay(Pause);
        }
        return matches;
    }

    async Task<int> TestifyAsync(DbConnection connection, string playerId, MatchPart match, bool victory)
    {
        var parameters = new { playerId, match.Started, MatchVerdict.Lost, MatchVerdict.Void };
        if (match.Verdict == MatchVerdict.Lost)
        {
            // The end may have been lost with the server, and the winner have gone since. Then neither has lied.
            var isUnheard = match.Ended < opened && match.Ended > opened - OnItsWay.TotalMilliseconds;
            var verdict = !victory ? "verdict" : isUnheard ? "CASE verdict WHEN @Lost THEN @Void ELSE verdict END" : "@Lost";
            return await connection.ExecuteAsync($"UPDATE match_parts SET in_doubt = 0, verdict = {verdict} WHERE in_doubt = 1 AND {SameMatch}", parameters);
        }
        if (match.Verdict == null && !victory)
            await ForfeitAsync(connection, await connection.QuerySingleAsync<string>(
                "SELECT room_id FROM match_parts WHERE player_id = @playerId AND started = @Started", parameters), playerId);
        return 0;
    }

    /// <summary>Both parts of the match that the room waits for or plays.</summary>
    static async Task<List<OpenPart>> FindOpenAsync(DbConnection connection, string room) => (await connection.QueryAsync<OpenPart>("""
        SELECT player_id AS "PlayerId", started, has_begun AS "HasBegun", awaited_since AS "AwaitedSince",
            (SELECT COUNT(*) FROM connections JOIN nodes ON nodes.id = node WHERE room = @room AND connections.player_id = match_parts.player_id) AS "IsThere"
        FROM match_parts WHERE room_id = @room AND verdict IS NULL
        """, new { room })).AsList();

    /// <summary>Every match that has begun ends here, and once. What is to be known of it for longer is counted here.</summary>
    Task<int> EndAsync(DbConnection connection, string room, string playerId, MatchVerdict his, MatchVerdict others, bool inDoubt) =>
        connection.ExecuteAsync("""
            UPDATE match_parts SET ended = @Now, in_doubt = @inDoubt, verdict = CASE WHEN player_id = @playerId THEN @his ELSE @others END
            WHERE room_id = @room AND verdict IS NULL
            """, new { room, playerId, his, others, inDoubt = inDoubt ? 1 : 0, Now });

    /// <summary>What it is worth to have beaten this player.</summary>
    async Task<MatchVerdict> RewardAsync(DbConnection connection, List<OpenPart> parts, string loserId)
    {
        if (Now - parts[0].Started >= quickMatch.TotalMilliseconds)
            return MatchVerdict.Won;
        var quickWins = await connection.ExecuteScalarAsync<int>("""
            SELECT COUNT(*) FROM match_parts mine JOIN match_parts his USING (room_id, game)
            WHERE mine.player_id = @winnerId AND mine.started > @dayAgo AND mine.verdict = @Won AND mine.ended - mine.started < @quick AND his.player_id = @loserId
            """, new
        {
            winnerId = parts.Find(part => part.PlayerId != loserId)?.PlayerId,
            loserId,
            MatchVerdict.Won,
            dayAgo = Now - (long)TimeSpan.FromDays(1).TotalMilliseconds,
            quick = (long)quickMatch.TotalMilliseconds,
        });
        return quickWins < QuickWinsPerDay ? MatchVerdict.Won : MatchVerdict.Void;
    }

    static GameModeType ModeOf(Room room) => room.Lobby switch
    {
        Lobbies.Ranked => GameModeType.Ranked,
        Lobbies.Private => GameModeType.Private,
        _ => GameModeType.Unranked,
    };

    sealed class OpenPart
    {
        public string PlayerId { get; init; } = "";
        public long Started { get; init; }
        public bool HasBegun { get; init; }

        /// <summary>Since when the match waits for him.</summary>
        public long? AwaitedSince { get; init; }

        public bool IsThere { get; init; }
    }
}
