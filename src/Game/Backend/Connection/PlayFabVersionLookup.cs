using Newtonsoft.Json.Linq;
using Quorvell;
using Quorvell.Server;
using Version = Quorvell.Server.Version;

namespace Korvu.Server.PlayFab;

/// <summary>
/// Tells which data on the server belongs to this version of the game, so that old and new versions can use the same
/// server.
/// </summary>
public sealed class PlayFabVersionLookup
{
    /// <summary>For a server that has the same data for all versions.</summary>
    public PlayFabVersionLookup() => (CloudScriptVersion, CatalogVersion, TitleDataVersion) = (default, "", default);

    /// <summary>Uses the newest entry whose range contains this version of the game.</summary>
    public PlayFabVersionLookup(JArray _versions)
    {
        var ranges =
            _versions.ToObject<List<PlayFabVersion>>()!.ToDictionary(entry => new VersionRange(entry.AppVersionRange));
        var (_, found) = ranges
            .OrderByDescending(entry => entry.Key.MinVersion).ThenByDescending(entry => entry.Key.MaxVersion)
            .FirstOrDefault(entry => entry.Key.IsSupported(ServerUtilities.ClientVersion, _maxVersionInclusive: true));
        if (found is null)
            throw new VersionException("Could not find PlayFab version that supports app version: "
                + CurrentBundleVersion.Version);
        CloudScriptVersion = new Version((uint)found.CloudscriptRevision, _scaleVersion: false);
        CatalogVersion = found.CatalogVersion;
        TitleDataVersion = new Version(found.TitleDataVersionKey);
    }

    public Version CloudScriptVersion { get; }

    public string CatalogVersion { get; }

    public Version TitleDataVersion { get; }

    public override string ToString() =>
        $"PlayFab Versions ::: Cloudscript - {CloudScriptVersion}, Catalog - {CatalogVersion}, "
        + $"Title Data - {TitleDataVersion}";

    /// <summary>A row in the server's table.</summary>
    public sealed record PlayFabVersion(string AppVersionRange, int CloudscriptRevision, string CatalogVersion,
        string TitleDataVersionKey);
}
