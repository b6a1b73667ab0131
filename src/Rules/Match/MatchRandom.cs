namespace Varnkit;

/// <summary>
/// The random number generator PCG-XSH-RR. System.Random could change with a new version of .NET, and then the copies
/// of a match would differ.
/// </summary>
public class MatchRandom(int seed)
{
    const ulong Multiplier = 6364136223846793005;
    const ulong Increment = 1442695040888963407;

    public ulong State { get; private set; } = CreateState((uint)seed);

    public void Reseed(int seed, int turn) => State = CreateState((uint)seed | (ulong)(uint)turn << 32);

    public int Next(int max)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(max);
        return (int)((ulong)NextBits() * (uint)max >> 32);
    }

    public void Shuffle<T>(List<T> items)
    {
        for (var remainingCount = items.Count; remainingCount > 1; remainingCount--)
        {
            var (lastIndex, chosenIndex) = (remainingCount - 1, Next(remainingCount));
            (items[lastIndex], items[chosenIndex]) = (items[chosenIndex], items[lastIndex]);
        }
    }

    uint NextBits()
    {
        var state = State;
        State = state * Multiplier + Increment;
        return uint.RotateRight((uint)((state >> 18 ^ state) >> 27), (int)(state >> 59));
    }

    static ulong CreateState(ulong seed) => (seed + Increment) * Multiplier + Increment;
}
