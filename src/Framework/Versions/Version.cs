namespace Quorvell.Server;

/// <summary>
/// A version as a single number: major * 10000 + minor * 100 + patch. Comparisons only use this number.
/// </summary>
public readonly struct Version : IComparable
{
    const uint TopVersionNumberScaleFactor = 10000;
    const uint SecondaryVersionNumberScaleFactor = 100;

    /// <summary>Newer than all real versions.</summary>
    public static readonly Version Max = new(unchecked(uint.MaxValue * TopVersionNumberScaleFactor), null);

    public static readonly Version Min;

    public readonly uint VersionNumber;

    /// <summary>The text from which the version was read, such as "1.2.5".</summary>
    public readonly string? VersionString;

    /// <summary>Reads one to three numbers that are separated by dots, such as "1.2.5".</summary>
    public Version(string _versionString)
    {
        if (string.IsNullOrWhiteSpace(_versionString))
            throw new ArgumentNullException(nameof(_versionString));
        VersionString = _versionString;
        var parts = _versionString.Trim().Split('.');
        if (parts.Length > 3)
            throw new InvalidOperationException("Version string cannot be longer then 3 levels deep, given string: "
                + _versionString);
        VersionNumber =
            unchecked(Part(0) * TopVersionNumberScaleFactor + Part(1) * SecondaryVersionNumberScaleFactor + Part(2));

        uint Part(int index) => index < parts.Length ? uint.Parse(parts[index]) : 0;
    }

    /// <summary>
    /// If <paramref name="_scaleVersion"/> is true, the number is only the major version. Otherwise it is the complete
    /// version, such as 10205.
    /// </summary>
    public Version(uint _versionNumber, bool _scaleVersion)
        : this(_scaleVersion ? unchecked(_versionNumber * TopVersionNumberScaleFactor) : _versionNumber,
            _scaleVersion ? null : _versionNumber.ToString())
    { }

    Version(uint number, string? text) => (VersionNumber, VersionString) = (number, text);

    public static bool operator ==(Version left, Version right) => left.VersionNumber == right.VersionNumber;

    public static bool operator !=(Version left, Version right) => left.VersionNumber != right.VersionNumber;

    public static bool operator <(Version left, Version right) => left.VersionNumber < right.VersionNumber;

    public static bool operator >(Version left, Version right) => left.VersionNumber > right.VersionNumber;

    public static bool operator <=(Version left, Version right) => left.VersionNumber <= right.VersionNumber;

    public static bool operator >=(Version left, Version right) => left.VersionNumber >= right.VersionNumber;

    public override bool Equals(object? obj) => obj is Version other && this == other;

    public override int GetHashCode() => VersionNumber.GetHashCode();

    public override string ToString() => VersionString ?? (VersionNumber / TopVersionNumberScaleFactor).ToString();

    public int CompareTo(object? obj) => obj switch
    {
        null => 1,
        Version other => VersionNumber.CompareTo(other.VersionNumber),
        _ => throw new InvalidOperationException("Attempt to compare to object that is not Version"),
    };
}
