using System.Runtime.CompilerServices;

namespace Korvu.Rules.Match;

/// <summary>
/// Some of the values of an enumeration with fewer than 32, to ask for all of them at once. A match asks for thousands that are
/// not there: a list would have to be searched to its end, and the processor never guesses where that is.
/// </summary>
readonly struct EnumSet<T> where T : struct, Enum
{
    readonly int bits;

    EnumSet(int bits) => this.bits = bits;

    public static EnumSet<T> Of(params ReadOnlySpan<T> values)
    {
        var set = default(EnumSet<T>);
        foreach (var value in values) set = set.With(value);
        return set;
    }

    public EnumSet<T> With(T value) => new(bits | Bit(value));

    public bool Contains(T value) => (bits & Bit(value)) != 0;

    public bool Overlaps(EnumSet<T> others) => (bits & others.bits) != 0;

    /// <summary>Negative values count from the other end.</summary>
    static int Bit(T value) => 1 << Unsafe.BitCast<T, int>(value);
}
