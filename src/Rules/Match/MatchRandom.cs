namespace Varnkit;

/// <summary>
/// The random numbers of a match (PCG-XSH-RR). The algorithm is our own because every copy, on every machine and version,
/// must draw the same ones.
/// </summary>
public class MatchRandom(int seed)
{
    const ulong Multiplier = 6364136223846793005;
    const ulong Increment = 1442695040888963407;

    /// <summary>Where the generator stands; equal on copies that are in step.</summary>
    public ulong State { get; private set; } = Start((uint)seed);

    /// <summary>Starts over with numbers that depend on the seed and on what it is mixed with.</summary>
    public void Reseed(int seed, int turn) => State = Start((uint)seed | (ulong)(uint)turn << 32);

    /// <summary>A number from 0 up to, not including, <paramref name="max"/>.</summary>
    public int Next(int max)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(max);
        return (int)((ulong)NextBits() * (uint)max >> 32);
    }

    uint NextBits()
    {
        var state = State;
        State = state * Multiplier + Increment;
        return uint.RotateRight((uint)((state >> 18 ^ state) >> 27), (int)(state >> 59));
    }

    static ulong Start(ulong seed) => (seed + Increment) * Multiplier + Increment;
}
