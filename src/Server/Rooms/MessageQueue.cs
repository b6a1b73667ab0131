using System.Threading.Channels;
using Korvu.Realtime;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// The messages that wait to be sent to one player, in order. The senders do not wait for a slow connection. If too
/// many messages are waiting, the player is disconnected.
/// </summary>
public sealed class MessageQueue
{
    // All messages of a match together are much smaller.
    const int MaxUnsentBytes = 128 * 1024;

    // The memory that a message needs in addition to its arguments, in bytes.
    const int MessageOverhead = 200;

    readonly Channel<(string Method, Packed[] Arguments)> messages =
        Channel.CreateUnbounded<(string, Packed[])>(new UnboundedChannelOptions { SingleReader = true });
    readonly HubCallerContext player;
    int unsentBytes;

    public MessageQueue(HubCallerContext player, IClientProxy client)
    {
        this.player = player;
        _ = SendAllAsync(client);
    }

    public bool WasDisconnectedByServer { get; private set; }

    public void Send(string method, Packed[] arguments)
    {
        if (Interlocked.Add(ref unsentBytes, GetSize(arguments)) <= MaxUnsentBytes)
            messages.Writer.TryWrite((method, arguments));
        else
            Disconnect();
    }

    public void Disconnect()
    {
        WasDisconnectedByServer = true;
        player.Abort();
    }

    public void Close() => messages.Writer.TryComplete();

    static int GetSize(Packed[] arguments) => MessageOverhead + arguments.Sum(static argument => argument.Length);

    async Task SendAllAsync(IClientProxy client)
    {
        await foreach (var (method, arguments) in messages.Reader.ReadAllAsync())
        {
            await client.SendCoreAsync(method, arguments);
            Interlocked.Add(ref unsentBytes, -GetSize(arguments));
        }
    }
}
