using Korvu.Realtime;
using Korvu.Server.Accounts;
using Korvu.Server.Matches;
using Korvu.Server.Web;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Receives what players request from the rooms. Anybody may connect, but only signed-in players may enter a room. A
/// player in a room has a seat there, which he keeps for a while if his connection breaks.
/// </summary>
public sealed class RoomHub(
    RoomStore rooms, RoomConnections connections, SilenceDetector silenceDetector, Sessions sessions, RateLimits limits,
    EventValidator eventValidator) : Hub, IRoomService
{
    const string SeatLostMessage = "The seat is gone.";

    // The keys of Context.Items, which stores values for each connection.
    const string PlayerIdKey = "playerId";
    const string LastSearchKey = "lastSearch";
    const string RoomNameKey = "roomName";
    const string HasRejoinedKey = "hasRejoined";

    /// <summary>The player's id, or the connection's id before he has signed in.</summary>
    public static string GetCallerId(HubCallerContext context) =>
        (string?)context.Items[PlayerIdKey] ?? context.ConnectionId;

    public override Task OnConnectedAsync() => connections.AddAsync(Context);

    // There is no exception if the player has disconnected himself, and an OperationCanceledException if his device has
    // not responded for too long. In both cases he loses his seat. After all other errors he keeps it.
    public override Task OnDisconnectedAsync(Exception? exception)
    {
        silenceDetector.Remove(Context.ConnectionId);
        return connections.RemoveAsync(Context.ConnectionId,
            keepsSeat: exception is not (null or OperationCanceledException));
    }

    /// <summary>
    /// Returns how many players are not in a room. Each device calls this regularly, so the server notices when one
    /// stops responding.
    /// </summary>
    public int CountPlayers()
    {
        silenceDetector.RecordActivity(Context.ConnectionId);
        return connections.PlayerCountOutsideRooms;
    }

    public async Task IntroduceAsync(string ticket)
    {
        if (await sessions.FindPlayerIdAsync(ticket) is { } playerId)
            await rooms.SetPlayerAsync(Context.ConnectionId, playerId);
    }

    public Task CreateAsync(Visitor visitor, EnterRoomParams request) =>
        EnterAsync(visitor, async (playerId, verifiedVisitor) =>
        {
            if (!RoomLimits.IsAllowed(request))
                return null;
            var name = request.Name.Length > 0 ? request.Name : Guid.NewGuid().ToString();
            // If the player has searched this lobby without success, RoomStore searches once more before it creates the
            // room.
            var lastFilter = Context.Items.Remove(LastSearchKey, out var search)
                && search is (string lobby, LobbyFilter filter) && lobby == request.Lobby ? filter : null;
            return await rooms.CreateRoomOrFindOpponentAsync(Context.ConnectionId, playerId, verifiedVisitor,
                request with { Name = name }, lastFilter);
        }, "The room cannot be created.");

    public Task JoinAsync(Visitor visitor, string name) => EnterAsync(visitor, (playerId, verifiedVisitor) =>
        rooms.EnterAsync(Context.ConnectionId, playerId, verifiedVisitor, name),
        "The room is full, closed or gone.", name);

    public Task ReturnAsync(Visitor visitor, string name) => EnterAsync(visitor, (playerId, verifiedVisitor) =>
        rooms.RejoinAsync(Context.ConnectionId, playerId, verifiedVisitor, name), SeatLostMessage, name);

    public Task JoinRandomAsync(Visitor visitor, JoinRandomRoomParams request) =>
        EnterAsync(visitor, async (playerId, verifiedVisitor) =>
        {
            if (LobbyFilter.Parse(request.Filter) is not { } filter)
                return null;
            Context.Items[LastSearchKey] = (request.Lobby, filter);
            return await rooms.EnterMatchingRoomAsync(
                Context.ConnectionId, playerId, verifiedVisitor, request.Lobby, filter);
        }, "No match found.");

    public async Task LeaveAsync()
    {
        try
        {
            await connections.SendUpdateAsync(await rooms.LeaveAsync(Context.ConnectionId));
        }
        catch
        {
            // Without an answer, the player's game would wait forever. Closing the connection also removes the player
            // from the room.
            Context.Abort();
            throw;
        }
        await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.Left));
    }

    public Task ChangeAsync(int changeNumber, RoomChange change) =>
        ChangeAsync(changeNumber, (room, _) => room.Change(change));

    public Task AddObjectAsync(int changeNumber, string template, object?[] data) =>
        ChangeAsync(changeNumber, (room, actor) => template is null || data is null ? room
            : room.AddObject(actor, template, data));

    public Task RemoveObjectAsync(int changeNumber, int viewId) =>
        ChangeAsync(changeNumber, (room, actor) => room.RemoveObject(actor, viewId));

    /// <summary>
    /// Sends the room to the player if it has changed since this version. Also checks whether the opponent keeps him
    /// waiting.
    /// </summary>
    public async Task RequestNewerRoomAsync(long knownVersion)
    {
        if (await rooms.FindRoomAsync(Context.ConnectionId) is not { } room)
        {
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.NotEntered), SeatLostMessage);
            return;
        }
        if (room.Version > knownVersion)
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.RoomChanged), room);
        if (Array.Find(room.Players, player => player.UserId != (string?)Context.Items[PlayerIdKey]) is { } opponent
            && await eventValidator.IsLateAsync(room, opponent) is var isLate && isLate != opponent.KeepsWaiting)
            await connections.SendUpdateAsync(
                await rooms.SetKeepsWaitingAsync(Context.ConnectionId, opponent.ActorNumber, isLate));
    }

    public async Task RaiseAsync(byte code, Packed content, Recipient[] recipients)
    {
        ArgumentNullException.ThrowIfNull(recipients);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(content.Length, RoomEndpoint.MaxEventSize);
        var members = await rooms.FindMembersAsync(Context.ConnectionId);
        if (members.FirstOrDefault(member => member.ConnectionId == Context.ConnectionId) is not { } sender
            || Context.Items[RoomNameKey] is not string roomName)
            return;
        var playerId = (string)Context.Items[PlayerIdKey]!;
        // The sender's device does not know the earlier events of the match, so he loses the match. This can only
        // happen after he has returned to his seat, for example on another device.
        if (code == RealtimeClient.HistoryLost)
        {
            if (!Context.Items.Remove(HasRejoinedKey))
                return;
            await eventValidator.ForfeitAsync(roomName, playerId, sender.ActorNumber);
        }
        foreach (var member in members)
        {
            if (recipients.FirstOrDefault(recipient => recipient.Actor == member.ActorNumber) is not { Actor: > 0 } recipient)
                continue;
            var checkedEvent = code < RealtimeClient.HistoryLost
                ? await eventValidator.CheckAndRecordAsync(roomName, playerId, sender, member,
                    recipient.EventNumber, code, content)
                : (code, content);
            if (checkedEvent is not var (checkedCode, checkedContent))
            {
                await LeaveAsync();
                return;
            }
            await connections.SendAsync(member.ConnectionId, nameof(IRoomListener.EventReceived),
                new EventData(checkedCode, checkedContent, sender.ActorNumber, recipient.EventNumber));
        }
        var receiverCount = members.Count(member => member != sender
            && recipients.Any(recipient => recipient.Actor == member.ActorNumber));
        await limits.LimitTrafficAsync(GetCallerId(Context), receiverCount * content.Length);
    }

    public async Task DrawRandomNumbersAsync(int count)
    {
        var members = await rooms.FindMembersAsync(Context.ConnectionId);
        if (members.Any(member => member.IsReferee && member.ConnectionId == Context.ConnectionId)
            && await rooms.FindRoomAsync(Context.ConnectionId) is { } room
            && await eventValidator.DrawRandomNumbersAsync(room, count) is { } numbers)
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.RandomNumbersDrawn), numbers);
    }

    /// <param name="enter">Receives the player's id, and the visitor with the name of his account.</param>
    /// <param name="refusal">The message for the player's game if he cannot enter.</param>
    /// <param name="roomName">The room to enter. Empty if the room is new or has to be found.</param>
    async Task EnterAsync(Visitor visitor, Func<string, Visitor, Task<RoomUpdate?>> enter,
        string refusal, string roomName = "")
    {
        RoomUpdate? update = null;
        try
        {
            if (!RoomLimits.IsAllowed(visitor)
                || await sessions.FindAccountAsync(visitor.Ticket ?? "") is not { } account)
                refusal = "Please sign in.";
            else
            {
                Context.Items[PlayerIdKey] = account.PlayerId;
                await connections.LeaveOtherRoomsAsync(account.PlayerId, newRoom: roomName);
                update = await enter(account.PlayerId, visitor with { NickName = account.DisplayName ?? "" });
                RememberSeat(update);
            }
        }
        catch when (refusal == SeatLostMessage)
        {
            // The seat may still exist, so the connection is closed. The player's game then reconnects and tries again.
            Context.Abort();
            throw;
        }
        catch
        {
            // The player's game is waiting for an answer.
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.NotEntered), refusal);
            throw;
        }
        if (update == null)
        {
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.NotEntered), refusal);
            return;
        }
        await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.Entered),
            update.Room, update.EnteredActor);
        if (update.ReplacedConnection is { } replaced)
            await connections.SendAsync(replaced, nameof(IRoomListener.Left));
        await connections.SendUpdateAsync(update, exceptConnection: Context.ConnectionId);
    }

    void RememberSeat(RoomUpdate? update)
    {
        if (update == null)
            return;
        Context.Items[RoomNameKey] = update.Room.Name;
        if (update.Room.Find(update.EnteredActor) is { HasRejoined: true })
            Context.Items[HasRejoinedKey] = true;
    }

    async Task ChangeAsync(int changeNumber, Func<Room, int, Room> change)
    {
        if (await rooms.ChangeAsync(Context.ConnectionId, changeNumber, change) is not { } update)
            return;
        await connections.SendUpdateAsync(update);
        await limits.LimitTrafficAsync(GetCallerId(Context), Packed.Record(update.Room).Length);
    }
}
