using Dapper;
using Korvu.Server.Players;
using Korvu.Server.Storage;

namespace Korvu.Server.Matches;

/// <summary>
/// Decides online matches by what both players say. A win holds if the other side does not claim it as well, or has left;
/// if both claim it, neither gets it.
/// </summary>
public sealed class MatchClaims(Database database, IRoomDirectory rooms, TimeProvider time)
{
    // Both sides report when the match ends on their screens, which is moments apart.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    public async Task<MatchVerdict> SettleAsync(string playerId, OnlineMatch match, bool victory)
    {
        await database.WriteAsync(connection => connection.ExecuteAsync("""
            INSERT INTO match_claims (room_id, game, player_id, victory, created) VALUES (@RoomId, @Game, @playerId, @victory, @now)
            ON CONFLICT DO NOTHING
            """, new { match.RoomId, match.Game, playerId, victory = victory ? 1 : 0, now = time.GetUtcNow().ToUnixTimeMilliseconds() }));
        if (!victory)
            return MatchVerdict.Lost;

        var end = time.GetUtcNow() + Patience;
        while (true)
        {
            var claim = await FindClaimAsync(match);
            if (claim != null)
                return claim == 1 ? MatchVerdict.Contested : MatchVerdict.Won;
            if ((await rooms.FindAsync(match.OpponentId))?.RoomId != match.RoomId || time.GetUtcNow() >= end)
                return await CloseAsync(match);
            await Task.Delay(100);
        }
    }

    // The other side has gone without a word. Whatever it says from now on, it has lost.
    private async Task<MatchVerdict> CloseAsync(OnlineMatch match)
    {
        await database.WriteAsync(connection => connection.ExecuteAsync("""
            INSERT INTO match_claims (room_id, game, player_id, victory, created) SELECT @RoomId, @Game, id, 0, @now FROM players WHERE id = @OpponentId
            ON CONFLICT DO NOTHING
            """, new { match.RoomId, match.Game, match.OpponentId, now = time.GetUtcNow().ToUnixTimeMilliseconds() }));
        return await FindClaimAsync(match) == 1 ? MatchVerdict.Contested : MatchVerdict.Won;
    }

    private Task<int?> FindClaimAsync(OnlineMatch match) => database.ReadAsync(connection =>
        connection.QuerySingleOrDefaultAsync<int?>(
            "SELECT victory FROM match_claims WHERE room_id = @RoomId AND game = @Game AND player_id = @OpponentId", match));
}
