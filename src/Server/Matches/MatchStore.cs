using System.Data.Common;
using Dapper;
using Korvu.Realtime;
using Korvu.Server.Storage;

namespace Korvu.Server.Matches;

/// <summary>
/// The matches between players, as the rooms have seen them: who began them and how they ended. What players say about a
/// match counts only where the rooms leave a doubt.
/// </summary>
public sealed class MatchStore(Database database, ServerOptions options, TimeProvider time)
{
    // Both sides report when the match ends on their screens, which is moments apart.
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    // Whatever began later cannot have been played to its end.
    long LatestStart => Now - (long)options.ShortestMatch.TotalMilliseconds;

    /// <summary>Notes both players of a match that begins. One at a time is played in a room.</summary>
    public Task StartAsync(Room room) => database.WriteAsync(connection => connection.ExecuteAsync("""
        INSERT INTO match_parts (room_id, game, player_id, mode, started)
        SELECT @Name, (SELECT COALESCE(MAX(game), 0) + 1 FROM match_parts WHERE room_id = @Name), id, @mode, @Now FROM players
        WHERE id IN (@one, @two) AND NOT EXISTS (SELECT 1 FROM match_parts WHERE room_id = @Name AND verdict IS NULL)
        """, new { room.Name, one = room.Players[0].UserId, two = room.Players[1].UserId, mode = (int)ModeOf(room), Now }));

    /// <summary>Ends the room's match as its referee says.</summary>
    public Task EndAsync(string room, string winnerId, bool inDoubt) => database.WriteAsync(connection => connection.ExecuteAsync("""
        UPDATE match_parts SET ended = @Now, in_doubt = @inDoubt,
            verdict = CASE WHEN started > @LatestStart THEN @Void WHEN player_id = @winnerId THEN @Won ELSE @Lost END
        WHERE room_id = @room AND verdict IS NULL
        """, new { room, winnerId, inDoubt = inDoubt ? 1 : 0, Now, LatestStart, MatchVerdict.Void, MatchVerdict.Won, MatchVerdict.Lost }));

    public Task ForfeitAsync(string room, string playerId) => database.WriteAsync(connection => ForfeitAsync(connection, room, playerId));

    /// <summary>
    /// Ends the room's match against a player who resigns or has left. His opponent wins, unless he is away as well: then the
    /// server was, and nobody is to blame. However early it is, the rooms have seen it.
    /// </summary>
    public Task<int> ForfeitAsync(DbConnection connection, string room, string playerId) => connection.ExecuteAsync("""
        UPDATE match_parts SET ended = @Now, verdict = CASE
            WHEN NOT EXISTS (SELECT 1 FROM connections JOIN nodes ON nodes.id = node WHERE room = @room AND connections.player_id <> @playerId) THEN @Void
            WHEN player_id = @playerId THEN @Lost
            ELSE @Won END
        WHERE room_id = @room AND verdict IS NULL
        """, new { room, playerId, Now, MatchVerdict.Void, MatchVerdict.Won, MatchVerdict.Lost });

    /// <summary>The player's last matches, the oldest first.</summary>
    public async Task<List<MatchPart>> FindAsync(string playerId) =>
        [.. (await database.ReadAsync(connection => connection.QueryAsync<MatchPart>("""
            SELECT mode, started, ended, verdict, in_doubt AS "InDoubt" FROM match_parts
            WHERE player_id = @playerId ORDER BY started DESC LIMIT 20
            """, new { playerId }))).Reverse()];

    /// <summary>
    /// Hears how the player's last match went on his own device, and answers with his matches once the last one is settled.
    /// Whoever says that he lost has; a win that the room does not know of stays open.
    /// </summary>
    public async Task<List<MatchPart>> HearAsync(string playerId, bool victory)
    {
        var matches = await FindAsync(playerId);
        if (matches is not [.., { IsSettled: false } last])
            return matches;
        await database.WriteAsync(connection => TestifyAsync(connection, playerId, last, victory));
        for (var waited = TimeSpan.Zero; waited < Patience; waited += Pause)
        {
            matches = await FindAsync(playerId);
            if (matches[^1].IsSettled)
                return matches;
            await Task.Delay(Pause);
        }
        // Whoever is asked and keeps silent does not contradict.
        await database.WriteAsync(connection => connection.ExecuteAsync($"UPDATE match_parts SET in_doubt = 0 WHERE {SameMatch}", new { playerId, last.Started }));
        return await FindAsync(playerId);
    }

    const string SameMatch = "(room_id, game) = (SELECT room_id, game FROM match_parts WHERE player_id = @playerId AND started = @Started)";

    async Task<int> TestifyAsync(DbConnection connection, string playerId, MatchPart match, bool victory)
    {
        var parameters = new { playerId, match.Started, MatchVerdict.Void };
        if (match.Verdict == MatchVerdict.Lost)
            return await connection.ExecuteAsync(
                $"UPDATE match_parts SET in_doubt = 0{(victory ? ", verdict = @Void" : "")} WHERE in_doubt = 1 AND {SameMatch}", parameters);
        if (match.Verdict == null && !victory)
            await ForfeitAsync(connection, await connection.QuerySingleAsync<string>(
                "SELECT room_id FROM match_parts WHERE player_id = @playerId AND started = @Started", parameters), playerId);
        return 0;
    }

    static GameModeType ModeOf(Room room) => room.Lobby switch
    {
        Lobbies.Ranked => GameModeType.Ranked,
        Lobbies.Private => GameModeType.Private,
        _ => GameModeType.Unranked,
    };
}
