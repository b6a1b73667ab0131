using System.Runtime.CompilerServices;

namespace Korvu.Rules.Match;

/// <summary>A set of enum values from -2 to 29. It is much faster than a list.</summary>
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

    public bool Overlaps(EnumSet<T> other) => (bits & other.bits) != 0;

    // In C#, a shift by -1 is a shift by 31, and a shift by -2 is a shift by 30.
    static int Bit(T value) => 1 << Unsafe.BitCast<T, int>(value);
}
