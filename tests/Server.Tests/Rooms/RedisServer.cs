/*
 * Runs a Redis process for a test on a free local port. StartAsync returns once Redis accepts
 * connections, and Kill ends it without a shutdown. Dispose also works after Kill.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Korvu.Server.Tests.Rooms;

public sealed class RedisServer : IDisposable
{
    readonly Process process;

    RedisServer(Process process, string address) => (this.process, Address) = (process, address);

    public string Address { get; }

    public static async Task<RedisServer> StartAsync()
    {
        var port = FindFreePort();
        string[] arguments = ["--port", $"{port}", "--bind", "127.0.0.1", "--save", ""];
        var process = Process.Start(
            new ProcessStartInfo("redis-server", arguments) { RedirectStandardOutput = true })!;
        // The output ends with null when Redis exits early, for example because the port was taken
        // meanwhile.
        while (await process.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.Contains("Ready to accept connections"))
                return new RedisServer(process, $"127.0.0.1:{port}");
        }
        throw new InvalidOperationException("Redis did not start.");
    }

    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        process.Dispose();
    }

    public static int FindFreePort()
    {
        // Port 0 lets the system choose. The listener closes on return, which frees the port for
        // Redis.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
