using Korvu.Realtime;
using Korvu.Server.Accounts;
using Korvu.Server.Matches;
using Korvu.Server.Web;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// One player's connection to the rooms. Anybody may connect, but only signed-in players may enter a room. The server
/// identifies a player by his connection and never by what his messages say.
/// </summary>
public sealed class RoomHub(
    RoomStore rooms, RoomConnections connections, SilenceDetector silenceDetector, Sessions sessions, RateLimits limits,
    EventValidator eventValidator) : Hub, IRoomService
{
    const string SeatLostMessage = "The seat is gone.";

    // The keys of the values that are stored for a connection.
    const string PlayerIdKey = "playerId";
    const string LastSearchKey = "lastSearch";
    const string RoomNameKey = "seat";
    const string HasRejoinedKey = "isBack";

    /// <summary>The player's id, or the connection's id before he has signed in.</summary>
    public static string GetCallerId(HubCallerContext context) =>
        (string?)context.Items[PlayerIdKey] ?? context.ConnectionId;

    public override Task OnConnectedAsync() => connections.AddAsync(Context);

    // A player keeps his seat if an error has broken the connection. He loses it if he has disconnected himself, or if
    // his client has been silent until the timeout, which ends with an OperationCanceledException.
    public override Task OnDisconnectedAsync(Exception? exception)
    {
        silenceDetector.Remove(Context.ConnectionId);
        return connections.RemoveAsync(Context.ConnectionId,
            keepsSeat: exception is not (null or OperationCanceledException));
    }

    /// <summary>
    /// Returns how many players are not in a room. The game calls this all the time, which also shows that both sides
    /// still respond.
    /// </summary>
    public int CountPlayers()
    {
        silenceDetector.RecordActivity(Context.ConnectionId);
        return connections.PlayersOnMaster;
    }

    public async Task IntroduceAsync(string ticket)
    {
        if (await sessions.FindPlayerAsync(ticket) is { } playerId)
            await rooms.SetPlayerAsync(Context.ConnectionId, playerId);
    }

    public Task CreateAsync(Visitor visitor, EnterRoomParams request) =>
        EnterAsync(visitor, async (playerId, visitor) =>
        {
            if (!RoomLimits.IsAllowed(request))
                return null;
            var name = request.Name.Length > 0 ? request.Name : Guid.NewGuid().ToString();
            // A player who creates a room after a search in the same lobby still wants to meet a stranger.
            var lastFilter = Context.Items.Remove(LastSearchKey, out var search)
                && search is (string lobby, LobbyFilter filter) && lobby == request.Lobby ? filter : null;
            return await rooms.CreateAsync(Context.ConnectionId, playerId, visitor,
                request with { Name = name }, lastFilter);
        }, "The room cannot be created.");

    public Task JoinAsync(Visitor visitor, string name) => EnterAsync(visitor, (playerId, visitor) =>
        rooms.EnterAsync(Context.ConnectionId, playerId, visitor, name), "The room is full, closed or gone.", name);

    public Task ReturnAsync(Visitor visitor, string name) => EnterAsync(visitor, (playerId, visitor) =>
        rooms.RejoinAsync(Context.ConnectionId, playerId, visitor, name), SeatLostMessage, name);

    public Task JoinRandomAsync(Visitor visitor, JoinRandomRoomParams request) =>
        EnterAsync(visitor, async (playerId, visitor) =>
        {
            if (LobbyFilter.Parse(request.Filter) is not { } filter)
                return null;
            Context.Items[LastSearchKey] = (request.Lobby, filter);
            return await rooms.FindAsync(Context.ConnectionId, playerId, visitor, request.Lobby, filter);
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

    public Task ChangeAsync(int place, RoomChange change) => ChangeAsync(place, (room, _) => room.Change(change));

    public Task AddObjectAsync(int place, string template, object?[] data) =>
        ChangeAsync(place, (room, actor) => template is null || data is null ? room
            : room.AddObject(actor, template, data));

    public Task RemoveObjectAsync(int place, int viewId) =>
        ChangeAsync(place, (room, actor) => room.RemoveObject(actor, viewId));

    /// <summary>Sends the room to the player if it has changed since this version.</summary>
    public async Task LookAsync(long version)
    {
        if (await rooms.FindRoomAsync(Context.ConnectionId) is not { } room)
        {
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.NotEntered), SeatLostMessage);
            return;
        }
        if (room.Version > version)
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.RoomChanged), room);
        if (Array.Find(room.Players, player => player.UserId != (string?)Context.Items[PlayerIdKey]) is { } other
            && await eventValidator.IsLateAsync(room, other) is var isLate && isLate != other.KeepsWaiting)
            await connections.SendUpdateAsync(
                await rooms.SetKeepsWaitingAsync(Context.ConnectionId, other.ActorNumber, isLate));
    }

    public async Task RaiseAsync(byte code, Packed content, Recipient[] recipients)
    {
        ArgumentNullException.ThrowIfNull(recipients);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(content.Length, RoomEndpoint.MaxEventSize);
        var members = await rooms.FindMembersAsync(Context.ConnectionId);
        if (members.FirstOrDefault(member => member.Connection == Context.ConnectionId) is not { } sender
            || Context.Items[RoomNameKey] is not string name)
            return;
        var playerId = (string)Context.Items[PlayerIdKey]!;
        // The player's device numbers its events from 0 again, because it has lost the earlier ones. This can only
        // happen to a player who has just returned to his seat.
        if (code == RealtimeClient.HistoryLost)
        {
            if (!Context.Items.Remove(HasRejoinedKey))
                return;
            await eventValidator.ForfeitAsync(name, playerId, sender.Actor);
        }
        foreach (var member in members)
        {
            if (recipients.FirstOrDefault(recipient => recipient.Actor == member.Actor) is not { Actor: > 0 } recipient)
                continue;
            var checkedEvent = code < RealtimeClient.HistoryLost
                ? await eventValidator.CheckAsync(name, playerId, sender, member, recipient.Place, code, content)
                : (code, content);
            if (checkedEvent is not var (checkedCode, checkedContent))
            {
                await LeaveAsync();
                return;
            }
            await connections.SendAsync(member.Connection, nameof(IRoomListener.EventReceived),
                new EventData(checkedCode, checkedContent, sender.Actor, recipient.Place));
        }
        var receiverCount = members.Count(member => member != sender
            && recipients.Any(recipient => recipient.Actor == member.Actor));
        await limits.LimitTrafficAsync(GetCallerId(Context), receiverCount * content.Length);
    }

    public async Task DrawRandomNumbersAsync(int count)
    {
        var members = await rooms.FindMembersAsync(Context.ConnectionId);
        if (members.Any(member => member.IsMaster && member.Connection == Context.ConnectionId)
            && await rooms.FindRoomAsync(Context.ConnectionId) is { } room
            && await eventValidator.DrawRandomNumbersAsync(room, count) is { } numbers)
            await connections.SendAsync(Context.ConnectionId, nameof(IRoomListener.RandomNumbersDrawn), numbers);
    }

    /// <param name="enter">Receives the player's id, and the visitor with his real name.</param>
    /// <param name="refusal">The reason that the player's game gets if he cannot enter.</param>
    /// <param name="roomName">The room that he wants to enter, if it already exists.</param>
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
            // The seat may still exist. If the connection is closed, the player's game reconnects and tries again.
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

    async Task ChangeAsync(int place, Func<Room, int, Room> change)
    {
        if (await rooms.ChangeAsync(Context.ConnectionId, place, change) is not { } update)
            return;
        await connections.SendUpdateAsync(update);
        await limits.LimitTrafficAsync(GetCallerId(Context), Packed.Record(update.Room).Length);
    }
}
