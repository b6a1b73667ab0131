using System.Data.Common;
using System.Security.Cryptography;
using Korvu.Realtime;
using Korvu.Server.Rooms;
using Korvu.Server.Storage;
using Varnkit;

namespace Korvu.Server.Matches;

/// <summary>
/// Checks and records every event of a match, because a manipulated game could cheat. One player's game is also the
/// referee, so it sends events to itself as well.
/// </summary>
public sealed class EventValidator(Database database, RoomStore rooms, MatchStore matches, MatchRecord record,
    GameRules rules, OwnershipCheck ownershipCheck, TimeProvider time)
{
    /// <summary>Replaces a forbidden event, because the receiver waits for every event number.</summary>
    static readonly (byte, PackedData) emptyEvent = (0, PackedData.Value(null));

    /// <summary>
    /// Returns the event that the receiver gets, or null if the sender has cheated and must leave the room.
    /// </summary>
    /// <param name="eventNumber">Counts the events from this sender to this receiver, starting at 0.</param>
    public async Task<(byte Code, PackedData Content)?> CheckAndRecordAsync(
        string roomName, string playerId, Member sender, Member receiver, int eventNumber,
        byte code, PackedData content)
    {
        if (code == NetworkProtocol.EndGame && sender.IsReferee)
        {
            if (await matches.TryEndAsync(roomName, reportedWinnerId: ReadNetworkId(content))
                is not { } winnerNetworkId)
                return null;
            content = PackedData.Value(new EndGameMessage { winnerPlayerIndex = winnerNetworkId }.SeralizeData());
        }
        var isRefereeMessage = sender.IsReferee && !receiver.IsReferee && ReplayedMatch.MustCheckRefereeMessage(code);
        var isRequest = receiver.IsReferee && ReplayedMatch.IsRequest(code);
        var storedContent = isRequest ? content.Bytes : isRefereeMessage ? SHA256.HashData(content.Bytes) : [];
        var entry = new RecordedEvent(sender.ActorNumber, receiver.ActorNumber, eventNumber, code, storedContent);

        var expectedNumber = await record.GetNextEventNumberAsync(roomName, sender.ActorNumber, receiver.ActorNumber);
        if (eventNumber != expectedNumber)
        {
            // An early event needs no check, because the receiver ignores it. A repeated event must be the same as the
            // recorded one.
            var isEarly = eventNumber > expectedNumber;
            return isEarly || await record.ContainsAsync(roomName, entry) ? (code, content) : emptyEvent;
        }

        var isForbidden = false;
        // By default, the next action is due at once. IsLongOverdue allows for some delay.
        var secondsToAct = 0L;
        Func<DbConnection, Task<int>>? updateMatch = null;
        if (code == NetworkProtocol.ServerPlayerResign && receiver.IsReferee)
            updateMatch = connection => matches.ForfeitAsync(connection, roomName, playerId);
        else if (code == NetworkProtocol.RegisterPlayer && isRequest)
        {
            var networkId = ReadNetworkId(content);
            if (await rooms.FindRoomAsync(sender.ConnectionId) is not { } room
                || Array.Find(room.Objects, item => item.ViewId == networkId && item.Owner == sender.ActorNumber)
                    is not { } playerObject)
                isForbidden = true;
            else if (!await ownershipCheck.OwnsDeckAsync(playerId, content.UnpackValue(), playerObject))
                return null;
            else
                updateMatch = connection => matches.RegisterAsync(connection, room, playerId, playerObject);
        }
        else if (isRefereeMessage)
        {
            var match = await record.ReplayAsync(roomName);
            if (!match.AllowsRefereeMessage(code, content))
                return null;
            if (code == NetworkProtocol.GameReady)
                updateMatch = connection => matches.BeginAsync(connection, roomName);
            // If the match cannot be replayed, the content was not checked above and may be malformed.
            if (match.CanBeReplayed)
                secondsToAct = GetSecondsToAct(code, content);
        }
        else if (isRequest && !sender.IsReferee)
            isForbidden = !(await record.ReplayAsync(roomName)).MaySendRequest(playerId);

        if (isForbidden)
        {
            (code, content) = emptyEvent;
            entry = entry with { Code = code, Content = [] };
        }
        entry = entry with
        {
            NextActionDeadline = time.GetUtcNow().AddSeconds(secondsToAct).ToUnixTimeMilliseconds(),
        };
        await database.WriteAsync(async connection =>
        {
            if (updateMatch != null)
                await updateMatch(connection);
            return await MatchRecord.AddAsync(connection, roomName, entry);
        });
        return (code, content);
    }

    public Task<int[]?> DrawRandomNumbersAsync(Room room, int count) => record.DrawRandomNumbersAsync(room, count);

    /// <summary>
    /// Whether the match has waited for this player for so long that the opponent may leave without losing.
    /// </summary>
    public async Task<bool> IsLateAsync(string roomName, string playerId, int actorNumber) =>
        // Only the slow replay tells who is late, so it runs only if the recorded deadline has long passed.
        matches.IsLongOverdue(await record.FindDeadlineSetByOpponentAsync(roomName, actorNumber))
        && matches.IsLongOverdue((await record.ReplayAsync(roomName)).FindActionDeadline(playerId));

    /// <summary>Called when a player's game has lost its copy of the match, for example in a restart.</summary>
    public Task ForfeitAsync(string roomName, string playerId, int actorNumber) =>
        database.WriteAsync(async connection =>
        {
            await matches.ForfeitAsync(connection, roomName, playerId);
            // The player's game numbers its events from 0 again.
            return await MatchRecord.DeleteEventsAsync(connection, roomName, actorNumber);
        });

    long GetSecondsToAct(byte code, PackedData content) => code switch
    {
        NetworkProtocol.GameReady => (long)rules.Tables.MatchSettings.TimeToChooseStartingHand,
        NetworkProtocol.StartTurn => WireRecord.Read<StartTurnMessage>(content.UnpackValue()).turnDuration,
        _ => 0,
    };

    static int ReadNetworkId(PackedData content) =>
        content.UnpackValue() is object?[] and [int networkId, ..] ? networkId : 0;
}
