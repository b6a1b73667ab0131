/*
 * Holds a lowest and a highest version and tests whether a version lies between them. The other
 * constructors end in the one that takes two versions, which rejects a minimum above the maximum
 * but allows equal bounds.
 */
namespace Quorvell.Server;

public readonly struct VersionRange
{
    public readonly Version MinVersion;
    public readonly Version MaxVersion;

    /// <summary>
    /// Version.Max serves as "no upper limit".
    /// </summary>
    public VersionRange(Version _minVersion) : this(_minVersion, Version.Max) { }

    public VersionRange(Version _minVersion, Version _maxVersion)
    {
        if (_minVersion > _maxVersion)
            throw new InvalidOperationException(
                $"Min version '{_minVersion}' cannot be greater then max version '{_maxVersion}'");
        (MinVersion, MaxVersion) = (_minVersion, _maxVersion);
    }

    /// <summary>Reads "1.0.0-1.2.0", or "1.0.0" for 1.0.0 and all later versions.</summary>
    public VersionRange(string _versionString)
    {
        if (string.IsNullOrWhiteSpace(_versionString))
            throw new ArgumentNullException(nameof(_versionString));
        // Version trims its text, so "1.0.0 - 1.2.0" is read like "1.0.0-1.2.0". A missing bound,
        // as in "1.0.0-", throws there.
        var parts = _versionString.Split('-');
        this = new VersionRange(new Version(parts[0]), parts.Length > 1 ? new Version(parts[1]) : Version.Max);
        if (parts.Length > 2)
            throw new FormatException("Invalid version range format: " + _versionString);
    }

    /// <summary>
    /// The minimum is always included. For 1.0.0-1.2.0, version 1.2.0 itself is supported only if
    /// _maxVersionInclusive is true.
    /// </summary>
    public bool IsSupported(Version _version, bool _maxVersionInclusive) =>
        _version >= MinVersion && (_maxVersionInclusive ? _version <= MaxVersion : _version < MaxVersion);
}
