using System.Globalization;

namespace Quorvell.Objects;

/// <summary>
/// A version with three numbers, each up to 65535. Currently unused: the game uses <c>Quorvell.Server.Version</c>.
/// </summary>
public readonly record struct Version(ushort major, ushort minor, ushort patch) : IComparable<Version>
{
    public static readonly Version Zero;

    /// <summary>The result of <see cref="FromString"/> for a text that is not valid.</summary>
    public static readonly Version Invalid = new(ushort.MaxValue, ushort.MaxValue, ushort.MaxValue);

    /// <summary>Reads up to three numbers. Missing ones are 0, and additional ones are ignored.</summary>
    public static Version FromString(string? _version)
    {
        Span<ushort> parts = [0, 0, 0];
        var texts = _version?.Split('.') ?? [""];
        for (var i = 0; i < Math.Min(texts.Length, parts.Length); i++)
            if (!ushort.TryParse(texts[i], CultureInfo.InvariantCulture, out parts[i]))
                return Invalid;
        return new Version(parts[0], parts[1], parts[2]);
    }

    public static bool operator <(Version left, Version right) => left.CompareTo(right) < 0;

    public static bool operator >(Version left, Version right) => left.CompareTo(right) > 0;

    public static bool operator <=(Version left, Version right) => left.CompareTo(right) <= 0;

    public static bool operator >=(Version left, Version right) => left.CompareTo(right) >= 0;

    public int CompareTo(Version other) =>
        Math.Sign((major, minor, patch).CompareTo((other.major, other.minor, other.patch)));

    public override int GetHashCode() => ((17 * 31 + major) * 31 + minor) * 31 + patch;

    public override string ToString() => $"{major}.{minor}.{patch}";
}
