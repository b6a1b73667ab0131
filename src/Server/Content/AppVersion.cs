namespace Korvu.Server.Content;

/// <summary>The data version for a range of game versions.</summary>
public sealed class AppVersion
{
    public string AppVersionRange = "";
    public int CloudscriptRevision;
    public string CatalogVersion = "";
    public string TitleDataVersionKey = "";
}
