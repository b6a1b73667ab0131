using System.Runtime.CompilerServices;

namespace Korvu.Rules.Match;

/// <summary>
/// A set of enum values, stored as one bit for each value. The enum must have fewer than 32 values. The rules search
/// for triggers and keywords thousands of times per match, and a set of bits is much faster than a list.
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

    /// <summary>Negative values get the highest bits, because a shift by -1 is the same as a shift by 31.</summary>
    static int Bit(T value) => 1 << Unsafe.BitCast<T, int>(value);
}
