/*
 * Picks, from a list of version entries, the one whose app version range covers the running
 * client, and exposes its script, catalogue and title data versions. The constructor with a JArray
 * does the whole selection and throws if nothing fits, so an instance never holds a partial match.
 * The parameterless constructor gives a lookup with default values for use before a list is
 * loaded.
 */
using Newtonsoft.Json.Linq;
using Quorvell;
using Quorvell.Server;
using Version = Quorvell.Server.Version;

namespace Korvu.Server.PlayFab;

/// <summary>Finds the versions of the server's data that fit this version of the game.</summary>
public sealed class PlayFabVersionLookup
{
    public PlayFabVersionLookup() => (CloudScriptVersion, CatalogVersion, TitleDataVersion) = (default, "", default);

    public PlayFabVersionLookup(JArray _versions)
    {
        // Two entries with equal ranges make ToDictionary throw.
        var versionsByRange = _versions.ToObject<List<PlayFabVersion>>()!
            .ToDictionary(version => new VersionRange(version.AppVersionRange));
        // Where ranges overlap, the one that starts latest wins: client 1.5 gets 1.4 to 1.6 rather
        // than 1.0 to 2.0. Equal starts are decided by the higher end.
        var (_, matchingVersion) = versionsByRange
            .OrderByDescending(entry => entry.Key.MinVersion).ThenByDescending(entry => entry.Key.MaxVersion)
            .FirstOrDefault(entry => entry.Key.IsSupported(ServerUtilities.ClientVersion, _maxVersionInclusive: true));
        // FirstOrDefault returns an empty pair if no range fits, so the value is null.
        if (matchingVersion is null)
            throw new VersionException("Could not find PlayFab version that supports app version: "
                + CurrentBundleVersion.Version);
        CloudScriptVersion = new Version((uint)matchingVersion.CloudscriptRevision, _scaleVersion: false);
        CatalogVersion = matchingVersion.CatalogVersion;
        TitleDataVersion = new Version(matchingVersion.TitleDataVersionKey);
    }

    public Version CloudScriptVersion { get; }

    public string CatalogVersion { get; }

    public Version TitleDataVersion { get; }

    public override string ToString() =>
        $"PlayFab Versions ::: Cloudscript - {CloudScriptVersion}, Catalog - {CatalogVersion}, "
        + $"Title Data - {TitleDataVersion}";

    public sealed record PlayFabVersion(string AppVersionRange, int CloudscriptRevision, string CatalogVersion,
        string TitleDataVersionKey);
}
