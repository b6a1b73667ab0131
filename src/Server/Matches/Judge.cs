using System.Data.Common;
using System.Security.Cryptography;
using Korvu.Realtime;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using Varnkit;

namespace Korvu.Server.Matches;

/// <summary>
/// Sees what the members of a room tell each other before they hear it. One of two players referees their match, but nothing passes that an
/// honest referee would not say, and nobody acts out of his turn.
/// </summary>
public sealed class Judge(
    Database database, RoomStore rooms, MatchStore matches, MatchRecord record, MatchRules rules, Belongings belongings, TimeProvider time)
{
    /// <summary>What is heard in the place of something that no game says. What follows keeps its own place so.</summary>
    static readonly (byte, Packed) silence = (0, Packed.Value(null));

    /// <summary>
    /// What a member hears of an event. Nothing where its sender cannot stay: he brings what is not his, or says as the referee what is not so.
    /// </summary>
    public async Task<(byte Code, Packed Content)?> HearAsync(string room, string playerId, Member sender, Member receiver, int place, byte code, Packed content)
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
        var item = new ToldEvent(sender.Actor, receiver.Actor, place, code, kept, time.GetUtcNow().ToUnixTimeMilliseconds());

        var next = await record.CountAsync(room, item);
        // What comes too early is not heard. What is told again may have been lost on the way.
        if (place != next)
            return place > next || await record.HoldsAsync(room, item) ? (code, content) : silence;

        Func<DbConnection, Task<int>>? follow = null;
        if (code == NetworkProtocol.ServerPlayerResign && receiver.IsMaster)
            follow = connection => matches.ForfeitAsync(connection, room, playerId);
        else if (code == NetworkProtocol.RegisterPlayer && isRequest)
        {
            var state = await rooms.FindRoomAsync(sender.Connection);
            // In another's name, or for nobody, no referee hears it.
            if (Array.Find(state?.Objects ?? [], thing => thing.ViewId == FigureIn(content) && thing.Owner == sender.Actor) is not { } figure)
                (code, content) = silence;
            else if (!await belongings.CoverAsync(playerId, content.Open(), figure))
                return null;
            else
                follow = connection => matches.RegisterAsync(connection, state!, playerId, figure);
        }
        else if (isWord)
        {
            var match = await record.FollowAsync(room);
            if (!match.IsTrue(code, content))
                return null;
            if (code == NetworkProtocol.GameReady)
                follow = connection => matches.BeginAsync(connection, room);
            if (match.CanBeFollowed)
                item = item with { Due = item.Due + 1000 * SecondsFor(code, content) };
        }
        else if (isRequest && !sender.IsMaster && !(await record.FollowAsync(room)).MayAsk(playerId))
            (code, content) = silence;

        await database.WriteAsync(async connection =>
        {
            if (follow != null)
                await follow(connection);
            return await MatchRecord.AddAsync(connection, room, code == item.Code ? item : item with { Code = code, Content = [] });
        });
        return (code, content);
    }

    public Task<int[]?> DrawLotsAsync(Room room, int count) => record.DrawLotsAsync(room, count);

    /// <summary>Whether the match has waited for this player for longer than the other one has to.</summary>
    public async Task<bool> IsLateAsync(Room room, RoomPlayer player) =>
        // Most matches go on all the time, and need no closer look.
        matches.IsLate(await record.FindLastDueAsync(room.Name, butNotOf: player.ActorNumber))
        && matches.IsLate((await record.FollowAsync(room.Name)).SinceWhenWaitsFor(player.UserId));

    /// <summary>A member's device has lost its memory, and with it the match.</summary>
    public Task ForgetAsync(string room, string playerId, int member) => database.WriteAsync(async connection =>
    {
        await matches.ForfeitAsync(connection, room, playerId);
        return await MatchRecord.ForgetAsync(connection, room, member);
    });

    /// <summary>How long the players may take for what follows.</summary>
    long SecondsFor(byte code, Packed content) => code switch
    {
        NetworkProtocol.GameReady => (long)rules.Tables.MatchSettings.TimeToChooseStartingHand,
        NetworkProtocol.StartTurn => WireRecord.Read<StartTurnMessage>(content.Open()).turnDuration,
        _ => 0,
    };

    static int FigureIn(Packed content) => content.Open() is object?[] and [int figure, ..] ? figure : 0;
}
