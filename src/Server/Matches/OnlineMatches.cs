using Dapper;
using Korvu.Server.Players;
using Korvu.Server.Storage;

namespace Korvu.Server.Matches;

/// <summary>
/// Decides matches between players by what both say. Both must have started the match. A win holds if the other side does
/// not claim it as well, or has left; if both claim it, neither gets it.
/// </summary>
public sealed class OnlineMatches(Database database, IRoomDirectory rooms, TimeProvider time)
{
    // Both sides report when the match ends on their screens, which is moments apart.
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    /// <summary>Notes the player's part in a match that begins now, or answers nothing when there is no opponent but the computer.</summary>
    public async Task<OnlineMatch?> BeginAsync(string playerId)
    {
        if (await rooms.FindAsync(playerId) is not { OpponentId: { } opponentId } seat)
            return null;
        var game = await database.WriteAsync(connection => connection.QuerySingleAsync<int>("""
            INSERT INTO match_parts (room_id, game, player_id, created)
            SELECT @RoomId, COUNT(*) + 1, @playerId, @now FROM match_parts WHERE room_id = @RoomId AND player_id = @playerId
            RETURNING game
            """, new { seat.RoomId, playerId, now = time.GetUtcNow().ToUnixTimeMilliseconds() }));
        return new OnlineMatch(seat.RoomId, game, seat.Mode, opponentId);
    }

    public async Task<MatchVerdict> SettleAsync(string playerId, OnlineMatch match, bool victory)
    {
        await ReportAsync(match, playerId, victory);
        if (!victory)
            return MatchVerdict.Lost;

        var end = time.GetUtcNow() + Patience;
        while (await FindOpponentAsync(match) is { Victory: null })
        {
            // Whatever someone says who has gone without a word comes too late.
            if ((await rooms.FindAsync(match.OpponentId))?.RoomId != match.RoomId || time.GetUtcNow() >= end)
                await ReportAsync(match, match.OpponentId, victory: false);
            else
                await Task.Delay(100);
        }
        return await FindOpponentAsync(match) switch
        {
            { Victory: 0 } => MatchVerdict.Won,
            { Victory: 1 } => MatchVerdict.Contested,
            _ => MatchVerdict.Lost,
        };
    }

    Task ReportAsync(OnlineMatch match, string playerId, bool victory) => database.WriteAsync(connection => connection.ExecuteAsync(
        "UPDATE match_parts SET victory = @victory WHERE room_id = @RoomId AND game = @Game AND player_id = @playerId AND victory IS NULL",
        new { match.RoomId, match.Game, playerId, victory = victory ? 1 : 0 }));

    Task<Part?> FindOpponentAsync(OnlineMatch match) => database.ReadAsync(connection => connection.QuerySingleOrDefaultAsync<Part?>(
        "SELECT victory FROM match_parts WHERE room_id = @RoomId AND game = @Game AND player_id = @OpponentId", match));

    sealed class Part
    {
        public int? Victory { get; init; }
    }
}
