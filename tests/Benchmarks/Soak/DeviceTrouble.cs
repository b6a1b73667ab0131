using System.Diagnostics;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Causes random trouble during a match: the connection breaks for a while, the device crashes, or the player leaves.
/// </summary>
sealed class DeviceTrouble(UnreliableProxy proxy)
{
    readonly Stopwatch stopwatch = new();
    Trouble scheduledTrouble;
    TimeSpan delay;

    enum Trouble { None, ConnectionLoss, Crash, Leave }

    /// <summary>Chooses the trouble for a new match. Three of ten matches have none.</summary>
    public void Schedule()
    {
        scheduledTrouble = Random.Shared.Next(10) switch
        {
            < 3 => Trouble.None,
            < 8 => Trouble.ConnectionLoss,
            8 => Trouble.Crash,
            _ => Trouble.Leave,
        };
        // A quarter of the delays are 0, so that connections also break while the players choose their starting hands.
        delay = TimeSpan.FromSeconds(Math.Max(0, Random.Shared.NextDouble() * 20 - 5));
        stopwatch.Restart();
    }

    /// <summary>Causes the chosen trouble after its delay. Returns true if the player must leave the match.</summary>
    public bool Update(string room, bool hasMatchStarted)
    {
        if (scheduledTrouble == Trouble.None || stopwatch.Elapsed < delay)
            return false;
        // Until the match starts, only the connection may break: a player who leaves before the start does not lose.
        if (!hasMatchStarted && scheduledTrouble != Trouble.ConnectionLoss)
            return false;
        var trouble = scheduledTrouble;
        scheduledTrouble = Trouble.None;
        if (trouble == Trouble.ConnectionLoss)
        {
            proxy.Disconnect();
            _ = Task.Delay(TimeSpan.FromSeconds(1 + Random.Shared.NextDouble() * 19))
                .ContinueWith(_ => proxy.Reconnect());
            return false;
        }
        Console.WriteLine($"abandoned {room}");
        if (trouble == Trouble.Leave)
            return true;
        Process.GetCurrentProcess().Kill();
        return false;
    }
}
