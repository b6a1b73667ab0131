namespace Varnkit;

/// <summary>
/// The random numbers of a match (PCG-XSH-RR). The algorithm is implemented here, because every copy must draw the same
/// numbers on every machine and with every version of .NET.
/// </summary>
public class MatchRandom(int seed)
{
    const ulong Multiplier = 6364136223846793005;
    const ulong Increment = 1442695040888963407;

    /// <summary>The state of the generator. It must be the same on all copies of a match.</summary>
    public ulong State { get; private set; } = Start((uint)seed);

    /// <summary>Restarts the generator with the random numbers of a turn.</summary>
    public void Reseed(int seed, int turn) => State = Start((uint)seed | (ulong)(uint)turn << 32);

    /// <summary>Returns a number from 0 to <paramref name="max"/> - 1.</summary>
    public int Next(int max)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(max);
        return (int)((ulong)NextBits() * (uint)max >> 32);
    }

    public void Shuffle<T>(List<T> items)
    {
        for (var left = items.Count; left > 1; left--)
        {
            var chosen = Next(left);
            (items[left - 1], items[chosen]) = (items[chosen], items[left - 1]);
        }
    }

    uint NextBits()
    {
        var state = State;
        State = state * Multiplier + Increment;
        return uint.RotateRight((uint)((state >> 18 ^ state) >> 27), (int)(state >> 59));
    }

    static ulong Start(ulong seed) => (seed + Increment) * Multiplier + Increment;
}
