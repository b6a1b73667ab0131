using System.Data.Common;
using System.Security.Cryptography;
using Korvu.Realtime;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using Varnkit;

namespace Korvu.Server.Matches;

/// <summary>
/// Checks each event that one player in a room sends to the other, before the server forwards it. One player's game is
/// the referee of the match. The server forwards only the messages that a correct referee would send, and ignores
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
    /// <param name="eventNumber">The number of the event among all events from this sender to this receiver.</param>
    public async Task<(byte Code, Packed Content)?> CheckAndRecordAsync(
        string roomName, string playerId, Member sender, Member receiver, int eventNumber, byte code, Packed content)
    {
        if (code == NetworkProtocol.EndGame && sender.IsReferee)
        {
            if (await matches.TryEndAsync(roomName, ReadViewId(content)) is not { } winnerViewId)
                return null;
            content = Packed.Value(new EndGameMessage { winnerPlayerIndex = winnerViewId }.SeralizeData());
        }
        var isRefereeMessage = sender.IsReferee && !receiver.IsReferee && ReplayedMatch.IsRefereeMessage(code);
        var isRequest = receiver.IsReferee && ReplayedMatch.IsRequest(code);
        var storedContent = isRequest ? content.Bytes : isRefereeMessage ? SHA256.HashData(content.Bytes) : [];
        var now = time.GetUtcNow().ToUnixTimeMilliseconds();
        var recordedEvent = new RecordedEvent(sender.ActorNumber, receiver.ActorNumber, eventNumber, code, storedContent, now);

        var expectedNumber = await record.GetNextEventNumberAsync(roomName, recordedEvent);
        // An event that comes too early needs no check, because the receiver ignores it. An event that is already
        // recorded is forwarded again, because it may have been lost on the way.
        if (eventNumber != expectedNumber)
            return eventNumber > expectedNumber || await record.ContainsAsync(roomName, recordedEvent)
                ? (code, content) : emptyEvent;

        Func<DbConnection, Task<int>>? updateMatch = null;
        if (code == NetworkProtocol.ServerPlayerResign && receiver.IsReferee)
            updateMatch = connection => matches.ForfeitAsync(connection, roomName, playerId);
        else if (code == NetworkProtocol.RegisterPlayer && isRequest)
        {
            var room = await rooms.FindRoomAsync(sender.ConnectionId);
            // A player can only register himself.
            if (FindPlayerObject(room, sender, ReadViewId(content)) is not { } playerObject)
                (code, content) = emptyEvent;
            else if (!await ownershipCheck.OwnsAllAsync(playerId, content.Unpack(), playerObject))
                return null;
            else
                updateMatch = connection => matches.RegisterAsync(connection, room!, playerId, playerObject);
        }
        else if (isRefereeMessage)
        {
            var match = await record.ReplayAsync(roomName);
            if (!match.IsExpected(code, content))
                return null;
            if (code == NetworkProtocol.GameReady)
                updateMatch = connection => matches.BeginAsync(connection, roomName);
            if (match.CanBeReplayed)
                recordedEvent = recordedEvent with
                {
                    NextStepDue = now + 1000 * GetSecondsForNextStep(code, content),
                };
        }
        else if (isRequest && !sender.IsReferee && !(await record.ReplayAsync(roomName)).MaySendRequest(playerId))
            (code, content) = emptyEvent;

        await database.WriteAsync(async connection =>
        {
            if (updateMatch != null)
                await updateMatch(connection);
            if (code != recordedEvent.Code)
                recordedEvent = recordedEvent with { Code = code, Content = [] };
            return await MatchRecord.AddAsync(connection, roomName, recordedEvent);
        });
        return (code, content);
    }

    public Task<int[]?> DrawRandomNumbersAsync(Room room, int count) => record.DrawRandomNumbersAsync(room, count);

    /// <summary>
    /// Whether the match has waited for this player for so long that the opponent may leave without losing.
    /// </summary>
    public async Task<bool> IsLateAsync(Room room, RoomPlayer player) =>
        // This first check is cheap, and enough for most matches.
        matches.IsLate(await record.FindLatestDueTimeAsync(room.Name, exceptSender: player.ActorNumber))
        && matches.IsLate((await record.ReplayAsync(room.Name)).FindDueTime(player.UserId));

    /// <summary>
    /// Called when a player returns to his match with a device that has no copy of it, for example after a restart. The
    /// player loses the match. His device numbers its events from 0 again, so the recorded ones are deleted.
    /// </summary>
    public Task ForfeitAsync(string roomName, string playerId, int actor) => database.WriteAsync(async connection =>
    {
        await matches.ForfeitAsync(connection, roomName, playerId);
        return await MatchRecord.DeleteEventsAsync(connection, roomName, actor);
    });

    /// <summary>The time in seconds that the players have for their next step after this event.</summary>
    long GetSecondsForNextStep(byte code, Packed content) => code switch
    {
        NetworkProtocol.GameReady => (long)rules.Tables.MatchSettings.TimeToChooseStartingHand,
        NetworkProtocol.StartTurn => WireRecord.Read<StartTurnMessage>(content.Unpack()).turnDuration,
        _ => 0,
    };

    static int ReadViewId(Packed content) => content.Unpack() is object?[] and [int viewId, ..] ? viewId : 0;

    static NetworkObject? FindPlayerObject(Room? room, Member owner, int viewId) =>
        room == null ? null : Array.Find(room.Objects, item => item.ViewId == viewId && item.Owner == owner.ActorNumber);
}
