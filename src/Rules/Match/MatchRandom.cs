namespace Varnkit;

/// <summary>
/// The random numbers of a match. All copies of the match need the same numbers, but System.Random may change between
/// versions of .NET. So this class has its own algorithm, PCG-XSH-RR.
/// </summary>
public class MatchRandom(int seed)
{
    const ulong Multiplier = 6364136223846793005;
    const ulong Increment = 1442695040888963407;

    public ulong State { get; private set; } = GetFirstState((uint)seed);

    /// <summary>Restarts the generator for a turn. Each turn has its own random numbers.</summary>
    public void Reseed(int seed, int turn) => State = GetFirstState((uint)seed | (ulong)(uint)turn << 32);

    /// <summary>Returns a number from 0 to <paramref name="max"/> - 1.</summary>
    public int Next(int max)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(max);
        return (int)((ulong)NextBits() * (uint)max >> 32);
    }

    public void Shuffle<T>(List<T> items)
    {
        for (var remaining = items.Count; remaining > 1; remaining--)
        {
            var chosen = Next(remaining);
            (items[remaining - 1], items[chosen]) = (items[chosen], items[remaining - 1]);
        }
    }

    uint NextBits()
    {
        var state = State;
        State = state * Multiplier + Increment;
        return uint.RotateRight((uint)((state >> 18 ^ state) >> 27), (int)(state >> 59));
    }

    static ulong GetFirstState(ulong seed) => (seed + Increment) * Multiplier + Increment;
}
