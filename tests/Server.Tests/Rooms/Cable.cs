using System.Net;
using System.Net.Sockets;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Stands between a client and the server, to be pulled out.</summary>
public sealed class Cable : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<Socket> sockets = [];
    readonly int serverPort;
    readonly TaskCompletionSource unclogged = new();
    bool isOut;
    bool isClogged;

    public Cable(string serverAddress)
    {
        serverPort = new Uri(serverAddress).Port;
        listener.Start();
        _ = AcceptAsync();
    }

    public string Address => $"http://{listener.LocalEndpoint}";

    /// <summary>Breaks every connection without a farewell, and lets no new one through.</summary>
    public void PullOut()
    {
        lock (sockets)
        {
            isOut = true;
            foreach (var socket in sockets)
                socket.Close(0);
            sockets.Clear();
        }
    }

    public void PlugIn() => isOut = false;

    /// <summary>Lets nothing through any more, without breaking a connection.</summary>
    public void Clog() => isClogged = true;

    public void Dispose()
    {
        PullOut();
        listener.Dispose();
    }

    async Task AcceptAsync()
    {
        while (true)
        {
            var near = await listener.AcceptSocketAsync();
            var far = new Socket(SocketType.Stream, ProtocolType.Tcp);
            try
            {
                await far.ConnectAsync(IPAddress.Loopback, serverPort);
            }
            catch (SocketException)
            {
                // The server is away for a moment, and whoever knocks hears just that.
                near.Close(0);
                continue;
            }
            lock (sockets)
            {
                sockets.AddRange([near, far]);
                if (isOut)
                {
                    near.Close(0);
                    far.Close(0);
                }
            }
            _ = CopyAsync(near, far);
            _ = CopyAsync(far, near);
        }
    }

    async Task CopyAsync(Socket from, Socket to)
    {
        var buffer = new byte[8192];
        try
        {
            while (await from.ReceiveAsync(buffer) is > 0 and var count)
            {
                if (isClogged)
                    await unclogged.Task;
                await to.SendAsync(buffer.AsMemory(0, count));
            }
            to.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (error is IOException or SocketException or ObjectDisposedException)
        {
            // Pulled out, or one side is gone without a farewell, which the other one has to notice.
            to.Close(0);
        }
    }
}
