using System.Diagnostics;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks.Soak;

/// <summary>Breaks the connection, crashes, or lets the player leave at a random moment of a match.</summary>
sealed class DeviceTrouble(UnreliableProxy proxy)
{
    readonly Stopwatch stopwatch = new();
    Trouble scheduledTrouble;
    TimeSpan delay;

    enum Trouble { None, ConnectionLoss, Crash, Leave }

    public void Schedule()
    {
        scheduledTrouble = Random.Shared.Next(10) switch
        {
            < 3 => Trouble.None,
            < 8 => Trouble.ConnectionLoss,
            8 => Trouble.Crash,
            _ => Trouble.Leave,
        };
        // A quarter of the delays are 0, so that some connections break before the match starts.
        delay = TimeSpan.FromSeconds(Math.Max(0, Random.Shared.NextDouble() * 20 - 5));
        stopwatch.Restart();
    }

    /// <summary>Returns true if the player must leave the match.</summary>
    public bool Update(string room, bool hasMatchStarted)
    {
        if (scheduledTrouble == Trouble.None || stopwatch.Elapsed < delay)
            return false;
        // If a player leaves or crashes before the match starts, there is no result to check. So wait for the start.
        if (!hasMatchStarted && scheduledTrouble != Trouble.ConnectionLoss)
            return false;
        var trouble = scheduledTrouble;
        scheduledTrouble = Trouble.None;
        if (trouble == Trouble.ConnectionLoss)
        {
            proxy.BlockConnections();
            _ = Task.Delay(TimeSpan.FromSeconds(1 + Random.Shared.NextDouble() * 19))
                .ContinueWith(_ => proxy.AllowConnections());
            return false;
        }
        Console.WriteLine($"abandoned {room}");
        if (trouble == Trouble.Leave)
            return true;
        Process.GetCurrentProcess().Kill();
        return false;
    }
}
