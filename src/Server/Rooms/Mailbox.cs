using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// What is on its way to one player, in order. Nobody waits for him to read it: whoever leaves too much unread is disconnected.
/// </summary>
public sealed class Mailbox
{
    // Minutes of a match.
    const int MostUnread = 256;

    readonly Channel<(string Method, object?[] Arguments)> letters =
        Channel.CreateBounded<(string, object?[])>(new BoundedChannelOptions(MostUnread) { SingleReader = true });
    readonly HubCallerContext player;

    public Mailbox(HubCallerContext player, IClientProxy line)
    {
        this.player = player;
        _ = DeliverAsync(line);
    }

    /// <summary>He was disconnected for what he left unread.</summary>
    public bool HasOverflowed { get; private set; }

    public void Send(string method, params object?[] arguments)
    {
        if (letters.Writer.TryWrite((method, arguments)))
            return;
        HasOverflowed = true;
        player.Abort();
    }

    public void Close() => letters.Writer.TryComplete();

    async Task DeliverAsync(IClientProxy line)
    {
        await foreach (var (method, arguments) in letters.Reader.ReadAllAsync())
            await line.SendCoreAsync(method, arguments);
    }
}
