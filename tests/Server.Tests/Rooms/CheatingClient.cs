using Microsoft.AspNetCore.SignalR.Client;

namespace Korvu.Server.Tests.Rooms;

/// <summary>A client that can send any event to any player in its room.</summary>
public sealed class CheatingClient : IAsyncDisposable
{
    readonly HubConnection connection;

    CheatingClient(HubConnection connection) => this.connection = connection;

    public static async Task<CheatingClient> TakeOverSeatAsync(string serverAddress, PlayerPair.Side side)
    {
        var room = side.Device.Client.Room!;
        var connection = new HubConnectionBuilder().WithUrl(serverAddress + RoomEndpoint.Path)
            .AddMessagePackProtocol(options => options.SerializerOptions = RealtimeFormat.Options).Build();
        await connection.StartAsync();
        await connection.InvokeAsync("ReturnAsync",
            new PlayerIdentity(side.Player.Connection.Session!.Ticket, NickName: "", room.AppVersion), room.Name);
        return new CheatingClient(connection);
    }

    public Task SendAsync(byte code, object?[] content, params Recipient[] recipients) =>
        connection.InvokeAsync("RaiseAsync", code, content, recipients);

    public Task LeaveAsync() => connection.InvokeAsync("LeaveAsync");

    public ValueTask DisposeAsync() => connection.DisposeAsync();
}
