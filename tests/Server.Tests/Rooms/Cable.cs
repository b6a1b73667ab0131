using System.Net;
using System.Net.Sockets;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Stands between a client and the server, to be pulled out.</summary>
public sealed class Cable : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<Socket> sockets = [];
    readonly int serverPort;
    bool isOut;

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
            await far.ConnectAsync(IPAddress.Loopback, serverPort);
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

    static async Task CopyAsync(Socket from, Socket to)
    {
        try
        {
            await new NetworkStream(from).CopyToAsync(new NetworkStream(to));
            to.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (error is IOException or SocketException or ObjectDisposedException)
        {
            // Pulled out, or one side has hung up.
        }
    }
}
