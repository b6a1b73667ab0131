using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Korvu.Server.Web;

/// <summary>
/// Limits the number of connections, in total and per address. Additional connections are closed immediately.
/// </summary>
public sealed class ConnectionLimits(ServerOptions options)
{
    // The system counts each connection as an open file. This number of files is left for the database and the program.
    const int ReservedFiles = 300;

    readonly int maxTotal = Math.Max(Math.Min(2 * options.PlayersAtOnce + 100, GetMaxOpenFiles() - ReservedFiles), 10);
    readonly ConcurrentDictionary<IPAddress, int> countsByAddress = [];
    int totalCount;

    public ConnectionDelegate LimitConnections(ConnectionDelegate serve) => async connection =>
    {
        var address = ClientNetwork.GetNetworkAddress((connection.RemoteEndPoint as IPEndPoint)?.Address);
        var total = Interlocked.Increment(ref totalCount);
        var addressCount = countsByAddress.AddOrUpdate(address, 1, (_, count) => count + 1);
        try
        {
            if (total <= maxTotal
                && (addressCount <= Math.Min(options.ConnectionsPerAddress, maxTotal / 2)
                    || options.IsBalancer(address)))
                await serve(connection);
            else
                connection.Abort();
        }
        finally
        {
            Interlocked.Decrement(ref totalCount);
            if (countsByAddress.AddOrUpdate(address, 0, (_, count) => count - 1) == 0)
                countsByAddress.TryRemove(new(address, 0));
        }
    };

    static int GetMaxOpenFiles() => OperatingSystem.IsLinux()
        && File.ReadLines("/proc/self/limits").FirstOrDefault(line => line.StartsWith("Max open files")) is { } line
        && int.TryParse(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)[3], out var files)
            ? files
            : int.MaxValue;
}
