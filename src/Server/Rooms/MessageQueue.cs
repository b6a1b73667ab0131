using System.Threading.Channels;
using Korvu.Realtime;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Sends messages to one player, in order. Messages wait here if the connection is slow. If too many are waiting, the
/// player is disconnected.
/// </summary>
public sealed class MessageQueue
{
    // More than all messages of a match together.
    const int MaxUnsentBytes = 128 * 1024;

    const int BytesPerMessageWithoutArguments = 200;

    readonly Channel<(string Method, Packed[] Arguments)> messages =
        Channel.CreateUnbounded<(string, Packed[])>(new UnboundedChannelOptions { SingleReader = true });
    readonly HubCallerContext context;
    int unsentBytes;

    public MessageQueue(HubCallerContext context, IClientProxy client)
    {
        this.context = context;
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
        context.Abort();
    }

    /// <summary>Ends the queue after the connection has been closed.</summary>
    public void Close() => messages.Writer.TryComplete();

    static int GetSize(Packed[] arguments) =>
        BytesPerMessageWithoutArguments + arguments.Sum(static argument => argument.Length);

    async Task SendAllAsync(IClientProxy client)
    {
        await foreach (var (method, arguments) in messages.Reader.ReadAllAsync())
        {
            await client.SendCoreAsync(method, arguments);
            Interlocked.Add(ref unsentBytes, -GetSize(arguments));
        }
    }
}
