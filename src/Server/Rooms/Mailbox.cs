using System.Threading.Channels;
using Korvu.Realtime;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// What is on its way to one player, in order. Nobody waits for him to read it: whoever leaves too much unread is
/// disconnected.
/// </summary>
public sealed class Mailbox
{
    // Bytes, many times what is said in a whole match.
    const int MostUnread = 128 * 1024;

    // What a letter takes beside its words.
    const int Envelope = 200;

    readonly Channel<(string Method, Packed[] Arguments)> letters =
        Channel.CreateUnbounded<(string, Packed[])>(new UnboundedChannelOptions { SingleReader = true });
    readonly HubCallerContext player;
    int unread;

    public Mailbox(HubCallerContext player, IClientProxy line)
    {
        this.player = player;
        _ = DeliverAsync(line);
    }

    /// <summary>The server has ended the connection, not the player.</summary>
    public bool WasHungUpOn { get; private set; }

    public void Send(string method, Packed[] arguments)
    {
        if (Interlocked.Add(ref unread, Weigh(arguments)) <= MostUnread)
            letters.Writer.TryWrite((method, arguments));
        else
            HangUp();
    }

    public void HangUp()
    {
        WasHungUpOn = true;
        player.Abort();
    }

    public void Close() => letters.Writer.TryComplete();

    static int Weigh(Packed[] arguments) => Envelope + arguments.Sum(static argument => argument.Length);

    async Task DeliverAsync(IClientProxy line)
    {
        await foreach (var (method, arguments) in letters.Reader.ReadAllAsync())
        {
            await line.SendCoreAsync(method, arguments);
            Interlocked.Add(ref unread, -Weigh(arguments));
        }
    }
}
