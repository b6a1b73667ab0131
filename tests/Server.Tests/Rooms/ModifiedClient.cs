using Microsoft.AspNetCore.SignalR.Client;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// The client of a cheater. It takes over his seat in a room, and can send any event to any player there.
/// </summary>
public sealed class ModifiedClient : IAsyncDisposable
{
    readonly HubConnection connection;

    ModifiedClient(HubConnection connection) => this.connection = connection;

    public static async Task<ModifiedClient> TakeSeatAsync(string address, Duel.Side side)
    {
        var room = side.Device.Client.Room!;
        var connection = new HubConnectionBuilder().WithUrl(address + RoomEndpoint.Path)
            .AddMessagePackProtocol(format => format.SerializerOptions = RealtimeFormat.Options).Build();
        await connection.StartAsync();
        await connection.InvokeAsync("ReturnAsync",
            new Visitor(side.Player.Connection.Session!.Ticket, "", room.AppVersion), room.Name);
        return new ModifiedClient(connection);
    }

    public Task SendAsync(byte code, object?[] content, params Recipient[] recipients) =>
        connection.InvokeAsync("RaiseAsync", code, content, recipients);

    public Task LeaveAsync() => connection.InvokeAsync("LeaveAsync");

    public ValueTask DisposeAsync() => connection.DisposeAsync();
}
