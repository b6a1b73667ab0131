namespace Quorvell.Server;

/// <summary>
/// A range of versions, such as "1.0.0-1.2.0". A single version, such as "1.0.0", includes all later ones.
/// </summary>
public readonly struct VersionRange
{
    public readonly Version MinVersion;
    public readonly Version MaxVersion;

    public VersionRange(Version _minVersion) : this(_minVersion, Version.Max) { }

    public VersionRange(Version _minVersion, Version _maxVersion)
    {
        if (_minVersion > _maxVersion)
            throw new InvalidOperationException(
                $"Min version '{_minVersion}' cannot be greater then max version '{_maxVersion}'");
        (MinVersion, MaxVersion) = (_minVersion, _maxVersion);
    }

    public VersionRange(string _versionString)
    {
        if (string.IsNullOrWhiteSpace(_versionString))
            throw new ArgumentNullException(nameof(_versionString));
        var ends = _versionString.Split('-');
        this = new VersionRange(new Version(ends[0]), ends.Length > 1 ? new Version(ends[1]) : Version.Max);
        if (ends.Length > 2)
            throw new FormatException("Invalid version range format: " + _versionString);
    }

    public bool IsSupported(Version _version, bool _maxVersionInclusive) =>
        _version >= MinVersion && (_maxVersionInclusive ? _version <= MaxVersion : _version < MaxVersion);
}
