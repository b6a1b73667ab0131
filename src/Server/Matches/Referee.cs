using Korvu.Realtime;

namespace Korvu.Server.Matches;

/// <summary>Watches the events of a room for what they mean to the match in it. Only what the room's master says about its course counts.</summary>
public sealed class Referee(MatchStore matches)
{
    // Events of the match that the server has to understand; all others only pass through.
    const byte GameStarts = 2;
    const byte GameEnds = 3;
    const byte TurnStarts = 4;
    const byte PlayerResigns = 32;

    const int Life = 0;

    public static bool Concerns(byte code, bool isFromMaster) => code == PlayerResigns || (isFromMaster && code is GameStarts or GameEnds);

    /// <summary>
    /// Sees one event before the room does. <paramref name="lastTurn"/> is the last <see cref="IsTurnFor">turn</see> that the
    /// other player was told of.
    /// </summary>
    public Task SeeAsync(Room room, int sender, byte code, object? content, object? lastTurn)
    {
        var named = content is object?[] and [int viewId, ..] ? Array.Find(room.Objects, item => item.ViewId == viewId)?.Owner : null;
        // Both players' devices show the match once both have put their player into it.
        if (code == GameStarts && room.PlayerCount == 2 && room.Players.All(player => room.Objects.Any(item => item.Owner == player.ActorNumber)))
            return matches.StartAsync(room);
        if (named is not { } actor || room.Find(actor) is not { } player)
            return Task.CompletedTask;
        return code switch
        {
            GameEnds => matches.EndAsync(room.Name, player.UserId, inDoubt: actor == sender && !IsNearlyBeaten(lastTurn)),
            PlayerResigns when actor == sender => matches.ForfeitAsync(room.Name, player.UserId),
            _ => Task.CompletedTask,
        };
    }

    /// <summary>Whether the event tells somebody else how the match stands at the start of a turn.</summary>
    public static bool IsTurnFor(int sender, byte code, Recipient[] recipients) => code == TurnStarts && recipients is [{ Actor: var receiver }] && receiver != sender;

    // He had at most half of his life left when his device last agreed with the referee's. More than that is seldom lost in one turn.
    static bool IsNearlyBeaten(object? turn) =>
        turn is object?[] and [_, _, _, object?[] and [_, _, _, object?[] stats, ..], ..]
        && stats.Any(stat => stat is object?[] and [Life, int left, int whole, ..] && left * 2 <= whole);
}
