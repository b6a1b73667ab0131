/*
 * Packs a version of up to three parts into one number and uses that number alone for equality,
 * order and hash code. The text is kept beside it for display, so "1.2" and "1.2.0" are equal
 * although they print differently. A version can be made from text, from a full number or from a
 * major number alone.
 */
namespace Quorvell.Server;

/// <summary>A version as a single number, such as 10205 for "1.2.5".</summary>
public readonly struct Version : IComparable
{
    /// <summary>
    /// Minor and patch have two decimal digits each, so they must stay below 100 to keep versions
    /// distinct: "1.0.100" gives 10100, as does "1.1.0".
    /// </summary>
    const uint TopVersionNumberScaleFactor = 10000;
    const uint SecondaryVersionNumberScaleFactor = 100;

    // The product overflows to 4294957296, which is still higher than any real version.
    public static readonly Version Max = new(unchecked(uint.MaxValue * TopVersionNumberScaleFactor), null);

    /// <summary>
    /// The default value, with number 0 and no text. It equals a version read from "0.0.0".
    /// </summary>
    public static readonly Version Min;

    public readonly uint VersionNumber;

    public readonly string? VersionString;

    /// <summary>
    /// Throws for null or blank text, for more than three parts, and, through uint.Parse, for a
    /// part that is not an unsigned number.
    /// </summary>
    public Version(string _versionString)
    {
        if (string.IsNullOrWhiteSpace(_versionString))
            throw new ArgumentNullException(nameof(_versionString));
        VersionString = _versionString;
        var parts = _versionString.Trim().Split('.');
        if (parts.Length > 3)
            throw new InvalidOperationException("Version string cannot be longer then 3 levels deep, given string: "
                + _versionString);
        // Missing parts count as 0: "1.2.5" gives 1 * 10000 + 2 * 100 + 5 = 10205, and "2" gives
        // 20000.
        var (major, minor, patch) = (ParsePart(0), ParsePart(1), ParsePart(2));
        VersionNumber =
            unchecked(major * TopVersionNumberScaleFactor + minor * SecondaryVersionNumberScaleFactor + patch);

        uint ParsePart(int index) => index < parts.Length ? uint.Parse(parts[index]) : 0;
    }

    /// <param name="_scaleVersion">Whether the number is only the major version.</param>
    public Version(uint _versionNumber, bool _scaleVersion)
        : this(_scaleVersion ? unchecked(_versionNumber * TopVersionNumberScaleFactor) : _versionNumber,
            _scaleVersion ? null : _versionNumber.ToString())
    { }

    /// <summary>
    /// Takes the number as it is. Null text makes ToString print the major part instead.
    /// </summary>
    Version(uint number, string? text) => (VersionNumber, VersionString) = (number, text);

    public static bool operator ==(Version left, Version right) => left.VersionNumber == right.VersionNumber;

    public static bool operator !=(Version left, Version right) => left.VersionNumber != right.VersionNumber;

    public static bool operator <(Version left, Version right) => left.VersionNumber < right.VersionNumber;

    public static bool operator >(Version left, Version right) => left.VersionNumber > right.VersionNumber;

    public static bool operator <=(Version left, Version right) => left.VersionNumber <= right.VersionNumber;

    public static bool operator >=(Version left, Version right) => left.VersionNumber >= right.VersionNumber;

    public override bool Equals(object? obj) => obj is Version other && this == other;

    public override int GetHashCode() => VersionNumber.GetHashCode();

    /// <summary>
    /// Without text only the major part is shown: the number 30000 prints as "3".
    /// </summary>
    public override string ToString() => VersionString ?? (VersionNumber / TopVersionNumberScaleFactor).ToString();

    /// <summary>
    /// Null sorts before any version, as is usual for IComparable, and an object of another type
    /// throws.
    /// </summary>
    public int CompareTo(object? obj) => obj switch
    {
        null => 1,
        Version other => VersionNumber.CompareTo(other.VersionNumber),
        _ => throw new InvalidOperationException("Attempt to compare to object that is not Version"),
    };
}
