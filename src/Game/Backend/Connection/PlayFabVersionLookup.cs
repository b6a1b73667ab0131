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

    /// <summary>
    /// Finds the row for this version of the game in the server's table. If several rows fit, uses the one with the
    /// newest minimum version.
    /// </summary>
    public PlayFabVersionLookup(JArray _versions)
    {
        var rowsByRange =
            _versions.ToObject<List<PlayFabVersion>>()!.ToDictionary(row => new VersionRange(row.AppVersionRange));
        var (_, matchingRow) = rowsByRange
            .OrderByDescending(entry => entry.Key.MinVersion).ThenByDescending(entry => entry.Key.MaxVersion)
            .FirstOrDefault(entry => entry.Key.IsSupported(ServerUtilities.ClientVersion, _maxVersionInclusive: true));
        if (matchingRow is null)
            throw new VersionException("Could not find PlayFab version that supports app version: "
                + CurrentBundleVersion.Version);
        CloudScriptVersion = new Version((uint)matchingRow.CloudscriptRevision, _scaleVersion: false);
        CatalogVersion = matchingRow.CatalogVersion;
        TitleDataVersion = new Version(matchingRow.TitleDataVersionKey);
    }

    public Version CloudScriptVersion { get; }

    public string CatalogVersion { get; }

    public Version TitleDataVersion { get; }

    public override string ToString() =>
        $"PlayFab Versions ::: Cloudscript - {CloudScriptVersion}, Catalog - {CatalogVersion}, "
        + $"Title Data - {TitleDataVersion}";

    /// <summary>A row of the server's table: a range of game versions, and the data for them.</summary>
    public sealed record PlayFabVersion(string AppVersionRange, int CloudscriptRevision, string CatalogVersion,
        string TitleDataVersionKey);
}
