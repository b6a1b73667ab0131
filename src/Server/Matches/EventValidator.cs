using System.Data.Common;
using System.Security.Cryptography;
using Korvu.Realtime;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using Varnkit;

namespace Korvu.Server.Matches;

/// <summary>
/// Checks each event that one player in a room sends to another, before the server forwards it. One of the two players
/// is the referee of their match. The server forwards only the messages that a correct referee would send, and ignores
/// requests from a player who has to wait for his turn.
/// </summary>
public sealed class EventValidator(Database database, RoomStore rooms, MatchStore matches, MatchRecord record,
    MatchRules rules, OwnershipCheck ownershipCheck, TimeProvider time)
{
    /// <summary>Sent instead of a forbidden event, because the receiver must not miss any event number.</summary>
    static readonly (byte, Packed) emptyEvent = (0, Packed.Value(null));

    /// <summary>
    /// Returns the event that the receiver gets, or null if the sender has cheated and must leave the room.
    /// </summary>
    /// <param name="place">The number of this event among all events from the sender to the receiver.</param>
    public async Task<(byte Code, Packed Content)?> CheckAsync(
        string room, string playerId, Member sender, Member receiver, int place, byte code, Packed content)
    {
        if (code == NetworkProtocol.EndGame && sender.IsMaster)
        {
            if (await matches.FinishAsync(room, ReadViewId(content)) is not { } winner)
                return null;
            content = Packed.Value(new EndGameMessage { winnerPlayerIndex = winner }.SeralizeData());
        }
        var isRefereeMessage = sender.IsMaster && !receiver.IsMaster && ReplayedMatch.IsRefereeMessage(code);
        var isRequest = receiver.IsMaster && ReplayedMatch.IsRequest(code);
        var storedContent = isRequest ? content.Bytes : isRefereeMessage ? SHA256.HashData(content.Bytes) : [];
        var now = time.GetUtcNow().ToUnixTimeMilliseconds();
        var item = new RecordedEvent(sender.Actor, receiver.Actor, place, code, storedContent, now);

        var next = await record.GetNextPlaceAsync(room, item);
        // An event with a higher number came too early, and the receiver ignores it. An event that was sent before may
        // be repeated, because it may have been lost.
        if (place != next)
            return place > next || await record.ContainsAsync(room, item) ? (code, content) : emptyEvent;

        Func<DbConnection, Task<int>>? change = null;
        if (code == NetworkProtocol.ServerPlayerResign && receiver.IsMaster)
            change = connection => matches.ForfeitAsync(connection, room, playerId);
        else if (code == NetworkProtocol.RegisterPlayer && isRequest)
        {
            var state = await rooms.FindRoomAsync(sender.Connection);
            // The referee ignores a registration for somebody else.
            if (FindPlayerObject(state, sender, ReadViewId(content)) is not { } playerObject)
                (code, content) = emptyEvent;
            else if (!await ownershipCheck.OwnsAllAsync(playerId, content.Open(), playerObject))
                return null;
            else
                change = connection => matches.RegisterAsync(connection, state!, playerId, playerObject);
        }
        else if (isRefereeMessage)
        {
            var match = await record.ReplayAsync(room);
            if (!match.IsExpected(code, content))
                return null;
            if (code == NetworkProtocol.GameReady)
                change = connection => matches.BeginAsync(connection, room);
            if (match.CanBeReplayed)
                item = item with { Due = now + 1000 * GetSecondsForNextStep(code, content) };
        }
        else if (isRequest && !sender.IsMaster && !(await record.ReplayAsync(room)).IsAwaited(playerId))
            (code, content) = emptyEvent;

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

    public Task<int[]?> DrawRandomNumbersAsync(Room room, int count) => record.DrawRandomNumbersAsync(room, count);

    /// <summary>
    /// Whether the match has waited for this player for so long that the opponent may leave without losing.
    /// </summary>
    public async Task<bool> IsLateAsync(Room room, RoomPlayer player) =>
        // This first check is cheap, and enough for most matches.
        matches.IsLate(await record.FindLastDueAsync(room.Name, exceptMember: player.ActorNumber))
        && matches.IsLate((await record.ReplayAsync(room.Name)).WaitingSince(player.UserId));

    /// <summary>
    /// Called when a device has lost its connection to the room for good. Its player loses the match.
    /// </summary>
    public Task ForfeitAsync(string room, string playerId, int member) => database.WriteAsync(async connection =>
    {
        await matches.ForfeitAsync(connection, room, playerId);
        return await MatchRecord.DeleteEventsAsync(connection, room, member);
    });

    /// <summary>The time in seconds that the players have for their next step after this event.</summary>
    long GetSecondsForNextStep(byte code, Packed content) => code switch
    {
        NetworkProtocol.GameReady => (long)rules.Tables.MatchSettings.TimeToChooseStartingHand,
        NetworkProtocol.StartTurn => WireRecord.Read<StartTurnMessage>(content.Open()).turnDuration,
        _ => 0,
    };

    static int ReadViewId(Packed content) => content.Open() is object?[] and [int figure, ..] ? figure : 0;

    static NetworkObject? FindPlayerObject(Room? room, Member owner, int viewId) =>
        room == null ? null : Array.Find(room.Objects, item => item.ViewId == viewId && item.Owner == owner.Actor);
}
