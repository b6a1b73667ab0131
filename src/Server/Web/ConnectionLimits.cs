/*
 * Caps the open connections in total and per client address. LimitConnections wraps the next
 * connection delegate: it raises both counters, serves or aborts the connection, and lowers them
 * in the finally block, so that an error while serving cannot leak a place. Parallel connections
 * share the counters, which is why they change atomically.
 */
using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Korvu.Server.Web;

public sealed class ConnectionLimits(ServerOptions options)
{
    // Each connection counts as an open file, and the database needs some files as well.
    const int ReservedFileCount = 300;

    /// <summary>
    /// With 1,000 players and 1,024 files, 2,100 connections are wanted but 1,024 - 300 = 724 are
    /// allowed. At least 10 are allowed, however low the file limit is.
    /// </summary>
    readonly int maxConnectionCount =
        Math.Max(Math.Min(2 * options.PlayersAtOnce + 100, GetMaxOpenFiles() - ReservedFileCount), 10);
    readonly ConcurrentDictionary<IPAddress, int> connectionCountsByAddress = [];
    int openConnectionCount;

    public ConnectionDelegate LimitConnections(ConnectionDelegate serve) => async connection =>
    {
        var address = ClientNetwork.GetAddressForLimits((connection.RemoteEndPoint as IPEndPoint)?.Address);
        var totalCount = Interlocked.Increment(ref openConnectionCount);
        var countForAddress = connectionCountsByAddress.AddOrUpdate(address, 1, (_, count) => count + 1);
        try
        {
            // One address gets at most half of all places. Balancers carry many players and are
            // exempt from that, but not from the total.
            if (totalCount <= maxConnectionCount
                && (countForAddress <= Math.Min(options.ConnectionsPerAddress, maxConnectionCount / 2)
                    || options.IsBalancer(address)))
                await serve(connection);
            else
                connection.Abort();
        }
        finally
        {
            Interlocked.Decrement(ref openConnectionCount);
            // Removes the entry only if its count is still 0, so a connection that arrives in
            // between keeps its count. Without removal, the dictionary would grow with each new
            // address.
            if (connectionCountsByAddress.AddOrUpdate(address, 0, (_, count) => count - 1) == 0)
                connectionCountsByAddress.TryRemove(new(address, 0));
        }
    };

    /// <summary>
    /// The fourth word of the line is the soft limit. If it is no number, such as "unlimited", the
    /// files set no bound.
    /// </summary>
    static int GetMaxOpenFiles() => OperatingSystem.IsLinux()
        && File.ReadLines("/proc/self/limits").FirstOrDefault(line => line.StartsWith("Max open files")) is { } line
        && int.TryParse(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)[3], out var fileCount)
            ? fileCount
            : int.MaxValue;
}
