namespace Korvu.Server.Content;

/// <summary>A range of game versions, and the versions of the server's data for them.</summary>
public sealed class DataVersions
{
    public string AppVersionRange = "";
    public int CloudscriptRevision;
    public string CatalogVersion = "";
    public string TitleDataVersionKey = "";
}
