using System.Diagnostics;
using Korvu.Server.Tests.Rooms;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// What happens to a device in the middle of a match: its connection breaks for a while, the device dies, or its player
/// leaves.
/// </summary>
sealed class Trouble(UnreliableProxy proxy)
{
    readonly Stopwatch clock = new();
    Kind kind;
    TimeSpan due;

    enum Kind { None, Cut, Death, Farewell }

    /// <summary>Chooses what will happen in the next match. Usually the connection breaks.</summary>
    public void Prepare()
    {
        kind = Random.Shared.Next(10) switch { < 3 => Kind.None, < 8 => Kind.Cut, 8 => Kind.Death, _ => Kind.Farewell };
        // This often happens while both players choose their starting hands.
        due = TimeSpan.FromSeconds(Math.Max(0, Random.Shared.NextDouble() * 20 - 5));
        clock.Restart();
    }

    /// <summary>Causes the trouble when its time has come. Returns true if the player is to leave the match.</summary>
    public bool Strikes(string room, bool hasStarted)
    {
        // A player who leaves before the match begins loses nothing. Connections can break at any time.
        if (kind == Kind.None || clock.Elapsed < due || (!hasStarted && kind != Kind.Cut))
            return false;
        var striking = kind;
        kind = Kind.None;
        switch (striking)
        {
            case Kind.Cut:
                proxy.Disconnect();
                _ = Task.Delay(TimeSpan.FromSeconds(1 + Random.Shared.NextDouble() * 19))
                    .ContinueWith(_ => proxy.Reconnect());
                return false;
            case Kind.Death:
                Console.WriteLine($"lost {room}");
                Process.GetCurrentProcess().Kill();
                return false;
            default:
                Console.WriteLine($"lost {room}");
                return true;
        }
    }
}
