using Korvu.Server.Matches;
using Korvu.Server.Players;

namespace Korvu.Server.Functions;

/// <summary>Notes that a match begins now, and against whom.</summary>
public sealed class SetGameStartTime(PlayerStore players, IRoomDirectory rooms, TimeProvider time) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        var seat = await rooms.FindAsync(playerId);
        return await players.ChangeAsync(playerId, player =>
        {
            player.GameStart.startTime = time.GetUtcNow().UtcDateTime;
            var last = player.Milestones.OnlineMatch;
            player.Milestones.OnlineMatch = seat == null ? null
                : new OnlineMatch(seat.RoomId, last?.RoomId == seat.RoomId ? last.Game + 1 : 1, seat.Mode, seat.OpponentId);
            return "";
        });
    }
}
