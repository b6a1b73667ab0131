using System.Runtime.CompilerServices;

namespace Korvu.Rules.Match;

/// <summary>
/// A set of values of an enumeration with fewer than 32 values, as one bit each. The rules ask thousands of times in a
/// match for values that are mostly missing, which is much faster than to search a list.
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

    /// <summary>A shift uses the lowest five bits of its operand, so negative values get the highest bits.</summary>
    static int Bit(T value) => 1 << Unsafe.BitCast<T, int>(value);
}
