/*
 * Holds a three-part version, ordered by major, then minor, then patch. FromString builds one from
 * text, and the four comparison operators go through CompareTo, so they agree with one another.
 */
using System.Globalization;

namespace Quorvell.Objects;

/// <summary>Currently unused: the game uses <c>Quorvell.Server.Version</c>.</summary>
public readonly record struct Version(ushort major, ushort minor, ushort patch) : IComparable<Version>
{
    public static readonly Version Zero;

    /// <summary>
    /// The highest possible value, so text that FromString cannot read sorts above all other
    /// versions.
    /// </summary>
    public static readonly Version Invalid = new(ushort.MaxValue, ushort.MaxValue, ushort.MaxValue);

    public static Version FromString(string? _version)
    {
        Span<ushort> numbers = [0, 0, 0];
        var parts = _version?.Split('.') ?? [""];
        for (var i = 0; i < Math.Min(parts.Length, numbers.Length); i++)
            if (!ushort.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                return Invalid;
        return new Version(numbers[0], numbers[1], numbers[2]);
    }

    public static bool operator <(Version left, Version right) => left.CompareTo(right) < 0;

    public static bool operator >(Version left, Version right) => left.CompareTo(right) > 0;

    public static bool operator <=(Version left, Version right) => left.CompareTo(right) <= 0;

    public static bool operator >=(Version left, Version right) => left.CompareTo(right) >= 0;

    /// <summary>
    /// Tuples compare from left to right as numbers, so 1.10.0 is above 1.9.9.
    /// </summary>
    public int CompareTo(Version other) =>
        Math.Sign((major, minor, patch).CompareTo((other.major, other.minor, other.patch)));

    public override int GetHashCode() => ((17 * 31 + major) * 31 + minor) * 31 + patch;

    public override string ToString() => $"{major}.{minor}.{patch}";
}
