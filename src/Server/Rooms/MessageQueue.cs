using System.Threading.Channels;
using Korvu.Realtime;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>Sends messages to one player, and disconnects the player if too many are waiting.</summary>
public sealed class MessageQueue
{
    // All messages of a match together must fit, so that nobody is disconnected only for a slow connection.
    const int MaxUnsentBytes = 128 * 1024;

    const int MessageOverheadBytes = 200;

    readonly Channel<(string Method, PackedData[] Arguments)> messages =
        Channel.CreateUnbounded<(string, PackedData[])>(new UnboundedChannelOptions { SingleReader = true });
    readonly HubCallerContext context;
    int unsentBytes;

    public MessageQueue(HubCallerContext context, IClientProxy client)
    {
        this.context = context;
        _ = SendAllAsync(client);
    }

    public bool WasDisconnectedByServer { get; private set; }

    public void Send(string method, PackedData[] arguments)
    {
        if (Interlocked.Add(ref unsentBytes, GetSize(arguments)) <= MaxUnsentBytes)
            messages.Writer.TryWrite((method, arguments));
        else
            Disconnect();
    }

    public void Disconnect()
    {
        WasDisconnectedByServer = true;
        context.Abort();
    }

    /// <summary>Must be called when the connection has ended.</summary>
    public void Close() => messages.Writer.TryComplete();

    static int GetSize(PackedData[] arguments) =>
        MessageOverheadBytes + arguments.Sum(static argument => argument.Length);

    async Task SendAllAsync(IClientProxy client)
    {
        await foreach (var (method, arguments) in messages.Reader.ReadAllAsync())
        {
            await client.SendCoreAsync(method, arguments);
            Interlocked.Add(ref unsentBytes, -GetSize(arguments));
        }
    }
}
