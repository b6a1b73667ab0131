using Microsoft.AspNetCore.SignalR.Client;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// A changed game that takes its player's seat over, and says whatever it likes to whomever it likes.
/// </summary>
public sealed class Forger : IAsyncDisposable
{
    readonly HubConnection line;

    Forger(HubConnection line) => this.line = line;

    public static async Task<Forger> SitDownAsync(string address, Duel.Side side)
    {
        var room = side.Guest.Client.Room!;
        var line = new HubConnectionBuilder().WithUrl(address + RoomEndpoint.Path)
            .AddMessagePackProtocol(format => format.SerializerOptions = RealtimeFormat.Options).Build();
        await line.StartAsync();
        await line.InvokeAsync("ReturnAsync",
            new Visitor(side.Player.Connection.Session!.Ticket, "", room.AppVersion), room.Name);
        return new Forger(line);
    }

    /// <summary>Tells an event to a member in that place, or to nobody.</summary>
    public Task SayAsync(byte code, object?[] content, params Recipient[] recipients) =>
        line.InvokeAsync("RaiseAsync", code, content, recipients);

    public Task LeaveAsync() => line.InvokeAsync("LeaveAsync");

    public ValueTask DisposeAsync() => line.DisposeAsync();
}
