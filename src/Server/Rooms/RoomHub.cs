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
    RoomStore rooms, Reception reception, Watch watch, Sessions sessions, RateLimits limits,
    Judge judge) : Hub, IRoomService
{
    const string NoSeat = "The seat is gone.";
    const string Caller = "playerId";
    const string LastSearch = "lastSearch";
    const string Seat = "seat";
    const string IsBack = "isBack";

    /// <summary>The player's id, or the connection's id before he has signed in.</summary>
    public static string CallerOf(HubCallerContext context) => (string?)context.Items[Caller] ?? context.ConnectionId;

    public override Task OnConnectedAsync() => reception.ArriveAsync(Context);

    // A client that sent nothing for too long has already had time to come back. Any other exception is a fault, such
    // as half a message from a broken socket.
    public override Task OnDisconnectedAsync(Exception? exception)
    {
        watch.Forget(Context.ConnectionId);
        return reception.DepartAsync(Context.ConnectionId,
            byFault: exception is not (null or OperationCanceledException));
    }

    /// <summary>The game calls this regularly, also to check that the server is there.</summary>
    public int CountPlayers()
    {
        watch.Hear(Context.ConnectionId);
        return reception.PlayersOnMaster;
    }

    public async Task IntroduceAsync(string ticket)
    {
        if (await sessions.FindPlayerAsync(ticket) is { } playerId)
            await rooms.IntroduceAsync(Context.ConnectionId, playerId);
    }

    public Task CreateAsync(Visitor visitor, EnterRoomParams request) =>
        EnterAsync(visitor, async (playerId, visitor) =>
        {
            if (!RoomLimits.Allow(request))
                return null;
            var name = request.Name.Length > 0 ? request.Name : Guid.NewGuid().ToString();
            var search = Context.Items.Remove(LastSearch, out var last) && last is (string lobby, LobbyFilter filter)
                && lobby == request.Lobby ? filter : null;
            return await rooms.CreateAsync(Context.ConnectionId, playerId, visitor,
                request with { Name = name }, search);
        }, "The room cannot be created.");

    public Task JoinAsync(Visitor visitor, string name) => EnterAsync(visitor, (playerId, visitor) =>
        rooms.EnterAsync(Context.ConnectionId, playerId, visitor, name), "The room is full, closed or gone.", name);

    public Task ReturnAsync(Visitor visitor, string name) => EnterAsync(visitor, (playerId, visitor) =>
        rooms.ReturnAsync(Context.ConnectionId, playerId, visitor, name), NoSeat, name);

    public Task JoinRandomAsync(Visitor visitor, JoinRandomRoomParams request) =>
        EnterAsync(visitor, async (playerId, visitor) =>
        {
            if (LobbyFilter.Parse(request.Filter) is not { } filter)
                return null;
            Context.Items[LastSearch] = (request.Lobby, filter);
            return await rooms.FindAsync(Context.ConnectionId, playerId, visitor, request.Lobby, filter);
        }, "No match found.");

    public async Task LeaveAsync()
    {
        try
        {
            await reception.TellAsync(await rooms.LeaveAsync(Context.ConnectionId));
        }
        catch
        {
            // Without an answer, the player's game would wait forever. Closing the connection removes him from the room
            // too.
            Context.Abort();
            throw;
        }
        await reception.SendAsync(Context.ConnectionId, nameof(IRoomListener.Left));
    }

    public Task ChangeAsync(int place, RoomChange change) => ChangeAsync(place, (room, _) => room.Change(change));

    public Task AddObjectAsync(int place, string template, object?[] data) =>
        ChangeAsync(place, (room, actor) => template is null || data is null ? room
            : room.AddObject(actor, template, data));

    public Task RemoveObjectAsync(int place, int viewId) =>
        ChangeAsync(place, (room, actor) => room.RemoveObject(actor, viewId));

    public async Task LookAsync(long version)
    {
        if (await rooms.FindRoomAsync(Context.ConnectionId) is not { } room)
        {
            await reception.SendAsync(Context.ConnectionId, nameof(IRoomListener.NotEntered), NoSeat);
            return;
        }
        if (room.Version > version)
            await reception.SendAsync(Context.ConnectionId, nameof(IRoomListener.RoomChanged), room);
        if (Array.Find(room.Players, player => player.UserId != (string?)Context.Items[Caller]) is { } other
            && await judge.IsLateAsync(room, other) is var isLate && isLate != other.KeepsWaiting)
            await reception.TellAsync(await rooms.NoteDelayAsync(Context.ConnectionId, other.ActorNumber, isLate));
    }

    public async Task RaiseAsync(byte code, Packed content, Recipient[] recipients)
    {
        ArgumentNullException.ThrowIfNull(recipients);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(content.Length, RoomEndpoint.MaxEventSize);
        var members = await rooms.FindMembersAsync(Context.ConnectionId);
        if (members.FirstOrDefault(member => member.Connection == Context.ConnectionId) is not { } sender
            || Context.Items[Seat] is not string name)
            return;
        var playerId = (string)Context.Items[Caller]!;
        // Only a player who has returned to his seat may have lost the earlier events.
        if (code == RealtimeClient.HistoryLost)
        {
            if (!Context.Items.Remove(IsBack))
                return;
            await judge.ForgetAsync(name, playerId, sender.Actor);
        }
        foreach (var member in members)
        {
            if (recipients.FirstOrDefault(recipient => recipient.Actor == member.Actor) is not { Actor: > 0 } recipient)
                continue;
            var heard = code < RealtimeClient.HistoryLost
                ? await judge.CheckAsync(name, playerId, sender, member, recipient.Place, code, content)
                : (code, content);
            if (heard == null)
            {
                await LeaveAsync();
                return;
            }
            await reception.SendAsync(member.Connection, nameof(IRoomListener.EventReceived),
                new EventData(heard.Value.Code, heard.Value.Content, sender.Actor, recipient.Place));
        }
        var others = members.Count(member => member != sender
            && recipients.Any(recipient => recipient.Actor == member.Actor));
        await limits.LimitTrafficAsync(CallerOf(Context), others * content.Length);
    }

    public async Task DrawRandomNumbersAsync(int count)
    {
        var members = await rooms.FindMembersAsync(Context.ConnectionId);
        if (members.Any(member => member.IsMaster && member.Connection == Context.ConnectionId)
            && await rooms.FindRoomAsync(Context.ConnectionId) is { } room
            && await judge.DrawRandomNumbersAsync(room, count) is { } numbers)
            await reception.SendAsync(Context.ConnectionId, nameof(IRoomListener.RandomNumbersDrawn), numbers);
    }

    async Task EnterAsync(Visitor visitor, Func<string, Visitor, Task<RoomNews?>> enter,
        string refusal, string? name = null)
    {
        RoomNews? news = null;
        try
        {
            if (!RoomLimits.Allow(visitor) || await sessions.FindAccountAsync(visitor.Ticket ?? "") is not { } account)
                refusal = "Please sign in.";
            else
            {
                Context.Items[Caller] = account.PlayerId;
                await reception.GiveUpSeatsAsync(account.PlayerId, butNotIn: name);
                news = await enter(account.PlayerId, visitor with { NickName = account.DisplayName ?? "" });
                Sit(news);
            }
        }
        catch when (refusal == NoSeat)
        {
            // The seat may still exist. A player whose connection is closed comes back and asks again.
            Context.Abort();
            throw;
        }
        catch
        {
            // The player's game waits for an answer, so it gets one in any case.
            await reception.SendAsync(Context.ConnectionId, nameof(IRoomListener.NotEntered), refusal);
            throw;
        }
        await (news == null
            ? reception.SendAsync(Context.ConnectionId, nameof(IRoomListener.NotEntered), refusal)
            : reception.SendAsync(Context.ConnectionId, nameof(IRoomListener.Entered), news.Room, news.Actor));
        if (news?.Replaced is { } replaced)
            await reception.SendAsync(replaced, nameof(IRoomListener.Left));
        await reception.TellAsync(news, except: Context.ConnectionId);
    }

    void Sit(RoomNews? news)
    {
        if (news == null)
            return;
        Context.Items[Seat] = news.Room.Name;
        if (news.Room.Find(news.Actor) is { HasRejoined: true })
            Context.Items[IsBack] = true;
    }

    async Task ChangeAsync(int place, Func<Room, int, Room> change)
    {
        if (await rooms.ChangeAsync(Context.ConnectionId, place, change) is not { } news)
            return;
        await reception.TellAsync(news);
        await limits.LimitTrafficAsync(CallerOf(Context), Packed.Record(news.Room).Length);
    }
}
