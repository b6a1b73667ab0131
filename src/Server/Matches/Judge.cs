using System.Data.Common;
using System.Security.Cryptography;
using Korvu.Realtime;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using Varnkit;

namespace Korvu.Server.Matches;

/// <summary>
/// Checks every event between the members of a room before it is passed on. One of the two players is the referee of
/// their match, but only what an honest referee would say reaches the other one, and nobody acts out of turn.
/// </summary>
public sealed class Judge(Database database, RoomStore rooms, MatchStore matches, MatchRecord record, MatchRules rules,
    Belongings belongings, TimeProvider time)
{
    /// <summary>Replaces an event that no honest game sends, so that the events after it keep their places.</summary>
    static readonly (byte, Packed) silence = (0, Packed.Value(null));

    /// <summary>
    /// Returns the event as the receiver gets it, or null if the sender has to leave the room because he cheats.
    /// </summary>
    public async Task<(byte Code, Packed Content)?> HearAsync(
        string room, string playerId, Member sender, Member receiver, int place, byte code, Packed content)
    {
        if (code == NetworkProtocol.EndGame && sender.IsMaster)
        {
            if (await matches.FinishAsync(room, FigureIn(content)) is not { } winner)
                return null;
            content = Packed.Value(new EndGameMessage { winnerPlayerIndex = winner }.SeralizeData());
        }
        var isWord = sender.IsMaster && !receiver.IsMaster && FollowedMatch.IsWord(code);
        var isRequest = receiver.IsMaster && FollowedMatch.IsRequest(code);
        var kept = isRequest ? content.Bytes : isWord ? SHA256.HashData(content.Bytes) : [];
        var now = time.GetUtcNow().ToUnixTimeMilliseconds();
        var item = new ToldEvent(sender.Actor, receiver.Actor, place, code, kept, now);

        var next = await record.CountAsync(room, item);
        // The receiver ignores an event that comes too early. A repeated one may have been lost on the way.
        if (place != next)
            return place > next || await record.HoldsAsync(room, item) ? (code, content) : silence;

        Func<DbConnection, Task<int>>? change = null;
        if (code == NetworkProtocol.ServerPlayerResign && receiver.IsMaster)
            change = connection => matches.ForfeitAsync(connection, room, playerId);
        else if (code == NetworkProtocol.RegisterPlayer && isRequest)
        {
            var state = await rooms.FindRoomAsync(sender.Connection);
            // The referee ignores a registration for somebody else.
            if (FindFigure(state, sender, FigureIn(content)) is not { } figure)
                (code, content) = silence;
            else if (!await belongings.CoverAsync(playerId, content.Open(), figure))
                return null;
            else
                change = connection => matches.RegisterAsync(connection, state!, playerId, figure);
        }
        else if (isWord)
        {
            var match = await record.FollowAsync(room);
            if (!match.IsTrue(code, content))
                return null;
            if (code == NetworkProtocol.GameReady)
                change = connection => matches.BeginAsync(connection, room);
            if (match.CanBeFollowed)
                item = item with { Due = now + 1000 * SecondsFor(code, content) };
        }
        else if (isRequest && !sender.IsMaster && !(await record.FollowAsync(room)).MayAsk(playerId))
            (code, content) = silence;

        await database.WriteAsync(async connection =>
        {
            if (change != null)
                await change(connection);
            if (code != item.Code)
                item = item with { Code = code, Content = [] };
            return await MatchRecord.AddAsync(connection, room, item);
        });
        return (code, content);
    }

    public Task<int[]?> DrawLotsAsync(Room room, int count) => record.DrawLotsAsync(room, count);

    /// <summary>Whether the match has waited for this player for so long that the other one may leave it.</summary>
    public async Task<bool> IsLateAsync(Room room, RoomPlayer player) =>
        // This first look is cheap, and enough for most matches.
        matches.IsLate(await record.FindLastDueAsync(room.Name, butNotOf: player.ActorNumber))
        && matches.IsLate((await record.FollowAsync(room.Name)).SinceWhenWaitsFor(player.UserId));

    /// <summary>A device has lost its memory of the room, and with it the match.</summary>
    public Task ForgetAsync(string room, string playerId, int member) => database.WriteAsync(async connection =>
    {
        await matches.ForfeitAsync(connection, room, playerId);
        return await MatchRecord.ForgetAsync(connection, room, member);
    });

    /// <summary>How long the players may take for what follows this event.</summary>
    long SecondsFor(byte code, Packed content) => code switch
    {
        NetworkProtocol.GameReady => (long)rules.Tables.MatchSettings.TimeToChooseStartingHand,
        NetworkProtocol.StartTurn => WireRecord.Read<StartTurnMessage>(content.Open()).turnDuration,
        _ => 0,
    };

    static int FigureIn(Packed content) => content.Open() is object?[] and [int figure, ..] ? figure : 0;

    static NetworkObject? FindFigure(Room? room, Member owner, int viewId) =>
        room == null ? null : Array.Find(room.Objects, item => item.ViewId == viewId && item.Owner == owner.Actor);
}
