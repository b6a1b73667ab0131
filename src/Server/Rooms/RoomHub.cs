/*
 * Turns the players' calls into changes of the RoomStore and sends the results through
 * RoomConnections. Create, Join, Return and JoinRandom pass their own store call to EnterAsync,
 * which checks the account, frees other seats and reports the outcome. Changes to a room go
 * through the private ChangeAsync, and events between players through RaiseAsync, which has the
 * EventValidator check those of a match. SignalR makes a new hub for each call, so what must last
 * as long as the connection is kept in Context.Items.
 */
using Korvu.Realtime;
using Korvu.Server.Accounts;
using Korvu.Server.Matches;
using Korvu.Server.Web;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Receives the players' requests to rooms. A player whose connection breaks keeps his seat in the room for a while.
/// </summary>
public sealed class RoomHub(
    RoomStore rooms, RoomConnections connections, SilenceDetector silenceDetector, Sessions sessions, RateLimits limits,
    EventValidator eventValidator) : Hub, IRoomService
{
    /// <summary>
    /// Also marks a return: EnterAsync compares its refusal message with this text to choose how to
    /// treat errors. Another caller that passed the same text would be treated as a returning
    /// player.
    /// </summary>
    const string SeatLostMessage = "The seat is gone.";

    const string PlayerIdKey = "playerId";
    /// <summary>
    /// Written by JoinRandomAsync and taken out by the next CreateAsync.
    /// </summary>
    const string LastSearchKey = "lastSearch";
    const string RoomNameKey = "roomName";
    /// <summary>
    /// Set when the player gets his old seat back, and used up by the first restart event in
    /// RaiseAsync.
    /// </summary>
    const string HasRejoinedKey = "hasRejoined";

    /// <summary>
    /// The player id is known from the first accepted sign-in in EnterAsync. Until then the
    /// connection id stands in, so that limits also apply to unknown callers.
    /// </summary>
    public static string GetCallerId(HubCallerContext context) =>
        (string?)context.Items[PlayerIdKey] ?? context.ConnectionId;

    public override Task OnConnectedAsync() => connections.AddAsync(Context);

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        silenceDetector.Remove(Context.ConnectionId);
        // Without an exception the client closed the connection itself, and a cancellation means
        // that it was silent for too long. Both give up the seat. Any other error counts as a
        // broken connection and keeps it.
        var (playerHasLeft, deviceWasSilentTooLong) = (exception is null, exception is OperationCanceledException);
        return connections.RemoveAsync(Context.ConnectionId, keepsSeat: !playerHasLeft && !deviceWasSilentTooLong);
    }

    /// <summary>Answers a device's regular ping with the number of players who are not in a room.</summary>
    public int CountPlayers()
    {
        silenceDetector.RecordActivity(Context.ConnectionId);
        return connections.PlayerCountOutsideRooms;
    }

    /// <summary>
    /// An unknown ticket changes nothing and the caller gets no answer about it.
    /// </summary>
    public async Task IntroduceAsync(string ticket)
    {
        if (await sessions.FindPlayerIdAsync(ticket) is { } playerId)
            await rooms.SetPlayerAsync(Context.ConnectionId, playerId);
    }

    public Task CreateAsync(PlayerIdentity identity, EnterRoomParams request) =>
        EnterAsync(identity, async (playerId, verifiedIdentity) =>
        {
            if (!RoomLimits.IsAllowed(request))
                return null;
            // A player who gives no name gets a random one, which will not collide with an
            // existing room.
            var roomName = request.Name.Length > 0 ? request.Name : Guid.NewGuid().ToString();
            // The search is removed even if it does not fit, so it serves one creation at most. It
            // counts if it was for the same lobby: after a search in Ranked, a room in Private is
            // created without a filter.
            var lastSearchFilter = Context.Items.Remove(LastSearchKey, out var search)
                && search is (string lobby, LobbyFilter filter) && lobby == request.Lobby ? filter : null;
            return await rooms.CreateRoomOrFindOpponentAsync(Context.ConnectionId, playerId, verifiedIdentity,
                request with { Name = roomName }, lastSearchFilter);
        }, "The room cannot be created.");

    /// <summary>
    /// The room name goes to EnterAsync as well, so that a seat the player already has in this room
    /// is not given up first.
    /// </summary>
    public Task JoinAsync(PlayerIdentity identity, string roomName) =>
        EnterAsync(identity, (playerId, verifiedIdentity) =>
            rooms.EnterAsync(Context.ConnectionId, playerId, verifiedIdentity, roomName),
            "The room is full, closed or gone.", roomName);

    public Task ReturnAsync(PlayerIdentity identity, string roomName) =>
        EnterAsync(identity, (playerId, verifiedIdentity) =>
            rooms.RejoinAsync(Context.ConnectionId, playerId, verifiedIdentity, roomName), SeatLostMessage, roomName);

    public Task JoinRandomAsync(PlayerIdentity identity, JoinRandomRoomParams request) =>
        EnterAsync(identity, async (playerId, verifiedIdentity) =>
        {
            if (LobbyFilter.Parse(request.Filter) is not { } filter)
                return null;
            // Stored before the search, so that a CreateAsync after a failed search can still
            // match the player with someone who fits.
            Context.Items[LastSearchKey] = (request.Lobby, filter);
            return await rooms.EnterMatchingRoomAsync(
                Context.ConnectionId, playerId, verifiedIdentity, request.Lobby, filter);
        }, "No match found.");

    /// <summary>
    /// The others are told once the store has freed the seat, and the caller's confirmation comes
    /// last, so Left means that the seat is really gone.
    /// </summary>
    public async Task LeaveAsync()
    {
        try
        {
            await connections.SendUpdateAsync(await rooms.LeaveAsync(Context.ConnectionId));
        }
        catch
        {
            // If the connection stayed open, the player's game would wait for an answer forever.
            Context.Abort();
            throw;
        }
        await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.Left));
    }

    public Task ChangeAsync(int changeNumber, RoomChange change) =>
        ChangeAsync(changeNumber, (room, _) => room.Apply(change));

    /// <summary>
    /// A missing template or missing data leaves the room as it is instead of failing inside the
    /// change.
    /// </summary>
    public Task AddObjectAsync(int changeNumber, string template, object?[] data) =>
        ChangeAsync(changeNumber, (room, actorNumber) => template is null || data is null ? room
            : room.AddObject(actorNumber, template, data));

    public Task RemoveObjectAsync(int changeNumber, int viewId) =>
        ChangeAsync(changeNumber, (room, actorNumber) => room.RemoveObject(actorNumber, viewId));

    /// <summary>
    /// Lets a client catch up on updates it has missed. The same call also checks whether the
    /// opponent is late, so a waiting player's requests keep that mark up to date.
    /// </summary>
    public async Task RequestNewerRoomAsync(long knownVersion)
    {
        if (await rooms.FindRoomAsync(Context.ConnectionId) is not { } room)
        {
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.NotEntered), SeatLostMessage);
            return;
        }
        // A client that knows version 7 gets the room from version 8 on, and nothing if it is
        // current.
        if (room.Version > knownVersion)
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.RoomChanged), room);
        if (Array.Find(room.Players, player => player.UserId != (string?)Context.Items[PlayerIdKey])
            is not { } opponent)
            return;
        var wasLate = opponent.KeepsWaiting;
        var isLate = await eventValidator.IsLateAsync(room.Name, opponent.UserId, opponent.ActorNumber);
        // Stored and sent on a change alone, so that repeated requests do not cause an update each
        // time.
        if (isLate != wasLate)
            await connections.SendUpdateAsync(await rooms.SetLateAsync(room.Name, opponent.ActorNumber, isLate));
    }

    /// <summary>
    /// Forwards an event to the addressed members of the caller's room, in the order of the
    /// members. Missing recipients or content above the size limit throw before the store is asked.
    /// A caller without a seat is ignored.
    /// </summary>
    public async Task RaiseAsync(byte eventCode, PackedData content, Recipient[] recipients)
    {
        ArgumentNullException.ThrowIfNull(recipients);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(content.Length, RoomEndpoint.MaxEventBytes);
        var members = await rooms.FindRoomMembersAsync(Context.ConnectionId);
        if (members.FirstOrDefault(member => member.ConnectionId == Context.ConnectionId) is not { } sender
            || Context.Items[RoomNameKey] is not string roomName)
            return;
        // Cannot be null here, because EnterAsync stores the player id before RememberSeat stores
        // the room name that was just checked.
        var playerId = (string)Context.Items[PlayerIdKey]!;
        if (eventCode == RealtimeClient.GameRestartedCode)
        {
            // A restart counts once after a rejoin. Without the mark the event is dropped, neither
            // forfeiting the match nor reaching anyone.
            if (!Context.Items.Remove(HasRejoinedKey))
                return;
            // A restarted game has lost the earlier events of the match, so it cannot continue the match.
            await eventValidator.ForfeitAsync(roomName, playerId, sender.ActorNumber);
        }
        var isMatchEvent = eventCode <= RealtimeClient.MaxMatchEventCode;
        foreach (var member in members)
        {
            // A member who is not addressed yields a default recipient, whose actor is not above
            // 0, and is skipped. Recipients who are not members of the room are thereby ignored
            // too.
            if (recipients.FirstOrDefault(recipient => recipient.Actor == member.ActorNumber)
                is not { Actor: > 0 } recipient)
                continue;
            // Match events are checked and recorded separately for each recipient, as each has his
            // own event number. The result may differ from what was sent, so the returned code and
            // content are forwarded.
            var forwardedEvent = isMatchEvent
                ? await eventValidator.CheckAndRecordAsync(roomName, playerId, sender, member,
                    recipient.EventNumber, eventCode, content)
                : (eventCode, content);
            // No result means that the event was not accepted. The sender then leaves the room,
            // and the remaining members do not get the event.
            if (forwardedEvent is not var (forwardedCode, forwardedContent))
            {
                await LeaveAsync();
                return;
            }
            await connections.SendAsync(member.ConnectionId, nameof(IRoomListener.EventReceived),
                new EventData(forwardedCode, forwardedContent, sender.ActorNumber, recipient.EventNumber));
        }
        // The sender's own copy is free: 1000 bytes to himself and one opponent count as 1000, not
        // 2000. This comes after the forwarding, so a wait here does not delay the event itself.
        var recipientCount = members.Count(member => member != sender
            && recipients.Any(recipient => recipient.Actor == member.ActorNumber));
        await limits.ThrottleTrafficAsync(GetCallerId(Context), recipientCount * content.Length);
    }

    /// <summary>
    /// Answers the referee of the room and ignores everyone else. The numbers go to him alone, and
    /// nothing is sent if the validator returns none.
    /// </summary>
    public async Task DrawRandomNumbersAsync(int count)
    {
        var members = await rooms.FindRoomMembersAsync(Context.ConnectionId);
        if (members.Any(member => member.IsReferee && member.ConnectionId == Context.ConnectionId)
            && await rooms.FindRoomAsync(Context.ConnectionId) is { } room
            && await eventValidator.DrawRandomNumbersAsync(room, count) is { } numbers)
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.RandomNumbersDrawn), numbers);
    }

    /// <param name="roomName">Empty if the room is new or has to be found.</param>
    async Task EnterAsync(PlayerIdentity identity, Func<string, PlayerIdentity, Task<RoomUpdate?>> enter,
        string refusalMessage, string roomName = "")
    {
        // Decided at the start, because refusalMessage may be replaced below.
        var isPlayerReturning = refusalMessage == SeatLostMessage;
        RoomUpdate? update = null;
        try
        {
            if (!RoomLimits.IsAllowed(identity)
                || await sessions.FindAccountAsync(identity.Ticket ?? "") is not { } account)
                refusalMessage = "Please sign in.";
            else
            {
                // Remembered even if entering fails afterwards, so later calls are limited by
                // player and not by connection.
                Context.Items[PlayerIdKey] = account.PlayerId;
                // Happens before the new seat is taken, so a player who is then refused has
                // already lost his seats in other rooms.
                await connections.LeaveOtherRoomsAsync(account.PlayerId, newRoomName: roomName);
                // The name comes from the account, so a client cannot choose what the others see.
                update = await enter(account.PlayerId, identity with { NickName = account.DisplayName ?? "" });
                RememberSeat(update);
            }
        }
        catch when (isPlayerReturning)
        {
            // The player's seat may still exist. When the connection closes, his game reconnects and tries again.
            Context.Abort();
            throw;
        }
        catch
        {
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.NotEntered), refusalMessage);
            throw;
        }
        // Reached without an exception when the sign-in failed or the store had no seat to give.
        // The caller then gets one NotEntered with the matching reason.
        if (update == null)
        {
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.NotEntered), refusalMessage);
            return;
        }
        // The caller gets the room with his actor number first. A connection that held this seat
        // before is then told to leave, and the others get the update, which the caller already
        // has.
        await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.Entered),
            update.Room, update.EnteredPlayerActorNumber);
        if (update.ReplacedConnectionId is { } replacedConnection)
            await connections.SendAsync(replacedConnection, nameof(IRoomListener.Left));
        await connections.SendUpdateAsync(update, exceptConnectionId: Context.ConnectionId);
    }

    void RememberSeat(RoomUpdate? update)
    {
        if (update == null)
            return;
        Context.Items[RoomNameKey] = update.Room.Name;
        if (update.Room.Find(update.EnteredPlayerActorNumber) is { HasRejoined: true })
            Context.Items[HasRejoinedKey] = true;
    }

    /// <summary>
    /// Without an update from the store, nothing is sent or charged. Otherwise the room goes to all
    /// its members, the caller included, and its packed size counts as his traffic after the
    /// sending.
    /// </summary>
    async Task ChangeAsync(int changeNumber, Func<Room, int, Room> change)
    {
        if (await rooms.ChangeAsync(Context.ConnectionId, changeNumber, change) is not { } update)
            return;
        await connections.SendUpdateAsync(update);
        await limits.ThrottleTrafficAsync(GetCallerId(Context), PackedData.FromRecord(update.Room).Length);
    }
}
