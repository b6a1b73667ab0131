using System.Diagnostics;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Causes random trouble during a match: the connection breaks for a while, the device crashes, or the player leaves.
/// </summary>
sealed class DeviceTrouble(UnreliableProxy proxy)
{
    readonly Stopwatch stopwatch = new();
    Kind next;
    TimeSpan time;

    enum Kind { None, ConnectionLoss, Crash, Leave }

    /// <summary>Chooses the trouble for the next match, and its time. In three of ten matches there is none.</summary>
    public void Schedule()
    {
        next = Random.Shared.Next(10) switch
        {
            < 3 => Kind.None,
            < 8 => Kind.ConnectionLoss,
            8 => Kind.Crash,
            _ => Kind.Leave,
        };
        // In a quarter of the matches this is 0, so the trouble comes while the players choose their starting hands.
        time = TimeSpan.FromSeconds(Math.Max(0, Random.Shared.NextDouble() * 20 - 5));
        stopwatch.Restart();
    }

    /// <summary>
    /// Causes the scheduled trouble when it is time. Returns true if the player must leave the match.
    /// </summary>
    public bool Update(string room, bool hasMatchStarted)
    {
        if (next == Kind.None || stopwatch.Elapsed < time)
            return false;
        // A player who leaves before the start does not lose, so only the connection may break then.
        if (!hasMatchStarted && next != Kind.ConnectionLoss)
            return false;
        var kind = next;
        next = Kind.None;
        if (kind == Kind.ConnectionLoss)
        {
            proxy.Disconnect();
            _ = Task.Delay(TimeSpan.FromSeconds(1 + Random.Shared.NextDouble() * 19))
                .ContinueWith(_ => proxy.Reconnect());
            return false;
        }
        Console.WriteLine($"abandoned {room}");
        if (kind == Kind.Leave)
            return true;
        Process.GetCurrentProcess().Kill();
        return false;
    }
}
