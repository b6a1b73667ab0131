namespace Varnkit;

/// <summary>
/// The random numbers of a match (PCG-XSH-RR). The algorithm is written here, since every copy must draw the same
/// numbers on every machine and with every version of .NET.
/// </summary>
public class MatchRandom(int seed)
{
    const ulong Multiplier = 6364136223846793005;
    const ulong Increment = 1442695040888963407;

    /// <summary>The state of the generator. Copies in step have the same one.</summary>
    public ulong State { get; private set; } = Start((uint)seed);

    /// <summary>Starts over with the numbers of a turn.</summary>
    public void Reseed(int seed, int turn) => State = Start((uint)seed | (ulong)(uint)turn << 32);

    /// <summary>A number from 0 up to, not including, <paramref name="max"/>.</summary>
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
