namespace Korvu.Server.Content;

/// <summary>Which data a range of game versions reads.</summary>
public sealed class AppVersion
{
    public string AppVersionRange = "";
    public int CloudscriptRevision;
    public string CatalogVersion = "";
    public string TitleDataVersionKey = "";
}
