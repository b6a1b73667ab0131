/*
 * Relays TCP traffic between loopback clients and a server, so that a test can cut or freeze it.
 * The constructor starts one accept loop, which opens a server socket for each client and runs
 * ForwardAsync once per direction. The control methods reach those running copies only through the
 * two flags and the shared socket list.
 */
using System.Net;
using System.Net.Sockets;

namespace Korvu.Server.Tests.Rooms;

public sealed class UnreliableProxy : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<Socket> sockets = [];
    readonly int serverPort;
    /// <summary>
    /// Nothing completes this source, so a copy that awaits it stays suspended while its sockets
    /// remain open.
    /// </summary>
    readonly TaskCompletionSource neverCompleted = new();
    bool refusesConnections;
    bool isStalled;

    public UnreliableProxy(string serverAddress)
    {
        serverPort = new Uri(serverAddress).Port;
        listener.Start();
        _ = Task.Run(AcceptAsync);
    }

    public string Address => $"http://{listener.LocalEndpoint}";

    /// <summary>Breaks all connections and allows no new ones.</summary>
    public void BlockConnections()
    {
        lock (sockets)
        {
            refusesConnections = true;
            foreach (var socket in sockets)
                socket.Close(0);
            sockets.Clear();
        }
    }

    public void AllowConnections() => refusesConnections = false;

    /// <summary>Keeps the connections open, but forwards no more data.</summary>
    public void Stall() => isStalled = true;

    public void Dispose()
    {
        BlockConnections();
        listener.Dispose();
    }

    async Task AcceptAsync()
    {
        while (true)
        {
            var client = await listener.AcceptSocketAsync();
            var server = new Socket(SocketType.Stream, ProtocolType.Tcp);
            try
            {
                await server.ConnectAsync(IPAddress.Loopback, serverPort);
            }
            catch (SocketException)
            {
                client.Close(0);
                continue;
            }
            lock (sockets)
            {
                // Adding and checking happen under the lock that BlockConnections takes. A new
                // pair is therefore either in the list when that method closes everything, or sees
                // the flag here.
                sockets.AddRange([client, server]);
                if (refusesConnections)
                {
                    client.Close(0);
                    server.Close(0);
                }
            }
            _ = ForwardAsync(client, server);
            _ = ForwardAsync(server, client);
        }
    }

    async Task ForwardAsync(Socket from, Socket to)
    {
        var buffer = new byte[8192];
        try
        {
            while (await from.ReceiveAsync(buffer) is > 0 and var byteCount)
            {
                if (isStalled)
                    await neverCompleted.Task;
                await to.SendAsync(buffer.AsMemory(0, byteCount));
            }
            // Receiving zero bytes means that the sender has finished. Only the sending half is
            // shut down, so the opposite copy can still deliver an answer.
            to.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (error is IOException or SocketException or ObjectDisposedException)
        {
            to.Close(0);
        }
    }
}
